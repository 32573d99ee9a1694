// The screens of the hall of saints and kings, and what others show of it.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "value/value.h"

namespace annalsUi {
void showKingScene(int annal);
void showAscendDialog(const Value& activityId);
// The saint's story. `next` follows when the player has read it, `closed` when it went with the scene.
void showSaintAscendPolt(const Value& activityId, Callback<> closed, Callback<> next);

// For the posters of cross-server rankings. Whether a saint is crowned the server decides alone: the group stays empty.
inline GroupPtr createSaintBuildDetectionGroup(const Value& /*activity*/) { return std::make_shared<Group>(); }
void createSaintKingPopupBox(const Value& standing, const Value& reply);    // {activityType, myRank, myScore}
}

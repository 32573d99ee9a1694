#pragma once
// What other screens show of the hall of saints and kings.
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "value/unbuilt.h"

namespace annalsUi {
inline GroupPtr createSaintBuildDetectionGroup(const Value& /*activity*/) {
    return std::make_shared<Group>();
}    // unbuilt()
inline void createSaintKingPopupBox(const Value& /*standing*/, const Value& /*reply*/) { unbuilt(); }
inline void showKingScene(int /*annal*/) { unbuilt(); }
inline void showAscendDialog(const Value& /*activityId*/) { unbuilt(); }
inline void showSaintAscendPolt(const Value& /*activityId*/, Callback<> /*closed*/, Callback<> next) {
    next();
}    // unbuilt()
}

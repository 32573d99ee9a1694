// The tournament's line-ups in their two forms. One of ids has five teams, each five ids with 0 for a free slot, or
// empty. One of entries is what the server sends: in each slot a list that begins with the minister's id.
#pragma once
#include "value/value.h"

namespace crossFight {
inline constexpr int teamCount = 5, slotCount = 5;

enum class LineUp { saved = 1, attacking };
Value updateMyTeamData();    // the saved one of entries, as exactly five teams
Value getTeamMinisterId(LineUp which = LineUp::saved);
void updateAtkMinisters(const Value& ids, LineUp which);      // stores it; ministers and teams move up into free places
Value editMinisters(const Value& ids, const Value& teams);    // the entries of these ids, each in its place
Value getEditTeamSquad(const Value& list);                    // its first items, one for each saved team
bool checkMinisterIsComplete(const Value& ids);    // it has as many ministers as the saved one, or fills its teams

// The hint about the line-up that the server chooses for a player who has not.
int getDefaultLineUpTime();
bool getDefaultLineUpTimeLocalData(Key hint);    // it is still to be shown
void setDefaultLineUpTimeLocalData(Key hint);
}

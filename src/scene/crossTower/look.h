// What the screens of the tower have in common.
#pragma once
#include "scene/dailyEvent/Look.h"
#include "scene/page/Sheet.h"

namespace crossTower {
dailyEvent::Look look();

inline std::string text(Key key, const Value& values = {}) { return page::words("CROSS_TOWER", key, values); }
std::string affairName(const Value& affair);
std::string affairText(const Value& affair);    // how it stands, or what it is

constexpr const char* helpPush = "push20891";    // an ally calls for help, or has answered a call

// The table counts the floors of the tower's endless part anew, so a boss may stand on another floor than it says.
bool isFloorOfBoss(const Value& floor, const Value& bossId);

page::Row blessingRow(const Value& buffId);

// The way out of a trap for a player whom an ally has freed.
void showRescue(page::Sheet& sheet, const Value& affairId);

// The outcome of a fight against whoever stood in that affair or mark.
Value guardName(const Value& affairContent, const Value& rank);
void showFight(const Value& reply, const Value& affair, bool isHelp = false, const Value& rival = {});
}

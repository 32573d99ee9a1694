/*
 * Registers the conditions behind four alliance entries of the red dot registry. One goes in as an
 * unlock check, the others as listeners, two of which judge the reply handed to them together with
 * role data.
 */
#include "modules/player/redDot/RedDots.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/alliance/AllianceMod.h"

namespace {
bool hasMysteryBoss() {
    const bool canOpen = allianceMod().getMysteryRed() == 0 && allianceMod().getAllianceMysteryAuthLv();
    return canOpen || allianceMod().getMysteryBoxRed() == 1;
}

bool areBattlesOpen() { return bool(dataMod().getRoleData("AllianceBattleOpeningDate")); }
bool canDispatch(const Value& reply) { return areBattlesOpen() && reply["AllianceRedDot"]; }

// The ranking flag comes from the role data and counts only along with a reply; nothing counts
// before the battles have an opening date.
bool hasBattleNews(const Value& reply) {
    const bool isRanked = reply && dataMod().getRoleData("AllianceBattleRankRed");
    return areBattlesOpen() && (reply["IsShowBattleRed"] || reply["AllianceBattleRedDot"] || isRanked);
}

bool isMember() { return allianceMod().checkInAlliance(); }

const RedDots dots{
    {"alliance", {.unlockCheckFunc = isMember}},
    {"alliance_mystery", {.listener = hasMysteryBoss}},
    {"alliance_fight_dispatch", {.listener = canDispatch}},
    {"alliance_fight_other", {.listener = hasBattleNews}},
};
}

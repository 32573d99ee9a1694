/*
 * Answers, key by key, whether a red mark is lit, using flags held in the login data and checks
 * made by neighbouring modules. setCrossPatrolBtnRed rolls six of these answers up into ShowRed,
 * and the key Cross_set reads that stored value back, so it is only as fresh as the last roll-up
 * or merge.
 */
#include "enum/CROSS_PATROL.h"
#include "modules/expeditions/crossPatrol/CrossPatrolAchieveMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolLotteryMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolRateMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolTowerMod.h"

#include <algorithm>

// The stage must also be DAILY_OPEN or AWARD, so an unentered tower gives no mark during closed
// hours.
bool CrossPatrolMod::isTowerUnseen() const {
    using namespace CROSS_PATROL::CROSS_PATROL_STATUS;
    const int stage = getCrossPatrolStage().stage;
    return !crossPatrolTowerMod().wasEntered() && (stage == DAILY_OPEN || stage == AWARD);
}

bool CrossPatrolMod::getCrossPatrolRedPointStatus(std::string_view key) const {
    const Value &role = login.role, flags = role["RedDict"];
    if (key == "Cross_set") return bool(login.activity["ShowRed"]);
    if (key == "Achievement") return flags["TaskRed"] || crossPatrolAchieveMod().canClaim();
    if (key == "SecondSecondRed") return bool(flags["SeasonRed"]);
    if (key == "QuestRed" || key == "ActiveRed") return bool(flags[key]);
    if (key == "RankRed") return flags["PersonRankRed"] || flags["AlliesRankRed"] || flags["FinalAwardRed"];
    if (key == "Tower_Entrance_red") return flags["TowerRed"] && isTowerUnseen();
    if (key == "Lottery_red") return crossPatrolLotteryMod().getLotteryRed();
    if (key == "Rate_Shop")
        return crossPatrolRateMod().getRateAwardRedStatus() || crossPatrolRateMod().getRateShopRedStatus();
    if (key == "Minister_rank_red")
        return role["InvitedNum"].integer() > 0 || role["ApplyedNum"].integer() > 0 || role["RankFirstRed"];
    return false;
}

// Reads the RedDict of the activity, not the role's. If TowerRed is the only flag set and the
// tower was entered, the loop finds nothing and Rate_Shop decides.
bool CrossPatrolMod::getCrossPatrolBtnRed() const {
    for (const auto& [flag, isSet] : login.activity["RedDict"].fields())
        if (isSet && (flag != "TowerRed" || isTowerUnseen())) return true;
    return getCrossPatrolRedPointStatus("Rate_Shop");
}

// Lottery_red, Rate_Shop and Minister_rank_red do not count towards ShowRed.
bool CrossPatrolMod::setCrossPatrolBtnRed() {
    static constexpr const char* keys[] = {
        "Achievement", "SecondSecondRed", "QuestRed", "RankRed", "ActiveRed", "Tower_Entrance_red"};
    const bool isRed = std::ranges::any_of(keys, [this](const char* key) { return getCrossPatrolRedPointStatus(key); });
    login.activity.set("ShowRed", isRed);
    return isRed;
}

// Without a RedDict table the flag is dropped.
void CrossPatrolMod::setRedFlag(Key flag, bool isRed) {
    if (const Value flags = login.role["RedDict"]; flags.isTable()) flags.set(flag, isRed);
}

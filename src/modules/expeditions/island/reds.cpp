/*
 * Answers by key whether a red marker is due, from the role data, the item count and the other
 * island modules. The main marker works differently: `setMainRedPointWithBtn` gathers several of
 * the others into `ShowRed`, and "main_red" merely reads that value back. After a change to what
 * is gathered it has to be called again, or the main marker keeps its old state.
 */
#include "enum/ISLAND.h"
#include "modules/expeditions/island/IslandCaptiveMod.h"
#include "modules/expeditions/island/IslandGridMod.h"
#include "modules/expeditions/island/IslandRankMod.h"
#include "modules/expeditions/island/IslandSceneMod.h"
#include "modules/expeditions/island/IslandShopMod.h"
#include "modules/player/item/ItemMod.h"

#include <algorithm>

namespace {
bool isOpen() { return islandMod().getIslandStage().stage == ISLAND::ACTIVITY_STAGE::DAILY_OPEN; }

bool canUseCompass(std::int64_t vitality) {
    // The constant is a pair, whose two parts together name the item to `getItemNum`. With 10
    // vitality and one such item the compass can be used; with 9 it can't.
    const Value compass = island::getIslandConstant("compass_icon");
    return vitality >= island::getIslandConstant("compass_use_vit").integer() &&
           itemMod().getItemNum(compass[1], compass[2]) > 0;
}
}

bool IslandMod::getRedPointStatus(std::string_view key) {
    const Value reds = login.role["RedDict"], vitality = login.role["VitData"];
    const std::int64_t left = vitality["Remaining"].integer();
    if (key == "main_red") return bool(login.activity["ShowRed"]);
    if (key == "vit_red") return isOpen() && left >= 1;
    // Without `MaxRounds` the usual 30 counts as full.
    if (key == "full_vit_red") return isOpen() && left >= vitality["MaxRounds"].integer(island::usualFullVit);
    if (key == "compass_fresh_red") return canUseCompass(left);
    if (key == "second_fresh_red") return IslandGridMod::checkIslandFlashStatus();
    if (key == "report_btn_red")
        return IslandCaptiveMod::getIslandReportRedemptionRedPint() || login.role["HasRedDefeat"] == 1;
    if (key == "unlock_map_red") return bool(IslandSceneMod::getUpgradeSceneCfg()["CanUnlock"]);
    if (key == "unlock_shop_red") return islandShopMod().checkIslandShopRed();
    if (key == "achievement_task_red") return reds["AchievePersonRed"] || reds["AchieveAlliesRed"];
    if (key == "assist_btn_red")
        return reds["FightAwardRed"] || reds["RedemptionRed"] || reds["MarkRed"] || reds["RedeemRed"];
    if (key == "pass_card_red") return bool(reds["ActiveRed"]);
    if (key == "Final_Award") return IslandRankMod::hasFinalAward();
    // Takes in the final award too, so the main marker needs no separate entry for "Final_Award".
    if (key == "rank_red") return IslandRankMod::checkRankAwardRed() || IslandRankMod::hasFinalAward();
    if (key == "season_red") return bool(login.local["_secondSeasonRed"]);
    // An unknown key counts as not red, so a misspelt one fails silently.
    return false;
}

void IslandMod::setMainRedPointWithBtn() {
    const auto isRed = [this](const char* key) { return getRedPointStatus(key); };
    const auto counted = {
        "full_vit_red", "pass_card_red", "rank_red", "achievement_task_red", "assist_btn_red", "season_red"};
    // An unlockable map counts here only during the daily opening, though its own marker has no
    // such condition.
    const bool isWaiting = std::ranges::any_of(counted, isRed) || (isOpen() && isRed("unlock_map_red"));
    // A player who is not on the roster gets no main marker, whatever is waiting.
    login.activity.set("ShowRed", login.activity["IsOnRoster"] && isWaiting);
}

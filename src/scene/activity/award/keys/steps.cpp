/*
 * Builds banner file names from a page's record and carries out the side effects of a few
 * rankings, such as a dialog, a tracking call or a red-point event. The functions keep no state of
 * their own and do not call one another.
 */
#include "scene/activity/award/keys/steps.h"

#include "configs/CfgManager.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/games/gambling/GamblingMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "scene/activity/award/rankTypes.h"
#include "ui/ActivityUi.h"
#include "ui/CrossActivityUi.h"

std::string rankActivityBanner(const RankAwardPage& page) {
    const Value type = page.record["ActivityType"];
    if (page.record["ActorNum"].integer() != 0) return "top_bg_rank_actor_" + type.text() + ".jpg";
    // Dice rankings add the gambling activity's type: type 21 with game 3 gives
    // top_bg_rank_21_3.jpg. A nonzero ActorNum has returned before this.
    const std::string game = type == diceRank ? "_" + gamblingMod().getActivityData("ActivityType").text() : "";
    return "top_bg_rank_" + type.text() + game + ".jpg";
}

void showWinnersClothes(const Value& activityType) {
    // The lambda copies activityType, since the caller's value may be gone when it runs.
    timer().performWithDelay(
        1, [=] { activityUi().createGetDressDialog(itemMod().getClothesCfgWithActivityType(activityType)); });
}

std::string crossActivityBanner(const RankAwardPage& page) {
    const Value type = page.record["ActivityType"];
    const bool hasOneBanner =
        type == crossRankType::wuxing || type == crossRankType::equipment || type == crossRankType::talentPower;
    // Exactly two servers make a duel, whose picture ends in _2. The three types above skip this
    // test.
    const bool isDuel = !hasOneBanner && crossRankMod().getTbCrossActivity()["ServerList"].size() == 2;
    return "top_bg_cross_rank_" + type.text() + "_" + page.subKind.text() + (isDuel ? "_2" : "") + ".jpg";
}

void showCrossContestants(int ranking, const Value& reply) {
    crossActivityUi().contestantInArea({.rankData = reply, .popupType = Contestants::Kind(ranking)});
}

void trackCrossBoard(const RankAwardPage& page) {
    if (isFirstList(page) && page.record["ActivityType"] == crossRankType::equipment)
        adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"]["CROSS_EQUIPMENT_PERSON_RANK"]);
}

void clearAllianceFightRedPoint(const Value& list) {
    eventManager().dispatchEvent("updateAllianceFightRankRedPoint", {{"key", list}, {"value", false}});
}

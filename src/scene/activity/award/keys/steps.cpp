#include "scene/activity/award/keys/steps.h"

#include "configs/CfgManager.h"
#include "enum/CROSS_FIGHT_PVP.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/expeditions/crossFight/CrossFightRankMod.h"
#include "modules/games/gambling/GamblingMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "scene/activity/award/rankTypes.h"
#include "scene/crossFight/CrossFightUi.h"
#include "ui/ActivityUi.h"
#include "ui/CrossActivityUi.h"

namespace {
constexpr int peakStage = CROSS_FIGHT_PVP::MATCH_TYPE_ID::PEAK_MATCH, finishedStage = 100;
constexpr int peakRanking = CROSS_FIGHT_PVP::MATCH_SCHEDULE_ID::PEAK_ONE, reputationRanking = 8;
constexpr int lastGroupKind = 4;
}

std::string rankActivityBanner(const RankAwardPage& page) {
    const Value type = page.record["ActivityType"];
    if (page.record["ActorNum"].integer() != 0) return "top_bg_rank_actor_" + type.text() + ".jpg";
    const std::string game = type == diceRank ? "_" + gamblingMod().getActivityData("ActivityType").text() : "";
    return "top_bg_rank_" + type.text() + game + ".jpg";
}

void showWinnersClothes(const Value& activityType) {
    timer().performWithDelay(
        1, [=] { activityUi().createGetDressDialog(itemMod().getClothesCfgWithActivityType(activityType)); });
}

std::string crossActivityBanner(const RankAwardPage& page) {
    const Value type = page.record["ActivityType"];
    const bool hasOneBanner =
        type == crossRankType::wuxing || type == crossRankType::equipment || type == crossRankType::talentPower;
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

TournamentStanding TournamentStanding::ofPlayer() {
    return {
        crossFightMod().getActivityData()["StageId"].integer(1), crossFightMod().getRoleData()["MatchId"].integer(1)};
}

bool TournamentStanding::isBeforePeak() const { return stage < peakStage; }

std::int64_t TournamentStanding::boardType(int pageId) const {
    if (stage != peakStage && stage != finishedStage) return match;
    return pageId == 1 ? peakRanking : pageId == 2 ? reputationRanking : match;
}

std::int64_t TournamentStanding::claimType(const Value& subKind) const {
    return subKind.integer() > lastGroupKind ? reputationRanking : match;
}

Value TournamentStanding::boxAfterClaim(const Value& subKind, bool isPromoted) const {
    if (isPromoted) return claimType(subKind) <= peakRanking ? Value{{"key", "sucess_join_next_stage_popup"}} : Value();
    if (!isBeforePeak()) return {};
    return {{"key", stage + 1 == peakStage ? "fail_join_peak_popup" : "fail_join_next_stage_popup"},
        {"extra", {{"preMatchId", match}, {"matchId", match + 1}}}};
}

void showTournamentOutcome(const RankAwardPage& page) {
    const TournamentStanding standing = TournamentStanding::ofPlayer();
    const bool isPromoted = crossFightRankMod().isShowPromotionBox();
    const Value box = standing.boxAfterClaim(page.subKind, isPromoted), key = box["key"];
    // The next stage would tell of the failure again as it begins.
    const Value stage = isPromoted ? Value() : Value(standing.stage + 1);
    if (!box || (!isPromoted && !crossFightMod().getCrossFightPopupLocalData(key, true, stage))) return;
    crossFightUi().getCrossFightBoxPopup(box);
    crossFightMod().setCrossFightPopupLocalData(key, true, stage);
}

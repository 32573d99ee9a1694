/*
 * Derives from the player's stage and match which ranking a page shows, which one a claim is for,
 * and which box tells how he goes on. showTournamentOutcome takes a fresh standing after a claim,
 * shows the box and then records it.
 */
#include "scene/crossFight/TournamentStanding.h"

#include "enum/CROSS_FIGHT_PVP.h"
#include "modules/expeditions/crossFight/CrossFightRankMod.h"
#include "scene/crossFight/CrossFightUi.h"

namespace {
constexpr int peakStage = CROSS_FIGHT_PVP::MATCH_TYPE_ID::PEAK_MATCH, finishedStage = 100;
constexpr int peakRanking = CROSS_FIGHT_PVP::MATCH_SCHEDULE_ID::PEAK_ONE, reputationRanking = 8;
constexpr int lastGroupKind = 4;
}

TournamentStanding TournamentStanding::ofPlayer() {
    // A missing id counts as 1, the first stage or match.
    return {
        crossFightMod().getActivityData()["StageId"].integer(1), crossFightMod().getRoleData()["MatchId"].integer(1)};
}

bool TournamentStanding::isBeforePeak() const { return stage < peakStage; }

std::int64_t TournamentStanding::boardType(int pageId) const {
    // The page matters only in the peak and finished stages; before them each page leads to the
    // current match.
    if (stage != peakStage && stage != finishedStage) return match;
    return pageId == 1 ? peakRanking : pageId == 2 ? reputationRanking : match;
}

std::int64_t TournamentStanding::claimType(const Value& subKind) const {
    // Sub-kind 4 still claims for the match, 5 for the reputation.
    return subKind.integer() > lastGroupKind ? reputationRanking : match;
}

Value TournamentStanding::boxAfterClaim(const Value& subKind, bool isPromoted) const {
    if (isPromoted) return claimType(subKind) <= peakRanking ? Value{{"key", "sucess_join_next_stage_popup"}} : Value();
    if (!isBeforePeak()) return {};
    // In match 2 the extra names 2 as the match left and 3 as the next.
    return {{"key", stage + 1 == peakStage ? "fail_join_peak_popup" : "fail_join_next_stage_popup"},
        {"extra", {{"preMatchId", match}, {"matchId", match + 1}}}};
}

void showTournamentOutcome(const RankAwardPage& page) {
    const TournamentStanding standing = TournamentStanding::ofPlayer();
    const bool isPromoted = crossFightRankMod().isShowPromotionBox();
    const Value box = standing.boxAfterClaim(page.subKind, isPromoted), key = box["key"];
    // The next stage would tell of the failure again as it begins.
    const Value stage = isPromoted ? Value() : Value(standing.stage + 1);
    // A promotion is told without asking the stored marks; a failure depends on them.
    if (!box || (!isPromoted && !crossFightMod().getCrossFightPopupLocalData(key, true, stage))) return;
    crossFightUi().getCrossFightBoxPopup(box);
    crossFightMod().setCrossFightPopupLocalData(key, true, stage);
}

/*
 * Keeps the standings of player and team and works out which awards still wait, for the popup, the
 * pass and the mark on the hub. Standings live in the visit's `ranks`, while the two rank-award
 * records are kept for the event and filled from the activity's data. A claim writes the new
 * status back to those records or to the role, where the later checks read it.
 * setCrossChessActiveRed has to run before updateHubMark, which reads the `ActiveRed` that it
 * stores.
 */
#include "modules/expeditions/crossChess/ChessAwardMod.h"

#include "enum/ACTIVITY_TYPE.h"
#include "modules/activities/common/FinalAwardMod.h"
#include "modules/expeditions/crossChess/tables.h"
#include "modules/timed/rankAward.h"
#include "tools/numbers.h"
#include "ui/widgets/UiCommon.h"

using namespace crossChess;

namespace {
Value timesOf(const Value& activityInfo) { return picked(activityInfo, {"StartTime", "EndTime", "AwardEndTime"}); }

// The last three arguments name fields of the activity's data, so that player and team can share
// this code.
Value rankAwardOf(const Value& activityInfo, const char* standing, const char* ranges, const char* awards) {
    const Value record = timesOf(activityInfo);
    record.merge(picked(activityInfo[standing], {"AchieveStatus", "Rank"}));
    record.set("Range", activityInfo[ranges]);
    record.set("AwardList", activityInfo[awards]);
    return record;
}
}

void ChessAwardMod::getLeaderboardData(int ranking, Reply done, bool notLoading) {
    const Value fields = {{"RankType", ranking}};
    if (notLoading) fields.set("notLoading", true);
    send(16520, fields, [done](const Value& reply) {
        // A reply may bring one standing without the other; the one it lacks keeps its old value.
        if (const Value players = reply["PersonalRank"]) tableOr(ranks()).set("RoleRankInfo", players);
        if (const Value teams = reply["TeamRank"]) tableOr(ranks()).set("TeamRankInfo", teams);
        if (const Value rank = reply["Rank"]) tell("cross_chess_update_enter_btn_rank", rank);
        telling("cross_chess_update_rank", done)(reply);
    });
}

std::string ChessAwardMod::getConversionNum(const Value& number) {
    constexpr std::int64_t longest = 9999999;
    // 9999999 is still written with separators, while 10000000 goes to numericConversion.
    return number.integer() > longest ? numericConversion(number.integer()) : uiCommon().numberWithSeparator(number);
}

// The order of the list has to follow `Ranking`: getRankAwardData uses 1 for the player and 2 for
// the team as the index.
void ChessAwardMod::setRankAwardData(const Value& activityInfo) {
    const Value ofPlayer = rankAwardOf(activityInfo, "PersonalRank", "RangeList", "AwardList");
    ofPlayer.merge(picked(activityInfo, {"ExtraAwardList", "ExtraScoreList"}));
    *rankAwards = Value::list({ofPlayer, rankAwardOf(activityInfo, "TeamRank", "TeamRangeList", "TeamAwardList")});
}

Value ChessAwardMod::getRankAwardDataDetails(int ranking) const {
    constexpr int scoreColumn = 2;
    const Value info = crossChessMod().getActivityInfo(), activity = timesOf(info), own = ranks()["RoleRankInfo"];
    activity.set("ActivityId", eventId());
    // The team has no final award, so it gets the times and the event's id alone.
    if (ranking != personal) return activity;
    const Value record = {{"ActivityType", ACTIVITY_TYPE::CROSS_CHESS}, {"Range", info["TeamRangeList"]},
        {"AwardList", info["AwardList"]}, {"FinalAwardList", info["FinalAwardList"]}, {"Rank", own["Rank"]},
        {"Score", own["Score"]}, {"HasGetFinalAward", role()["IsGetFinalAward"]},
        {"HasGetFinalClothAward", role()["IsGetFinalClothAward"]}};
    // Writes the status of the clothes to the role, where updateHubMark looks for it.
    const auto keepClothes = [](const Value& status) { updateRole({{"IsGetFinalClothAward", status}}); };
    return finalAward(activity, record, scoresIn(own["RankList"], scoreColumn), keepClothes);
}

void ChessAwardMod::getRankAward(int ranking, Reply done) {
    constexpr int claimed = 2;
    send(16521, {{"RankType", ranking}}, [this, ranking, done](const Value& reply) {
        receive(reply["Award"]);
        // hasRankAward takes a status of 1 as due, so from here on this ranking no longer counts
        // as waiting.
        tableOr(getRankAwardData(ranking)).set("AchieveStatus", claimed);
        done(reply);
    });
}

void ChessAwardMod::getCrossChessModFinaltAward(Reply done) {
    send(16584, {}, [this, done](const Value& reply) {
        updateRole({{"IsGetFinalAward", 1}});
        receive(reply["AwardList"]);
        done(reply);
    });
}

std::int64_t ChessAwardMod::getCrossChessLevel(const Value& score) {
    return passLevel(getTbCrossChessActiveCfg(), score);
}

Value ChessAwardMod::getCrossChessActiveFuncData() {
    return passCard(getTbCrossChessActiveCfg(),
        {{"ActiveValue", role()["TotalScore"]}, {"ActiveFreeAwardStat", role()["ActiveFreeAwardStatus"]},
            {"ActiveSpecialAwardStat", role()["ActiveSpecialAwardStatus"]}, {"SpecialAwardLock", getBuyLevel()}});
}

void ChessAwardMod::setCrossChessActiveRed() {
    const bool waits = hasPassAward(getCrossChessActiveFuncData(), getTbCrossChessActiveCfg().size(), passUnlocks);
    crossChessMod().updateChessRedDotData({{"ActiveRed", waits}});
}

bool ChessAwardMod::hasRankAward() const {
    const auto isDue = [this](int ranking) { return getRankAwardData(ranking)["AchieveStatus"] == 1; };
    // Outside the award period nothing counts as waiting, whatever the records say.
    return crossChessMod().checkActivityInAward() &&
           (isDue(personal) || isDue(team) || finalAwardMod().isWaiting(getRankAwardDataDetails(personal)));
}

void ChessAwardMod::updateHubMark() const {
    if (!crossChessMod().checkActivityInAward()) return;
    const bool waits = hasRankAward() || crossChessMod().getChessRedDotData("ActiveRed");
    const bool hasClothes = role()["IsGetFinalClothAward"].integer() != 0;    // the last that a champion takes
    // First place, no rows loaded and the clothes not yet taken: a final award may be due that the
    // data at hand cannot show.
    const bool mayBeChampion = getMyRoleRank() == 1 && getRoleRankList().size() == 0 && !hasClothes;
    // With rank 1 and no rows `ShowRed` is thus left alone, while rank 4 with nothing to claim
    // sets it to 0.
    if (!waits && mayBeChampion) return;    // which only the ranking's rows tell: the server's word stays
    crossChessMod().getTbCrossChessActivity().set("ShowRed", int(waits));
}

// Serves the claim of one stage and that of all alike. The statuses in the reply go to the role,
// from which getCrossChessActiveFuncData builds the pass.
void ChessAwardMod::claimPass(int action, Value fields, Reply done) {
    send(action, fields, [this, done](const Value& reply) {
        updateRole(picked(reply, {"ActiveFreeAwardStatus", "ActiveSpecialAwardStatus"}));
        save(reply["AwardList"]);
        done(reply);
    });
}

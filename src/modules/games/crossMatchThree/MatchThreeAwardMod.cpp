/*
 * Builds the data for the rank and pass popups from the event's activity, role and config data,
 * and claims the awards behind them. Role data holds the player's side, such as ranks, scores and
 * claim flags, while activity data holds the ranges and award lists. A claim writes its result
 * back into the role data before the caller's callback runs, and the checks for red marks read the
 * same fields, so the marks follow without a new fetch.
 */
#include "modules/games/crossMatchThree/MatchThreeAwardMod.h"

#include "configs/CfgManager.h"
#include "enum/ACTIVITY_TYPE.h"
#include "modules/activities/common/ActivityStageMod.h"
#include "modules/activities/common/FinalAwardMod.h"
#include "modules/activities/common/PassCardMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/rankAward.h"
#include "modules/timed/shownAwards.h"
#include "tools/lists.h"
#include "value/lists.h"

namespace {
Value own() { return crossMatchThreeMod().getRoleData(); }
Value activity() { return crossMatchThreeMod().getActivityData(); }
}

Value MatchThreeAwardMod::getRankAwardData(Ranking kind) const {
    constexpr int scoreColumn = 4;
    const bool isOfAlliance = kind == alliance;
    // These fields serve all three kinds; the champion's popup starts from the personal rank and
    // score.
    const Value ranking = {{"ActivityType", ACTIVITY_TYPE::CROSS_MATCH_THREE},
        {"Rank", own()[isOfAlliance ? "AllianceRank" : "PersonRank"]},
        {"Score", own()[isOfAlliance ? "AllianceScore" : "PersonScore"]}};

    if (kind == champion) {
        ranking.merge({{"FinalAwardList", activity()["FinalAwardList"]}, {"HasGetFinalAward", own()["FinalHasAward"]},
            {"HasGetFinalClothAward", own()["FinalClothHasAward"]}});
        // Handed on to finalAward so that a changed state of the clothes ends up in the role data,
        // where hasFinalAwardRed reads it.
        const auto keep = [](const Value& status) {
            crossMatchThreeMod().setRoleData({{"FinalClothHasAward", status}});
        };
        return finalAward(activity(), ranking, scoresIn(own()["PersonRankList"], scoreColumn), keep);
    }
    if (isOfAlliance) {
        ranking.merge({{"Range", activity()["AllianceRangeList"]}, {"AwardList", activity()["AllianceLeaderAwardList"]},
            {"AlliancePAwardList", activity()["AllianceAwardList"]}});
    } else {
        // The picked fields keep their names; the range has another name in the activity data and
        // is therefore set on its own.
        ranking.merge(picked(activity(), {"AwardList", "ExtraScoreList", "ExtraAwardList"}));
        ranking.set("Range", activity()["RangeList"]);
    }
    return rankAward(activity(), ranking, crossMatchThreeMod().getActivityStatus("Award"),
        own()[isOfAlliance ? "AllianceHasAward" : "HasAward"].integer() > 0);
}

void MatchThreeAwardMod::requestRankListData(const Value& query, Reply done) {
    // Without GetNum the end lies 9 after the start: StartIndex 1 asks for 1 to 10. Without
    // RankType the personal list is asked for.
    const std::int64_t start = query["StartIndex"].integer();
    const Value fields = {{"Start", start}, {"End", start + query["GetNum"].integer(9)},
        {"RankType", query["RankType"].integer(personal)}};
    send(19831, fields, [done](const Value& reply) {
        crossMatchThreeMod().route(reply);
        done(reply);
    });
}

// A kind other than personal sets the alliance's flag; the final award has a request of its own.
void MatchThreeAwardMod::requestRankListAward(int kind, Reply done) {
    claimRank(19830, {{"RankType", kind}}, kind == personal ? "HasAward" : "AllianceHasAward", std::move(done));
}

void MatchThreeAwardMod::requestGetFinalAward(Reply done) { claimRank(19839, {}, "FinalHasAward", std::move(done)); }

void MatchThreeAwardMod::claimRank(int action, const Value& fields, const char* claimFlag, Reply done) {
    send(action, fields, [claimFlag, done](const Value& reply) {
        // Set here and not read from the reply; getRankAwardData takes a flag above 0 as claimed.
        own().set(claimFlag, 1);
        itemMod().receive(reply["AwardList"]);
        done(reply);
    });
}

// Personal and alliance ranks are judged by the same rule, each with its own rank, ranges and
// claim flag. The final award is asked about last, when neither of them waits.
bool MatchThreeAwardMod::hasRankRed() const {
    const auto waits = [](const char* rank, const char* ranges, const char* claimed) {
        return activityStageMod().checkRankRedStatus(
            crossMatchThreeMod().judgeActState().stage, own()[rank], activity()[ranges], own()[claimed]);
    };
    return waits("PersonRank", "RangeList", "HasAward") ||
           waits("AllianceRank", "AllianceRangeList", "AllianceHasAward") || hasFinalAwardRed();
}

// Without the flag nobody is reminded of the clothes, though the popup offers them.
bool MatchThreeAwardMod::hasFinalAwardRed() const {
    return finalAwardMod().isWaiting(getRankAwardData(champion), own()["FinalClothHasAward"]);
}

// The pass

Value MatchThreeAwardMod::getActiveFuncData(const Value& rows) const {
    // The pass measures progress by the player's total score, passed on as ActiveValue.
    const Value card = picked(own(), {"ActiveFreeAwardStat", "ActiveSpecialAwardStat"});
    card.merge({{"ActiveValue", own()["TotalScore"]}, {"SpecialAwardLock", own()["SpecialAwardLock"].integer()}});
    return passCard(rows, card);
}

Value MatchThreeAwardMod::getPassCardAward() const {
    return passCardMod().getSpecialAwardList(
        passRows(), cfgManager()["crossMatchThreeCfg"]["SPECIAL_ACTIVE_AWARD_SORT"]);
}

bool MatchThreeAwardMod::hasPassRed() const {
    return passCardMod().checkPassCardRedStatus(getActiveFuncData(), passRows(), passUnlocks);
}

// Shared by the claim of one stage and of all. If the minister check holds, nothing is sent and
// done does not run, so a caller must not wait for it.
void MatchThreeAwardMod::claimPass(int action, const Value& fields, Reply done) {
    if (crossMatchThreeMod().judgeMinisterIsLegal()) return;
    send(action, fields, [done](const Value& reply) {
        takePresent(own(), reply, {"ActiveFreeAwardStat", "ActiveSpecialAwardStat"});
        // Saved before the reordering, so that changes just what done gets to show.
        itemMod().saveAwardList(reply["AwardList"]);
        bringDestinyToFront(reply);
        done(reply);
    });
}

// Several rows may share a grade. Their awards are flattened and made distinct first, and the
// season score is appended afterwards, outside that step.
Value MatchThreeAwardMod::getGradeReachAwardByLv(const Value& grade) const {
    const Value lists = Value::table();
    for (const Value& row : filtered(crossMatchThreeMod().getCfgData()["LvAwardCfg"], {{"Lv", grade["Lv"]}}).items())
        lists.push(flattened(row["AwardList"]));
    return joined({distinctAwards(lists), grade["SeasonScore"]});
}

void MatchThreeAwardMod::bringDestinyToFront(const Value& reply) {
    const Value awards = reply["AwardList"];
    // Searched from the end, so the last match wins. With an Extra on awards 2 and 4 of five, the
    // fourth moves up and the order becomes 4, 1, 2, 3, 5. Without a match the reply stays as it
    // is.
    for (int at = awards.length(); at >= 1; at--) {
        if (!awards[at]["Extra"]) continue;
        reply.set("ExtraDestinyAward", awards[at]["Extra"].copy());
        return awards.insert(1, awards.remove(at));
    }
}

/*
 * Claims and reports what the fishing event pays out. Progress lives in the shared role data: a
 * claim sends a numbered action, copies the claimed states from the reply into that data, hands
 * out the awards and calls done last, so that the caller sees the new state. The reading methods
 * build achievements, pass and rankings anew from role, activity and the config tables. Only the
 * red marks are stored, and they change only when they are set again.
 */
#include "modules/games/fishGames/FishAwardMod.h"

#include "enum/ACTIVITY_TYPE.h"
#include "enum/FISH_GAMES.h"
#include "modules/activities/common/PassCardMod.h"
#include "modules/games/fishGames/tables.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/rankAward.h"
#include "modules/timed/tableRows.h"
#include "ui/GameUi.h"

using namespace fishGames;

namespace {
const AwardFields ofFishRanks{{{21324}, {"AwardList", "ExtraAwardList"}}};

// Copies just the two status fields, so that nothing else in a claim's reply reaches the role data
// this way.
void takeClaimedSteps(const Value& reply) {
    fishGamesMod().setRoleData(picked(reply, {"PersonTaskStatus", "AlliesTaskStatus"}));
}
}

Value FishAwardMod::getAchievementTaskCfg(int classId) {
    return filtered(getCrossFishGamesTbData("TbCrossFishAchievementCfg"), {{"TaskClass", classId}});
}

Value FishAwardMod::getAchievementTaskTypeCfg(const Value& taskType, int classId) {
    return configRow("TcTaskType", {{"ClassId", classId}, {"TaskType", taskType}});
}

// A class that is neither the own nor the allied one still gets its rows, but with no progress and
// nothing claimed.
Achievements FishAwardMod::ofClass(int classId) const {
    const Value rows = getAchievementTaskCfg(classId);
    if (classId == ownClass) return {rows, role()["PersonAchieveList"], role()["PersonTaskStatus"]};
    if (classId == alliedClass) return {rows, role()["AlliesAchieveList"], role()["AlliesTaskStatus"]};
    return {rows, {}, {}};
}

StepState FishAwardMod::getAchievementBtnStatus(const Value& row) const {
    return ofClass(row["TaskClass"].within(0, INT32_MAX)).stateOf(row);
}

// Both marks are computed afresh and replaced together. Call it after the lists or the claimed
// steps have changed, as the claims here don't do so.
void FishAwardMod::setOneKeyAchievementTaskRed() {
    *reds = {.own = ofClass(ownClass).canClaim(), .allied = ofClass(alliedClass).canClaim()};
}

// The lists are taken over before done runs, so a screen may read the achievements from its
// callback.
void FishAwardMod::requestAchieveScene(Reply done) {
    sendAndApply(21321, {}, [done](const Value& reply) {
        fishGamesMod().takeAchieveLists(reply);
        done(reply);
    });
}

// The claimed step is recorded before the awards are received, so whatever reacts to them already
// finds the step claimed.
void FishAwardMod::receiveAchieveRewared(AchieveType type, const Value& taskType, const Value& step, Reply done) {
    send(21322, {{"AchieveType", type}, {"TaskType", taskType}, {"Index", step}}, [this, done](const Value& reply) {
        takeClaimedSteps(reply);
        apply(reply);
        receive(reply["AwardList"]);
        done(reply);
    });
}

void FishAwardMod::getOneKeyAchieveRewared(AchieveType type, Reply done) {
    send(21332, {{"AchieveType", type}}, [this, done](const Value& reply) {
        takeClaimedSteps(reply);
        save(reply["AwardList"]);
        // The awards have been saved by now; the window only shows them, and stays away if there
        // was nothing to claim.
        if (reply["AwardList"].size() > 0) gameUi().getOneKeyGetAchievementAward(reply["AwardList"]);
        done(reply);
    });
}

Value FishAwardMod::passRows() { return tableOr(getCrossFishGamesTbData("TbCrossFishActiveCfg")); }

// Translates the role's field names into those that passCard expects. Without rows it takes the
// whole pass table.
Value FishAwardMod::getActiveFuncData(const Value& rows) const {
    return passCard(rows ? rows : passRows(),
        {{"ActiveValue", role()["ActiveScore"]}, {"ActiveFreeAwardStat", role()["ActiveFreeAwardStatus"]},
            {"ActiveSpecialAwardStat", role()["ActiveSpecialAwardStatus"]},
            {"SpecialAwardLock", role()["RechargeUnlockType"].integer()}});
}

Value FishAwardMod::getPassCardAward() { return passCardMod().getSpecialAwardList(passRows(), Value::table()); }

// The unlock type on the role must be among the ids that the constant lists; any other type
// doesn't count as the special track.
bool FishAwardMod::getFishGamesSpecialType() const {
    return containsId(getFishGamesConstantValue("ACTIVEFUNC_CARD_TYPE"), role()["RechargeUnlockType"]);
}

void FishAwardMod::requestActiveAward(const Value& stageId, Reply done) {
    claimPass(21325, {{"StageId", stageId}}, std::move(done));
}

void FishAwardMod::onekeyRequestActiveAward(Reply done) { claimPass(21326, {}, std::move(done)); }

// Shared by the claim of one stage and that of all. The reply's two status fields replace those of
// the role, so the server decides what counts as claimed.
void FishAwardMod::claimPass(int action, Value fields, Reply done) {
    send(action, std::move(fields), [this, done](const Value& reply) {
        role().merge(picked(reply, {"ActiveFreeAwardStatus", "ActiveSpecialAwardStatus"}));
        save(reply["AwardList"]);
        done(reply);
    });
}

Value FishAwardMod::getRankAwardData(Ranking kind) const {
    // The total ranking reads the fields that begin with Active, such as ActiveRank and
    // ActiveRangeList. Its ActiveScore is the same number that the pass takes as its value. Only
    // the claim flag is named differently, which is why claimFlagOf supplies it.
    const std::string of = kind == personal ? "Person" : "Active";
    const Value event = activity();
    return rankAward(event,
        {{"ActivityType", ACTIVITY_TYPE::CROSS_FISH_GAME}, {"Range", event[of + "RangeList"]},
            {"AwardList", event[of + "AwardList"]}, {"ExtraScoreList", event[of + "ExtraScoreList"]},
            {"ExtraAwardList", event[of + "ExtraAwardList"]}, {"Rank", role()[of + "Rank"]},
            {"Score", role()[of + "Score"]}},
        fishGamesMod().getCrossFishGamesStage().stage == FISH_GAMES::ACTIVITY_STAGE::AWARD,
        role()[claimFlagOf(kind)].integer() > 0);
}

// StartIndex 20 without GetNum asks for Start 20 and End 29; without RankType it asks for the
// personal ranking.
void FishAwardMod::requestRankListData(const Value& options, Reply done) {
    const std::int64_t start = options["StartIndex"].integer();
    sendAndApply(21323,
        {{"RankType", options["RankType"].integer(personal)}, {"Start", start},
            {"End", start + options["GetNum"].integer(9)}},
        std::move(done));
}

void FishAwardMod::getRankListAward(int kind, Reply done) {
    send(21324, {{"RankType", kind}}, [this, kind, done](const Value& reply) {
        // kind is a plain int from the caller. claimFlagOf would take any number other than
        // personal for the total ranking, so others must not reach it.
        if (kind == personal || kind == total) role().set(claimFlagOf(Ranking(kind)), 1);
        // The joined list is written back into the reply, so receive and done both see the extra
        // awards as well.
        reply.set("AwardList", joined({reply["AwardList"], reply["ExtraAwardList"]}));
        receive(reply["AwardList"]);
        done(reply);
    });
}

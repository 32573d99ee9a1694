/*
 * Turns the event's configuration and the player's record into the tables that the pass and the
 * rankings are drawn from, and sends the claims for their awards. The reply to a claim writes the
 * new status into the record, so the next table built from it shows the award as taken. Pass
 * awards are saved and left for the caller to show, while ranking awards go through `receive`.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolAwardMod.h"

#include "enum/ACTIVITY_TYPE.h"
#include "modules/timed/rankAward.h"
#include "value/lists.h"

using namespace crossPatrol;

Value CrossPatrolAwardMod::getPassCardAward() { return getCrossPatrolTbData("TbCrossPatrolActiveCfg"); }

PassUnlocks CrossPatrolAwardMod::passUnlocks() {
    const Value kinds = getCrossPatrolConstantValue("PASS_CARD_UNLOCK");
    return {.upToLevel = int(kinds[1].integer()), .everyRow = int(kinds[2].integer())};
}

// Whoever does not take part has no special track, whatever was bought.
void CrossPatrolAwardMod::lockPassOffRoster() {
    // This writes to the stored record, so later readers of the field see 0 as well, until
    // something sets it again.
    if (!getCrossPatrolIsOnRoster()) role().set("RechargeUnlockType", 0);
}

Value CrossPatrolAwardMod::getActiveFuncData(const Value& rows) {
    // The lock has to come first, because `SpecialAwardLock` below takes the value the field has
    // at that moment.
    lockPassOffRoster();
    const Value own = role();
    return passCard(rows ? rows : getPassCardAward(),
        {{"ActiveValue", own["VitUseCount"]}, {"ActiveFreeAwardStat", own["ActiveFreeAwardStatus"]},
            {"ActiveSpecialAwardStat", own["ActiveSpecialAwardStatus"]},
            {"SpecialAwardLock", own["RechargeUnlockType"]}});
}

void CrossPatrolAwardMod::setCrossPatrolActiveRed() {
    // Off the roster the dot goes out without the pass being worked out at all.
    crossPatrolMod().setRedFlag("ActiveRed",
        getCrossPatrolIsOnRoster() && hasPassAward(getActiveFuncData(), getPassCardAward().size(), passUnlocks()));
}

bool CrossPatrolAwardMod::getCrossPatrolRechargeUnlockType() {
    lockPassOffRoster();
    return role()["RechargeUnlockType"] != 0;    // also when the record does not say
}

void CrossPatrolAwardMod::claimPass(int action, Value fields, Reply done) {
    send(action, fields, [this, done](const Value& reply) {
        // Just the two claim states are taken from the reply; the unlock and the vitality spent
        // stay as they are.
        role().merge(picked(reply, {"ActiveFreeAwardStatus", "ActiveSpecialAwardStatus"}));
        save(reply["AwardList"]);
        done(reply);
    });
}

Value CrossPatrolAwardMod::getRankAwardData(Ranking kind) {
    const Value event = activity(), own = role();
    const bool inAward = crossPatrolMod().checkActivityInAward();
    Value ranking = {{"ActivityType", ACTIVITY_TYPE::CROSS_PATROL}};
    switch (kind) {
    case personal:
        ranking.merge({{"Range", event["PersonRangeList"]}, {"AwardList", event["PersonAwardList"]},
            {"Rank", own["Rank"]}, {"Score", own["Score"]}});
        return rankAward(event, ranking, inAward, own["IsGetPersonAward"].integer() > 0);
    case alliance:
        ranking.merge({{"Range", event["AlliesRangeList"]}, {"AwardList", event["AlliesLeaderAwardList"]},
            {"AlliancePAwardList", event["AlliesMemberAwardList"]}, {"Rank", own["AlliesRank"]},
            {"Score", own["AlliesScore"]}});
        return rankAward(event, ranking, inAward, own["IsGetAlliesAward"].integer() > 0);
    case final:
        // `RankScore` is the score that came with the main data, kept apart from the `Score` of
        // the personal ranking.
        ranking.merge({{"Rank", own["Rank"]}, {"Score", own["RankScore"]}, {"FinalAwardList", event["FinalAwardList"]},
            {"HasGetFinalAward", own["IsGetFinalAward"].integer()},
            {"HasGetFinalClothAward", own["IsGetFinalClothAward"]}});
        return finalAward(event, ranking, scoresIn(event["PersonRankList"], 2),
            life.whileAlive([](Value status) { role().set("IsGetFinalClothAward", status); }));
    }
    // Reached only with a value outside the enum, since each case returns.
    return {};
}

void CrossPatrolAwardMod::getCrossPatrolGetRankList(const Value& last, int ranking, Reply done) {
    // Without a `last` the request runs from 0 to 99.
    sendAndTake(22734, {{"Start", 0}, {"End", last.integer(99)}, {"RankType", ranking}}, done);
}

void CrossPatrolAwardMod::markClaimed(Key claim, Key redFlag) {
    role().set(claim, 1);
    crossPatrolMod().setRedFlag(redFlag, false);
}

void CrossPatrolAwardMod::getCrossPatrolAward(int ranking, Reply done) {
    send(22735, {{"RankType", ranking}}, [this, ranking, done](const Value& reply) {
        // The flags change before the awards are received and the caller is told, so both find the
        // claim settled. A ranking of 3 changes no flag here, as the final award has a request of
        // its own.
        if (ranking == personal) markClaimed("IsGetPersonAward", "PersonRankRed");
        if (ranking == alliance) markClaimed("IsGetAlliesAward", "AlliesRankRed");
        receive(reply["AwardList"]);
        done(reply);
    });
}

void CrossPatrolAwardMod::getCrossPatrolFinalAward(Reply done) {
    send(22736, {}, [this, done](const Value& reply) {
        markClaimed("IsGetFinalAward", "FinalAwardRed");
        receive(reply["AwardList"]);
        done(reply);
    });
}

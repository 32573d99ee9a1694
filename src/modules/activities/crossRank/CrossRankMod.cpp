/*
 * Fetches the ranking that the player opens, keeps it in `kept->current` and answers questions
 * about progress and awards from there. Opening a ranking or its sign-up replaces that record as a
 * whole, while later replies change single fields, so one of the two has to come first. The
 * sign-up list and the player's own entry are kept beside it. `shown`, the list that syncs
 * deliver, is separate and is touched here only at the start and after a claim.
 */
#include "modules/activities/crossRank/CrossRankMod.h"

#include "modules/activities/season/SeasonMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/lateReplies.h"
#include "tools/firstOf.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
const AwardFields ofClaims{{{15304}, {"ReturnData.Award"}}};

// Wraps `done` so that it receives only the `ReturnData` part of the reply.
Reply withReturnData(Reply done) {
    return [done](const Value& reply) { done(reply["ReturnData"]); };
}
}

void CrossRankMod::init() {
    login = {};
    // The same key that the sync block uses, so the list is there before the first sync.
    shown = dataMod().getRoleData("ShowCrossActivity");
}

void CrossRankMod::updateTbCrossActivity(Key field, const Value& value) {
    // None leaves the field alone, so a reply that lacks it cannot erase what is known.
    if (value) kept->current.set(field, value);
}

Value CrossRankMod::getProgress() const {
    const Value current = kept->current, type = current["ActivityType"];
    // These two types count `CrossRankFruitCount`, with 0 when it is missing; the others hand on
    // `Score` as it stands, which may be none.
    const bool countsFruit = type == crossRankType::fruit || type == crossRankType::talentPower;
    return countsFruit ? Value(current["CumulativeData"]["CrossRankFruitCount"].integer()) : current["Score"];
}

bool CrossRankMod::hasAwardToClaim() const {
    const Value status = kept->current["AchieveStatus"];
    // A status of 1 is the claimable one, and either side is enough: {Personal: 2, Server: 1}
    // gives true.
    return status["Personal"] == 1 || status["Server"] == 1;
}

Value CrossRankMod::getCrossRankAwardInfo(Ranking ranking) const {
    const Value current = kept->current;
    const bool isOwn = ranking == Ranking::personal;
    const Value record = picked(current, {"ActivityType", "StartTime", "EndTime", "AwardEndTime"});
    // Both rankings come out under the same field names, so the popup need not know which it
    // shows. With {Personal: 1, Server: 0}, the server's ranking gets `AchieveStatus` 0.
    record.merge({{"AchieveStatus", current["AchieveStatus"][isOwn ? "Personal" : "Server"].integer()},
        {"Rank", current[isOwn ? "Rank" : "ServerRank"]}, {"Range", current[isOwn ? "RankRange" : "ServerRange"]},
        {"AwardList", current[isOwn ? "AwardList" : "ServerAwardList"]}});
    return record;
}

void CrossRankMod::setRankList(const Value& rows) {
    if (rows) kept->signedUp = rows;
}

void CrossRankMod::setActivityPrepareInfo(const Value& info) {
    if (info) kept->ownSignUp = info;
}

void CrossRankMod::takeSignUp(const Value& data) {
    setRankList(data["RankList"]);
    setActivityPrepareInfo(data["ActivityPrepareInfo"]);
}

bool CrossRankMod::awaitsSignUp(int activityType) const {
    // Rank 0 marks a player who has not signed up. The end is exclusive: at the very second of
    // `PrepareEndTime` the invitation is over.
    const Value activity = getSingleCrossRankData(activityType);
    return activity["ActorRank"] == 0 && dataMod().getNowTime() < dateToSec(activity["PrepareEndTime"]) &&
           hasSignUpLevel(activityType);
}

void CrossRankMod::getCrossActivityData(const Value& activityId, Reply done) {
    send(15301, {{"ActivityId", activityId}}, [this, activityId, done](const Value& reply) {
        if (const Value opened = reply["ReturnData"]; opened.isTable()) {
            // The id that was asked for stands in when the reply names none. Since forgetEvent
            // clears `kept`, this must precede both the reading of the old leaderboard and the
            // storing of the new record.
            noteEvent(firstOf({opened["ActivityId"], activityId}));
            // The brief leaderboard arrives by request 15302 and would otherwise be lost when the
            // record is replaced.
            opened.merge(picked(kept->current, {"BriefLeaderboardData"}).copy());
            kept->current = opened;
            // Must follow the assignment, because getProgress reads `kept->current`.
            seasonMod().takeSecondStage(opened["ActivityType"],
                {{"SecondAwardStatus", opened["SecondAwardStatus"]}, {"Progress", getProgress()}}, "Progress");
        }
        done(reply);
    });
}

void CrossRankMod::getCrossActivityBriefLeaderboardData(Reply done) {
    send(15302, {}, [this, done](const Value& reply) {
        updateTbCrossActivity("BriefLeaderboardData", reply["ReturnData"]);
        done(reply);
    });
}

void CrossRankMod::getCrossActivityPopupData(Ranking ranking, const Value& rankServerId, Reply done) {
    send(15303, {{"RankType", ranking}, {"RankServerId", rankServerId}}, withReturnData(std::move(done)));
}

void CrossRankMod::getCrossActivityAwards(Ranking ranking, Reply done) {
    send(15304, {{"RankType", ranking}}, [this, done](const Value& reply) {
        const Value claimed = reply["ReturnData"];
        if (claimed["Award"]) itemMod().receive(claimed["Award"]);
        updateTbCrossActivity("AchieveStatus", claimed["AchieveStatus"]);
        // Runs after the status update, which hasAwardToClaim reads. In `shown` the status is a
        // plain yes or no, not a record per ranking. A ranking that is not listed is passed over.
        if (const Value listed = findRecord(shown, {{"ActivityId", eventId()}}))
            listed.set("AchieveStatus", hasAwardToClaim());    // until the next sync tells it
        done(reply);
    });
}

void CrossRankMod::getCrossActivityOtherInfoData(const Value& activityId, const Value& activityType,
    const Value& otherRid, const Value& otherServerId, Reply done, Callback<> failed) {
    const Value fields{{"ActivityId", activityId}, {"OtherRid", otherRid}, {"OtherServerId", otherServerId},
        {"ActivityType", activityType ? activityType : kept->current["ActivityType"]}};
    sendFailingFirst(15305, fields, withReturnData(std::move(done)), [failed](const Value&) { failed(); });
}

void CrossRankMod::getCrossActivitySignInfoData(const Value& activityId, Reply done) {
    send(15311, {{"ActivityId", activityId}}, [this, activityId, done](const Value& reply) {
        noteEvent(firstOf({reply["ActivityInfo"]["ActivityId"], activityId}));
        // Follows noteEvent, as the sign-up data lies in `kept` too. This reply carries it at the
        // top level, that of updateRankAndPower inside `ReturnData`.
        takeSignUp(reply);
        // Without `ActivityInfo` an empty record is kept, and eventId() then yields none.
        kept->current = tableOr(reply["ActivityInfo"]);
        done(reply);
    });
}

void CrossRankMod::updateRankAndPower(Reply done) {
    send(15312, {}, [this, done](const Value& reply) {
        takeSignUp(reply["ReturnData"]);
        done(reply["ReturnData"]);
    });
}

void CrossRankMod::getRnak(Reply done) { send(15313, {}, withReturnData(std::move(done))); }

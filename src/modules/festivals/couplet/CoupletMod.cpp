/*
 * Sends the quiz's requests and merges the replies into what is kept for the role: the answers in
 * role, the rounds and their results in told. Entering and the quiet look for the next round share
 * one handler, takingRounds. Answering, resetting and submitting go through takeAnswer, which
 * drops a reply once its round is over. Changes are stored before the rank event goes out, so
 * listeners read the new state.
 */
#include "modules/festivals/couplet/CoupletMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/quietRequest.h"
#include "modules/session/data/DataMod.h"
#include "tools/firstOf.h"

namespace {
constexpr int enterAction = 16301;

// Maps round ids onto 1 to 4 in turn: 4 gives 7 % 4 + 1 = 4, and 5 gives 8 % 4 + 1 = 1. Adding 3
// instead of subtracting 1 keeps id 0 from a negative remainder.
int numberInDay(const Value& roundId) { return int((roundId.integer(1) + 3) % 4) + 1; }

void tellRank() { eventManager().dispatchEvent("couplet_update_rank_and_time"); }
}

Value CoupletMod::ofRound(Key name) const {
    // The fallback is decided field by field, so a field that the running round lacks comes from
    // the next round.
    const Value current = getCurRoundInfo()[name];
    return current ? current : getNextRoundInfo()[name];
}

int CoupletMod::getRoundId() const { return numberInDay(ofRound("RoundId")); }

int CoupletMod::getShowRoundId() const { return numberInDay(kept->told["ShowRoundId"]); }

Value CoupletMod::getTcCouplet(const Value& coupletId) const {
    return findRecord(dataMod().getTcData("TcCouplet"), {{"CoupletId", coupletId}});
}

std::pair<Value, Value> CoupletMod::getCoupletAward() const {
    const Value ofQuestions = Value::table(), ofRanks = Value::table();
    for (const Value& row : dataMod().getTcData("TcCoupletAward").items())
        (row["AwardType"] == 1 ? ofQuestions : ofRanks).push(row);
    return {ofQuestions, ofRanks};
}

// The server leaves out the first finisher, the player's rank and his time until there are any.
void CoupletMod::noteRound(const Value& roundId) {
    // takingRounds calls this before its merge: a merge keeps fields the reply lacks, so old
    // results would pass for the new round's, and clearing afterwards would delete the new ones.
    if (!isAnother(roundId, kept->round)) return;
    kept->round = roundId;
    for (const char* result : {"FirstRoleInfo", "RoleRank", "UseTime"}) kept->told.remove(result);
}

void CoupletMod::takeAnswer(const Value& reply, const Value& sent) {
    if (isOfLastRound(sent)) return;
    const bool isNextQuestion = reply["QuestionIndex"] && reply["QuestionIndex"] != kept->role["QuestionIndex"];
    // The merge alone would leave characters of the previous question in blanks that the new
    // answer does not mention.
    if (isNextQuestion) kept->role.set("AnswerData", Value::table());
    kept->role.merge(picked(reply, {"AnswerData", "QuestionIndex", "RoundFinishTimeList"}));
}

void CoupletMod::takeFirstRole(const Value& finisher) {
    pushed.make([this, finisher] {
        for (const char* field : {"NickName", "UseTime", "ClothesId"}) setFirstRole(field, finisher[field]);
    });
}

Reply CoupletMod::takingRounds(Callback<> done) {
    // redo is taken when the request is made and runs after the merge, so that a first finisher
    // pushed in between is put back over an older one in the reply.
    return [=, this, redo = pushed.fromNow()](const Value& reply) {
        if (const Value record = reply["RoleRecord"]) setRoleRecord(record);
        if (const Value record = reply["ActivityCfg"]) setActivityCfg(record);
        noteRound(firstOf({reply["CurRoundInfo"]["RoundId"], reply["ShowRoundId"]}));
        kept->told.merge(
            picked(reply, {"CurRoundInfo", "NextRoundInfo", "FirstRoleInfo", "RoleRank", "UseTime", "ShowRoundId"}));
        redo();
        tellRank();
        done();
    };
}

void CoupletMod::enterActivity(Callback<> done) { send(enterAction, {}, takingRounds(std::move(done))); }

void CoupletMod::lookForNextRound(Callback<> done) {
    askQuietly(life, enterAction, Value::table(), [take = takingRounds(std::move(done))](const Value& reply) {
        if (reply) take(reply);
    });
}

void CoupletMod::coupletAnswer(const Value& character, Callback<> done) {
    send(16302, {{"Answer", character}, {"RoundId", ofRound("RoundId")}},
        [=, this](const Value& reply, const Value& sent) {
            takeAnswer(reply, sent);
            done();
        });
}

void CoupletMod::resetAnswer(Callback<> done) {
    send(16303, {{"RoundId", ofRound("RoundId")}}, [=, this](const Value& reply, const Value& sent) {
        takeAnswer(reply, sent);
        done();
    });
}

void CoupletMod::affirmSubmit(Reply done, Reply right, Reply wrong) {
    send(16304, {{"RoundId", ofRound("RoundId")}}, [=, this](const Value& reply, const Value& sent) {
        takeAnswer(reply, sent);
        itemMod().saveAwardList(reply["AwardList"]);
        if (!isOfLastRound(sent)) kept->told.merge(picked(reply, {"RoleRank", "UseTime", "NextRoundInfo"}));
        tellRank();
        done(reply);
        (reply["IsCorrect"] ? right : wrong)(reply);
    });
}

void CoupletMod::getCoupletRank(Callback<> done) {
    send(16305, {}, [=, this](const Value& reply) {
        setRoleRank(reply);
        done();
    });
}

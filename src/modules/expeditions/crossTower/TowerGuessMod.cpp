/*
 * Keeps the questions, the player's guesses and the guess counts of the event.
 * enterCrossTowerGuessViewPort loads all three; the replies to a choice or a claimed award then
 * change only the records they concern, so the getters answer without a new request.
 */
#include "modules/expeditions/crossTower/TowerGuessMod.h"

#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/timed/tableRows.h"
#include "tools/time.h"

namespace {
// Lists count from 1, so the size is the index of the last match. With no match it is 0, where a
// list holds nothing.
Value lastRecord(const Value& list, std::initializer_list<Value::FieldInit> fields) {
    const Value found = filtered(list, fields);
    return found[found.size()];
}
}

TowerGuessMod::TowerGuessMod() : DailySubject(crossTowerMod()) {}

Value TowerGuessMod::getCrossTowerCurrentQuestionList(const Value& day) const {
    return lastRecord(
        kept->data["QuestionList"], {{"RoundId", day ? day : crossTowerMod().getCrossTowerOpenDays(true)}});
}

Value TowerGuessMod::getCrossTowerGuessList(const Value& day) const {
    return findRecord(kept->data["GuessList"], {{"RoundId", day}});
}

// For a given day the guess must be both unrewarded and equal to the QuestionResult: with result
// 2, an unrewarded guess of 2 gives true and one of 1 gives false.
bool TowerGuessMod::getGuessIsGetAwardStatus(const Value& day) const {
    const Value unrewarded = filtered(kept->data["GuessList"], {{"IsGetGuessAward", 0}});
    if (!day) return unrewarded.size() > 0;
    const Value result = getCrossTowerCurrentQuestionList(day)["QuestionResult"];
    return bool(findRecord(unrewarded, {{"RoundId", day}, {"GuessChoice", result}}));
}

// Gives both rows or nothing: the kind is looked up by the question's TaskType, and without it the
// question is not returned either.
Value TowerGuessMod::getGuessTaskType(const Value& questionId, const Value& day) {
    const Value question =
        lastRecord(configTable("TcCrossTowerGuessCfg"), {{"QuestionId", questionId}, {"RoundId", day}});
    const Value kind = lastRecord(configTable("TcTaskType"),
        {{"ClassId", CLASS_TASK_TYPE_CFG::CROSS_TOWER_GUESS_CLASSID}, {"TaskType", question["TaskType"]}});
    return kind ? Value::list({question, kind}) : Value();
}

std::int64_t TowerGuessMod::secondsToGuess() {
    const std::int64_t now = dataMod().getNowTime();
    // With the default end, 22:59:00 gives 60, 23:00:00 gives 0, which is not yet over, and
    // 23:00:01 gives -1.
    return dateToSec(secToDate(now, dataMod().getEnvCfg("CrossTowerGuessEndTime").text("23:00:00"))) - now;
}

void TowerGuessMod::enterCrossTowerGuessViewPort(Reply done) {
    send(20831, {}, [this, done](const Value& reply) {
        kept->data.merge(picked(reply, {"GuessCountList", "QuestionList", "GuessList"}));
        done(reply);
    });
}

void TowerGuessMod::selectCrossTowerGuessChoice(const Value& choice, Reply done) {
    // The request names no round; the guess in the reply does, and its RoundId decides which count
    // goes up by one. A reply without GuessRole changes nothing here.
    send(20832, {{"GuessChoice", choice}}, [this, done](const Value& reply) {
        if (const Value guess = reply["GuessRole"]) {
            kept->data.set("GuessList", joined({kept->data["GuessList"], Value::list({guess})}));
            kept->data.make("GuessCountList").add(guess["RoundId"].integer(), 1);
        }
        done(reply);
    });
}

void TowerGuessMod::getCrossTowerGuessAward(const Value& roundId, Reply done) {
    send(20833, {{"RoundId", roundId}}, [this, done](const Value& reply) {
        receive(reply["AwardList"]);
        if (const Value rewarded = reply["GuessRole"]) {
            // The rewarded guess replaces the stored one of the same round, so
            // getGuessIsGetAwardStatus stops reporting it. If no guesses are stored, it becomes
            // the list by itself.
            const Value guesses = kept->data["GuessList"];
            if (guesses.size() == 0) kept->data.set("GuessList", Value::list({rewarded}));
            for (const auto& [at, guess] : guesses.fields())
                if (isSameId(guess["RoundId"], rewarded["RoundId"])) guesses.set(at, rewarded);
        }
        done(reply);
    });
}

/*
 * Keeps the limited and unlimited questionnaires, the details of the one being filled in and the
 * answers given so far. Lists come at login and with `enterQuestDialog`, details with
 * `getQuestDetails`. Answers gather through `setQuestAnswer`, while `putQuestionnaire` sends the
 * answers that its caller passes in. It does not mark the questionnaire as finished; that is left
 * to `signQuestionFinish`.
 */
#include "modules/rewards/quest/QuestMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

#include <tuple>

void QuestMod::init() {
    login = {};
    updateQuestionnaire(dataMod().getRoleData("Questionnaire"));
}

// A list that is missing from the block keeps its former content, but the flag is overwritten each
// time.
void QuestMod::updateQuestionnaire(const Value& block) {
    if (const Value limited = block["LimitQuestionnaire"]) login.limited = limited;
    if (const Value unlimited = block["NotLimitQuestionnaire"]) login.unlimited = unlimited;
    login.isAllReceived = block["IsAllReceive"].integer() != 0;
}

void QuestMod::enterQuestDialog(Reply done, int isIssue) {
    send(17901, {{"IsIssueQuestionnaire", isIssue}}, [this, done](const Value& reply) {
        updateQuestionnaire(reply);
        done(reply);
    });
}

// The record found is the kept one and not a copy. `signQuestionFinish` relies on this when it
// writes into it.
Value QuestMod::find(const Value& questionnaireId) const {
    return findRecord(joined({login.limited, login.unlimited}), {{"QuestionnaireId", questionnaireId}});
}

Value QuestMod::getQuestStatus(const Value& questionnaireId) const {
    return find(questionnaireId)["IsComplete"].integer();
}

void QuestMod::signQuestionFinish(const Value& questionnaireId) {
    if (const Value record = find(questionnaireId)) record.merge({{"IsComplete", 1}, {"IsReceive", 1}});
}

// A list passed in takes the place of the kept one; an empty argument means the kept one.
Value QuestMod::getAllQuestList(const Value& limited, const Value& unlimited) const {
    const Value all = filter(joined({limited ? limited : login.limited, unlimited ? unlimited : login.unlimited}),
        [](const Value& record) { return record.isTable(); });
    for (const Value& record : all.items()) {
        const bool isOver = record["IsLimitTime"] == 1 && dateToSec(record["EndTime"]) < dataMod().getNowTime();
        // `Failure` is `missed` for a timed questionnaire that ended without being completed, and
        // otherwise just `IsComplete`. One that was completed in time therefore stays completed
        // after its end.
        record.set("Failure", isOver && record["IsComplete"] != 1 ? missed : record["IsComplete"].integer());
    }
    // Sorted by `Failure`, then those without a time limit first, then the newest first, which is
    // why the creation time is negated.
    sortBy(all, [](const Value& record) {
        return std::tuple(
            record["Failure"].integer(), record["IsLimitTime"].integer(), -dateToSec(record["CreateTime"]));
    });
    return all;
}

void QuestMod::getQuestDetails(const Value& questionnaireId, Reply done) {
    send(17902, {{"QuestionnaireId", questionnaireId}}, [=, this](const Value& reply) {
        setNowQuestDetails(questionnaireId, reply);
        done(reply);
    });
}

void QuestMod::setNowQuestDetails(const Value& questionnaireId, const Value& data) {
    // Loading the same questionnaire again keeps the answers; another one starts with none.
    if (!isSameId(questionnaireId, login.details["QuestId"])) login.answers = Value::table();
    login.details = {{"QuestId", questionnaireId}, {"Data", data}};
}

Value QuestMod::getSingleQuestDetails(const Value& questionId, const Value& questions) {
    const Value found = filtered(questions, {{"QuestionId", questionId}});
    // Places count from 1, so this is the last match, should an id occur more than once.
    return found[found.size()];
}

void QuestMod::setQuestAnswer(const Value& answer) {
    // Answering question 1 starts the questionnaire over, so answers from an earlier run cannot
    // mix in.
    if (answer["QuestionId"] == 1) login.answers = Value::table();
    Value record = findRecord(login.answers, {{"QuestionId", answer["QuestionId"]}});
    // The new record is pushed while still empty and filled through the same handle below. A
    // question answered again reuses its record, so each has one.
    if (!record) login.answers.push(record = Value::record({}));
    for (const char* name : {"QuestionId", "QuestionType", "AnswerText"}) record.set(name, answer[name]);
    // The choice is stored as JSON text. An answer without one leaves an earlier `Option` in the
    // record.
    if (const Value chosen = answer["Option"]) record.set("Option", chosen.json());
}

void QuestMod::putQuestionnaire(
    const Value& questionnaireId, const Value& answers, const Value& timeSpent, Reply done) {
    const Value fields{{"QuestionnaireId", questionnaireId}, {"Answer", answers.json()}, {"UseTime", timeSpent}};
    send(17903, fields, [done](const Value& reply) {
        itemMod().saveAwardList(reply["Items"]);
        done(reply);
    });
}

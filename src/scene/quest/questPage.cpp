/*
 * Lists the questionnaires and opens one as a page of its own, where the player answers and
 * submits it. questionnaireRow makes a Form when an open one is started; showQuestions draws from
 * it, while choose and write change it. submit then hands the answers to the module one by one and
 * sends them together. After the reply the list is asked for again.
 */
#include "modules/rewards/quest/QuestMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/page/boxes.h"
#include "scene/page/pickers.h"
#include "scene/placeMap/Entrance.h"
#include "value/lists.h"

using namespace page;

namespace {
enum QuestionType { oneOption = 1, severalOptions, freeText };

std::string text(const char* key, const Value& values = {}) { return words("QUEST", key, values); }

// The answers stay here until they are sent: the module would begin again with every change of the first.
struct Form {
    Value questionnaireId;
    // Taken when the form is made; submit subtracts it from the time of sending to get how long
    // the player took.
    std::int64_t begun = dataMod().getNowTime();
    // Copies of a Form must share this record: write's callbacks keep a copy, and what they set
    // has to show on the page.
    Value answers = Value::record({});    // by question: the numbers of its chosen options, or its text

    Value answerTo(const Value& question) const { return answers[question["QuestionId"].text()]; }
    // Free text may stay empty and still counts as answered; the other types need at least one
    // chosen option.
    bool isAnswered(const Value& question) const {
        return question["QuestionType"] == freeText || answerTo(question).size();
    }
};

void choose(const Form& form, const Value& question, int option) {
    const Value chosen = form.answers.make(question["QuestionId"].text());
    // Clearing first makes a single choice replace the old one, and a second tap leaves it chosen.
    // With several options a tap toggles: from [1, 3], a tap on 3 gives [1] and a tap on 2 gives
    // [1, 3, 2].
    if (question["QuestionType"] != severalOptions) chosen.clear();
    if (!chosen.removeIf([option](const Value& one) { return one == option; })) chosen.push(option);
}

void write(const Form& form, const Value& question, const Done& done) {
    constexpr int longest = 200;
    pickText({.title = text("YOUR_ANSWER"), .typed = form.answerTo(question).text(), .mostLetters = longest},
        [=](const std::string& text) {
            // The text is stored only in the answer to this check, and done comes after the
            // storing, so that whatever it sets off finds the new text.
            questMod().checkQuestText(text, [=](const Value&) {
                form.answers.set(question["QuestionId"].text(), text);
                done();
            });
        });
}

// The module begins anew with question 1, wherever that stands on the page.
void submit(const Form& form, const Value& questions, const Done& done) {
    // The sort works on the list from joined, so that questions keeps the order in which the page
    // shows it. With ids 3, 1, 2 there, sending unsorted would lose the answer to 3 as soon as 1
    // came.
    const Value inOrder = joined({questions});
    sortBy(inOrder, [](const Value& question) { return question["QuestionId"].integer(); });
    for (const Value& question : inOrder.items()) {
        const Value answer = picked(question, {"QuestionId", "QuestionType"});
        answer.set(question["QuestionType"] == freeText ? "AnswerText" : "Option", form.answerTo(question));
        questMod().setQuestAnswer(answer);
    }
    const Value id = form.questionnaireId;
    questMod().putQuestionnaire(
        id, questMod().getQuestAnswer(), dataMod().getNowTime() - form.begun, [=](const Value& reply) {
            questMod().signQuestionFinish(id);
            questMod().enterQuestDialog({});    // only the server knows whether this was the last one
            done.thenClose().after([=] { notice({.text = text("THANKS"), .awards = reply["Items"]}); })();
        });
}

void showQuestions(Sheet& sheet, const Form& form) {
    const Value questions = sheet.fetched["QuestionList"];
    bool isComplete = true;
    for (const Value& question : questions.items()) {
        const std::string title = question["Title"].text();
        isComplete = isComplete && form.isAnswered(question);
        sheet.heading(question["QuestionType"] == severalOptions ? text("SEVERAL", {{"{question}", title}}) : title);
        if (question["QuestionType"] == freeText)
            sheet.row({.title = text("YOUR_ANSWER"),
                .detail = form.answerTo(question).text(),
                .actions = {{text("WRITE"), [=](const Done& done) { write(form, question, done); }, Action::plain}}});
        else
            sheet.numberedRows(question["Options"].length(), [=](int option) -> Row {
                // option is both the index into Options and the number that choose stores, so the
                // two must count alike.
                const bool isChosen = containsId(form.answerTo(question), option);
                return {.title = question["Options"][option].text(),
                    .note = isChosen ? common("CHOSEN") : "",
                    .tap = [=] { choose(form, question, option); },
                    .isMarked = isChosen};
            });
    }
    sheet.button({.label = text("SUBMIT"),
        .run = [=](const Done& done) { submit(form, questions, done); },
        .refusal = isComplete ? "" : text("INCOMPLETE")});
}

Row questionnaireRow(const Value& record) {
    Row row{.icon = Icon::picture("mark_scroll"),
        .title = record["Title"].text(text("ENTRANCE")),
        .awards = record["Items"]};
    const auto answer = [title = row.title, id = record["QuestionnaireId"]] {
        // The Form is made here, so each opening starts with no answers and a new clock.
        open({.title = title,
            .tabs = {{.show = [form = Form{id}](Sheet& sheet) { showQuestions(sheet, form); }}},
            .fetch = [id](Done done) { questMod().getQuestDetails(id, done); }});
    };
    // A record that is neither missed nor open counts as done.
    if (record["Failure"] == QuestMod::missed) row.note = text("MISSED");
    else if (record["Failure"] != QuestMod::open) row.isDone = true;
    else {
        row.note = record["IsLimitTime"] == 1 ? timeLeft(record["EndTime"]) : "";
        row.actions = {{.label = text("ANSWER"), .run = answer, .hasDot = true}};
    }
    return row;
}

Page questionnairesPage() {
    return {.title = text("TITLE"),
        .tabs = {{.show = [](Sheet& sheet) { sheet.rows(questMod().getAllQuestList(), questionnaireRow); }}},
        .fetch = [](Done done) { questMod().enterQuestDialog(done); }};
}

constexpr const char* scene = "scene.quest.questScene";
const PageName name(scene, questionnairesPage);
// The red dot depends on the first questionnaire of the list alone.
const EntranceOf entrance({.label = {"QUEST", "ENTRANCE"},
    .glyph = "glyph_check",
    .scene = scene,
    .isShown = [] { return questMod().checkBtnVisible(); },
    .hasRedDot = [] { return questMod().getAllQuestList()[1]["Failure"] == QuestMod::open; }});
}

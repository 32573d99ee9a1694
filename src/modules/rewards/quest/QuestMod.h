// Questionnaires: some open until a date, some for good, each with an award for its answers.
#pragma once
#include "modules/Module.h"

class QuestMod : public Module {
public:
    // Records {QuestionnaireId, IsComplete, IsReceive, IsLimitTime, EndTime, CreateTime}
    void enterQuestDialog(Reply done, int isIssue = 1);
    void updateQuestionnaire(const Value& block);
    bool checkBtnVisible() const { return !login.isAllReceived; }
    Value getQuestStatus(const Value& questionnaireId) const;    // its `IsComplete`
    void signQuestionFinish(const Value& questionnaireId);

    // Both lists as one, in the order of `Failure`, which each record gets. Lists that are given stand in for the held.
    enum Failure { open, answered, missed = 3 };
    Value getAllQuestList(const Value& limited = {}, const Value& unlimited = {}) const;

    // The one that is being answered
    void getQuestDetails(const Value& questionnaireId, Reply done);
    void setNowQuestDetails(const Value& questionnaireId, const Value& data);    // another one begins without answers
    Value getNowQuestDetails() const { return login.details; }                   // {QuestId, Data}
    static Value getSingleQuestDetails(const Value& questionId, const Value& questions);

    // {QuestionId, QuestionType, Option, AnswerText}. To answer question 1 is to begin again.
    void setQuestAnswer(const Value& answer);
    Value getQuestAnswer() const { return login.answers; }
    void checkQuestText(const Value& text, Reply accepted) { send(17904, {{"text", text}}, accepted); }
    void putQuestionnaire(const Value& questionnaireId, const Value& answers, const Value& timeSpent, Reply done);

private:
    struct Login {
        Value limited = Value::table(), unlimited = Value::table(), details = Value::table(), answers = Value::table();
        bool isAllReceived = false;
    };

    void init() override;
    Value find(const Value& questionnaireId) const;

    Login login;
};

inline QuestMod& questMod() { return module<QuestMod>(); }

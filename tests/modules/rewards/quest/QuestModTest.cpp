/*
 * Checks how questionnaires are ordered and how answers are collected and sent. The login brings
 * one with a time limit and three without; the clock and later replies change their order. Answers
 * gather in the module until they are put together as one text for the server, so opening and
 * answering must happen in that sequence.
 */
#include "modules/rewards/quest/QuestMod.h"
#include "ClientTest.h"
#include "modules/player/item/ItemMod.h"

namespace {
class QuestModTest : public ClientTest {
protected:
    QuestModTest() {
        login(Value::parse(R"({"Questionnaire":{"IsAllReceive":true,"LimitQuestionnaire":[
            {"QuestionnaireId":1,"IsComplete":0,"IsLimitTime":1,"EndTime":"2026-05-01 12:00:00"}],"NotLimitQuestionnaire":[
            {"QuestionnaireId":2,"IsComplete":1},{"QuestionnaireId":3,"IsComplete":0,"CreateTime":"2026-01-01 00:00:00"},
            {"QuestionnaireId":4,"IsComplete":0,"CreateTime":"2026-02-01 00:00:00"}]}})"));
    }
    static std::string order() {
        std::string ids;
        for (const Value& record : questMod().getAllQuestList().items()) ids += record["QuestionnaireId"].text();
        return ids;
    }
    void open(int id) {
        questMod().getQuestDetails(id, {});
        agree(17902);
    }
};
}

TEST_F(QuestModTest, OpenOnesComeFirstAndMissedOnesLast) {
    // The newer 4 precedes 3, and the finished 2 comes last. One second past its end time, 1 drops
    // behind 2.
    EXPECT_EQ(order(), "4312");
    setNow("2026-05-01 12:00:01");
    EXPECT_EQ(order(), "4321");
    questMod().signQuestionFinish(4);
    // No questionnaire has id 9, so this changes nothing.
    questMod().signQuestionFinish(9);
    EXPECT_EQ(order(), "3421");

    EXPECT_FALSE(questMod().checkBtnVisible());
    questMod().enterQuestDialog({});
    // The empty list removes 1, while the list without limits is absent from the reply and stays.
    agree(17901, R"({"LimitQuestionnaire":[],"IsAllReceive":0})");
    EXPECT_EQ(order(), "342");
    EXPECT_TRUE(questMod().checkBtnVisible());
}

TEST_F(QuestModTest, AQuestionKeepsItsLastAnswerUntilTheFirstIsAnsweredOrAnotherQuestionnaireOpens) {
    open(3);
    questMod().setQuestAnswer({{"QuestionId", 2}, {"Option", Value::list({1, 3})}, {"AnswerText", "old"}});
    // The second answer replaces the first, so AnswerText is gone, but it brings no Option and the
    // old one is carried over. Opening the same questionnaire again keeps it.
    questMod().setQuestAnswer({{"QuestionId", 2}, {"QuestionType", 5}});
    open(3);
    questMod().putQuestionnaire(3, questMod().getQuestAnswer(), 20, {});
    EXPECT_TRUE(same(Value::parse(agree(17903, R"({"Items":[[3,1,2]]})")["Answer"].text()),
        R"([{"QuestionId":2,"QuestionType":5,"Option":"[1,3]"}])"));
    EXPECT_EQ(itemMod().getItemNum(3, 1), 2);

    // An answer to question 1 begins a new set, which drops question 2.
    questMod().setQuestAnswer({{"QuestionId", 1}});
    EXPECT_TRUE(same(questMod().getQuestAnswer(), R"([{"QuestionId":1}])"));
    open(4);
    EXPECT_EQ(questMod().getQuestAnswer().size(), 0);
}

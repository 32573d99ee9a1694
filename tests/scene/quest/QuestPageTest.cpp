/*
 * Plays through a survey as a player would, by pressing, typing and reading the screen, and then
 * compares the one request that carries all answers. The order of answering must not matter, and a
 * survey that has been sent must not be offered again.
 */
#include "WalkTest.h"
#include "modules/rewards/quest/QuestMod.h"

using QuestPageTest = WalkTest;

TEST_F(QuestPageTest, AnswersInAnyOrderAreSentTogether) {
    // An end ten minutes ahead makes the countdown start at 00:09.
    court().block("Questionnaire")["NotLimitQuestionnaire"][1].merge(
        {{"IsLimitTime", 1}, {"EndTime", Court::timeOf("now+600")}});
    expectCleanVisits("Surveys");
    visit("Surveys");
    EXPECT_TRUE(sees("00:09:"));
    look("surveys");
    press("Answer");
    press("Banquets");
    press("Campaigns");
    press("Submit");
    // The written answer is still lacking, so this Submit must send nothing.
    EXPECT_FALSE(sent(17903));
    press("Write");
    type("More tea");
    press("OK");
    press("Not yet");
    press("Very much");
    look("survey");
    press("Submit");
    EXPECT_TRUE(same(Value::parse(sent(17903)["Answer"].text()), R"([{"QuestionId":1,"QuestionType":1,"Option":"[1]"},
        {"QuestionId":2,"QuestionType":2,"Option":"[2,1]"},{"QuestionId":3,"QuestionType":3,"AnswerText":"More tea"}])"));
    press("OK");
    EXPECT_TRUE(sees("Surveys"));
    EXPECT_FALSE(sees("Answer"));
    backToPalace();
    EXPECT_FALSE(questMod().checkBtnVisible());
    expectOwnsWhatTheServerSays();
}

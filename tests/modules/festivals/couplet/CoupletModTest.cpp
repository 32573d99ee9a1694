/*
 * Feeds the couplet module with round and answer replies and checks which parts of its state a
 * reply replaces and which it leaves alone. The state builds up from one reply to the next, so the
 * order of the cases matters.
 */
#include "modules/festivals/couplet/CoupletMod.h"

#include "ClientTest.h"

using CoupletModTest = ClientTest;

TEST_F(CoupletModTest, BetweenTwoRoundsTheNextOneAnswers) {
    login();
    EXPECT_EQ(coupletMod().getRoundId(), 1);
    // A reply without CurRoundInfo keeps the round it had, while an empty CurRoundInfo drops it.
    // The next round, 9, survives both and is what resetAnswer sends.
    const std::pair<const char*, int> cases[] = {
        {R"({"CurRoundInfo": {"RoundId": 8}, "NextRoundInfo": {"RoundId": 9}})", 4}, {"{}", 4},
        {R"({"CurRoundInfo": {}})", 1}};
    for (const auto& [reply, number] : cases) {
        coupletMod().enterActivity();
        agree(16301, reply);
        EXPECT_EQ(coupletMod().getRoundId(), number) << reply;
    }
    coupletMod().resetAnswer({});
    EXPECT_EQ(agree(16303)["RoundId"], 9);
    role = 8;
    login();
    EXPECT_EQ(coupletMod().getNextRoundInfo().size(), 0);
}

TEST_F(CoupletModTest, TheNextCoupletBeginsWithoutTheLastOnesCharacters) {
    login();
    coupletMod().enterActivity();
    agree(16301, R"({"RoleRecord": {"QuestionIndex": 1, "AnswerData": ["a"]}})");
    const struct {
        const char *reply, *told;
        // A wrong answer keeps the one placed character; a right one clears it for the next
        // couplet. The general callback runs before the one for right or wrong, hence "done" comes
        // first.
        int placed;
    } cases[] = {{R"({"IsCorrect": false, "QuestionIndex": 1})", "done wrong", 1},
        {R"({"IsCorrect": true, "QuestionIndex": 2})", "done right", 0}};
    for (const auto& [reply, expected, placed] : cases) {
        std::string told;
        coupletMod().affirmSubmit(
            [&](Value) { told += "done"; }, [&](Value) { told += " right"; }, [&](Value) { told += " wrong"; });
        agree(16304, reply);
        EXPECT_EQ(told, expected);
        EXPECT_EQ(coupletMod().getRoleRecord()["AnswerData"].size(), placed);
    }
}

/*
 * Lets the player worship on each board twice a day, over two days. The first time must pay 10
 * gold, the second must be refused and pay nothing, and the next day must pay again.
 */
#include "PracticeTest.h"
#include "enum/ITEMTYPE.h"
#include "moveDeviceClock.h"
#include "practice/PracticeRule.h"
#include "practice/day.h"
#include "tools/time.h"

using WorshipTest = PracticeTest;

TEST_F(WorshipTest, EachLeaderIsPaidForOnceADay) {
    const struct {
        int action;
        const char* board;
    } cases[] = {{11602, R"({"Type": 1})"}, {11602, R"({"Type": 2})"}, {11602, R"({"IsCross": 1})"}, {11605, "{}"},
        {11607, R"({"RankType": "cross_trade_node"})"}};
    const auto gold = [] { return court().count(ITEMTYPE::GAME_GOLD, 0); };
    for (int day = 0; day < 2; day++) {
        practiceDay::beginIfDue(court());
        // Each board is counted by itself: action 11602 is paid three times a day, as its fields
        // name three different boards.
        for (const auto& [action, board] : cases) {
            const Value asked = Value::parse(board);
            const PracticeRule::Answer worship = PracticeRule::find(action);
            const std::int64_t before = gold();
            EXPECT_EQ(worship(court(), asked)["Golds"], before + 10) << board;
            EXPECT_EQ(worship(court(), asked)["Info"], "You have done so today.") << board;
            EXPECT_EQ(gold(), before + 10) << board;
        }
        moveDeviceClock(oneDay);
    }
}

/*
 * Feeds ChatCrossMod with the cross-server events of a player's data and checks which event it
 * takes as the current one and which conversations the channel then covers. Of the running events
 * the one that started last leads, and those with the same servers join it. The clock is moved and
 * blocks are replaced to see events end.
 */
#include "modules/social/chat/ChatCrossMod.h"
#include "ChatFixture.h"

namespace {
class ChatCrossModTest : public ChatFixture {
protected:
    // From one day of May to another.
    static Value event(const char* id, int start, int end, const char* servers = "[1,2]") {
        // day(1) is noon of 1 May, the present of these tests, so an event that ends on day 1 ends
        // this very second.
        const auto day = [](int number) { return secToDate(dateToSec("2026-04-30 12:00:00") + number * oneDay); };
        return {{"ActivityId", id}, {"StartTime", day(start)}, {"AwardEndTime", day(end)},
            {"ActivityTime", Value::list({day(start), day(end)})}, {"ServerList", Value::parse(servers)}};
    }
    std::string after(const Value& blocks, int action = 10053) {
        cross.updateCrossActivityData(blocks, action);
        return cross.getCrossActivityTbData()["ActivityId"].text() + cross.getCrossChatIds().json();
    }
    ChatCrossMod& cross = chatCrossMod();
};
}

TEST_F(ChatCrossModTest, TheLatestEventOpensTheChannelForThoseOnItsServers) {
    // tower lists the servers of dice in another order and one of them as text, and still shares
    // its channel; apart, with server 3, does not.
    const Value blocks = {{"CrossTowerActivity", event("tower", -2, 5, R"(["2",1])")},
        {"CrossIslandActivity", event("apart", -1, 5, "[1,3]")}, {"CrossSoccerActivity", event("over", 0, 1)},
        {"CrossChessActivity", event("coming", 2, 5)}, {"CrossMonopoly", {{"ActivityData", event("dice", 0, 5)}}},
        {"CrossFishActivity", Value::table()}, {"ShowCrossActivity", {{"Count", 3}}}};
    // Values share their content, so only a copy can show whether the update changed the blocks.
    const Value asSent = blocks.copy();
    EXPECT_EQ(after(blocks), R"(dice["dice","tower"])");
    EXPECT_EQ(cross.getCrossActivityTbData()["crossType"], "crossMonopoly");
    EXPECT_TRUE(blocks.sameContent(asSent));
    EXPECT_TRUE(cross.judgeHaveCrossActivity(blocks["CrossSoccerActivity"])) << "in its last second";
    EXPECT_EQ(after({{"CrossIslandActivity", blocks["CrossIslandActivity"]}}), R"(dice["apart"])") << "alone it stays";
}

TEST_F(ChatCrossModTest, AnEventThatHasEndedGivesWayToOneThatRuns) {
    const Value blocks = {
        {"CrossTowerActivity", event("long", -2, 9)}, {"CrossQueenActivity", event("short", 0, 2, "[3]")}};
    EXPECT_EQ(after(blocks), R"(short["short"])");
    setNow("2026-05-03 00:00:00");
    EXPECT_EQ(after(blocks), R"(long["long"])");
    setNow("2026-05-20 00:00:00");
    // The last event remains as data, but no conversation is open any more.
    EXPECT_EQ(after(blocks), "long[]");
    EXPECT_FALSE(cross.judgeHaveCrossActivity());
}

TEST_F(ChatCrossModTest, TheHubsSyncKeepsTheEventsThatItLeavesOut) {
    after({{"CrossCateActivity", event("food", 0, 5)}, {"CrossRehearseActivity", event("climb", -1, 5)}});
    // Under 15306 an empty table changes nothing; under the default 10053 it closes the
    // conversations.
    EXPECT_EQ(after(Value::table(), 15306), R"(food["food","climb"])");
    EXPECT_EQ(after(Value::table()), "food[]");
}

TEST_F(ChatCrossModTest, TheTeamsChatEndsWithItsEvent) {
    Heard heard{"chat_team_show_hide_tip"};
    cross.setCrossChessData({});
    cross.setCrossChessData({{"ActivityId", "climb"}});
    EXPECT_EQ(cross.getCrossChessActivityId(), "climb");
    EXPECT_TRUE(heard.take().empty());
    cross.setCrossChessData(Value::table());
    EXPECT_EQ(heard.take().size(), 1u);
}

/*
 * Checks when a ranking is asked of the server and when the kept one is shown again. The fixture
 * replaces the clock by a number that the tests move by hand, and collects the ranks that
 * "leaderBoard" events bring, so a test can tell a kept answer from a new request. Screens,
 * worship and the naming of strongholds are covered as well.
 */
#include "modules/player/leaderBoard/LeaderBoardMod.h"
#include "ClientTest.h"
#include "classes/leaderboard/LeaderboardView.h"
#include "engine/DeviceClock.h"
#include "modules/player/role/RoleMod.h"

namespace {
class LeaderBoardModTest : public ClientTest {
protected:
    LeaderBoardModTest() {
        // The clock reads the member at each call, so a change to now takes effect at once.
        process<DeviceClock>().seconds = [this] { return now; };
        eventManager().addEventListener("leaderBoard", listener);
    }

    std::int64_t now = 1000;
    std::vector<std::string> ranks;    // as "leaderBoard" brought them
    Listener listener{[this](const Value& event) { ranks.push_back(event["data"]["Rank"].text()); }};
};

class Board : public LeaderboardView {
public:
    // Sends the request 11601 for its type unless a fresh answer is kept; drawn then tells whether
    // an answer reached the screen.
    Board() { init(11601, {{"Type", "comprehensive"}}); }
    int drawn = 0;

private:
    void createContents(const Value&) override { drawn++; }
};
}

TEST_F(LeaderBoardModTest, ARankingIsKeptForAMinute) {
    using namespace LEARDERBOARD_TYPE;
    login();
    leaderBoardMod().getLeaderData(DUNGEON);
    EXPECT_TRUE(same(answer(11310, {{"Stat", 0}, {"Rank", 0}}), R"({"ActionId":11310,"Type":3})"));
    // After exactly 60 seconds the ranking is still shown from memory; the second after that asks
    // again. Rank 0 reads "10000+" here.
    now += 60;
    leaderBoardMod().getLeaderData(DUNGEON);
    EXPECT_EQ(ranks, (std::vector<std::string>{"10000+", "10000+"}));
    now++;
    leaderBoardMod().getLeaderData(DUNGEON);
    answer(11310, {{"Stat", 1}, {"Info", "busy"}});
    EXPECT_EQ(toasts(), std::vector<std::string>{"busy"});
    // Back within the minute the old ranking has to answer once more. It is the third event
    // because the refusal brought none.
    now--;
    leaderBoardMod().getLeaderData(DUNGEON);
    EXPECT_EQ(ranks.size(), 3u) << "a refusal leaves the old ranking";
    // Rankings of an activity are not kept: both rounds need an answer. Their rank 0 has a text of
    // its own.
    for (int i = 0; i < 2; i++) {
        leaderBoardMod().getLeaderData(ACTIVITY, 3);
        EXPECT_TRUE(same(answer(11804, {{"Stat", 0}, {"Rank", 0}}), R"({"ActionId":11804,"ActivityId":3})"));
        EXPECT_EQ(ranks.back(), "Not ranked");
    }
    // The clock has not moved, yet a new login forgets the ranking, so it is asked for again.
    login();
    leaderBoardMod().getLeaderData(DUNGEON);
    answer(11310, {{"Stat", 0}, {"Rank", 5}});
}

TEST_F(LeaderBoardModTest, WhatAScreenKeepsIsShownIfItIsARankingOfThatKindWithItsTime) {
    using namespace LEARDERBOARD_TYPE;
    LeaderBoardMod& boards = leaderBoardMod();
    const auto keepRanking = [&] { boards.setLeaderList(DUNGEON, {{"Rank", 4}}); };
    const auto keepTime = [&] { boards.setUpdateTime(DUNGEON, now); };
    const struct {
        const char* what;
        std::function<void()> keep;
        bool isAsked;
    } cases[] = {{"only a ranking", keepRanking, true}, {"only a time", keepTime, true},
        {"both", [&] { keepRanking(), keepTime(); }, false},
        {"an activity with the number of that kind",
            [&] {
                // The activity's number equals that of the dungeon kind, so its ranking lies in
                // the same slot with a fresh time. It must still not pass for the dungeon's.
                boards.getLeaderData(ACTIVITY, int(DUNGEON));
                agree(11804, R"({"Rank": 9})");
                EXPECT_EQ(boards.getLeaderList()[DUNGEON]["Rank"], 9);
            },
            true}};
    for (const auto& [what, keep, isAskedFor] : cases) {
        login();
        keep();
        boards.getLeaderData(DUNGEON);
        EXPECT_EQ(isAsked(11310), isAskedFor) << what;
        if (isAskedFor) agree(11310, R"({"Rank": 4})");
        EXPECT_EQ(ranks.back(), "4") << what;
    }
}

TEST_F(LeaderBoardModTest, AScreenOpenedAgainWithinAMinuteAsksNothing) {
    login();
    // Both open before any answer has come, so each sends a request. The one closed meanwhile must
    // not draw when its answer arrives.
    auto first = openView<Board>(), closed = openView<Board>();
    closed->close();
    answer(11601, {{"Stat", 0}, {"Worshipable", {{"dungeon", 1}, {"other", 1}}}});
    answer(11601, {{"Stat", 0}});
    EXPECT_EQ(first->drawn, 1);
    EXPECT_EQ(closed->drawn, 0);
    // This one draws with no further answer, from what the first screen received.
    EXPECT_EQ(openView<Board>()->drawn, 1);
    EXPECT_EQ(leaderBoardMod().getLeaderRed(LeaderBoardMod::dungeon), 1);
    now += 61;
    auto late = openView<Board>();
    answer(11601, {{"Stat", 1}, {"Info", "busy"}});
    EXPECT_EQ(late->drawn, 0);
}

TEST_F(LeaderBoardModTest, WorshipBringsGold) {
    login({{"TbResources", {{"Golds", 1200}}}});
    Value reply;
    leaderBoardMod().worshipTradeLeader([&](const Value& answered) { reply = answered; });
    EXPECT_TRUE(
        same(answer(11607, {{"Stat", 0}, {"Golds", 1500}}), R"({"ActionId":11607,"RankType":"cross_trade_node"})"));
    // The reply gives the new total, and the gain is worked out from the old one: 1500 - 1200 =
    // 300.
    EXPECT_EQ(reply["addGolds"], 300);
    EXPECT_EQ(roleMod().getResource("Golds"), 1500);
}

TEST_F(LeaderBoardModTest, AStrongholdIsNamedByItsCity) {
    // Strongholds are numbered through all cities, but the number in brackets starts anew in each.
    // Three belong to city 1, so number 4 is the first of city 2. Number 6 is past the end and has
    // no name.
    setTable("TcTradeStronghold", R"([{"CityId":1},{"CityId":1},{"CityId":1},{"CityId":2},{"CityId":2}])");
    setTable("TcTradeCity", R"([{"CityName":"Hue"},{"CityName":"Canton"}])");
    for (const auto& [number, name] : {std::pair{3, "1.Hue(3)"}, {4, "2.Canton(1)"}, {5, "2.Canton(2)"}, {6, ""}})
        EXPECT_EQ(leaderBoardMod().getCityInfo(number), name);
}

/*
 * Checks the live part of the football game: drawing goals for a replay, finding the running match
 * and its period, and listing packets. The replay of a match is worked out on the player's device
 * and stored locally with its date; the period, the result and the time of a goal packet are then
 * read from it. A test either lets the check run by answering action 16830 or stores a finished
 * replay itself. The clock decides the rest, so it is set before the calls.
 */
#include "modules/games/football/FootballLiveMod.h"

#include "modules/games/football/FootballMatchMod.h"
#include "modules/games/football/FootballPacketMod.h"
#include "modules/games/football/FootballShopMod.h"
#include "modules/games/football/FootballTest.h"
#include "modules/games/football/stages.h"
#include "modules/player/role/RoleMod.h"
#include "tools/time.h"

using namespace football;

namespace {
// The first match gives two goals and one. The second has a score of 1e18, which no list of
// chances could supply.
constexpr const char* twoMatches = R"({"SupportTeamId":3,"TeamTotalAttr":{"2":70},"TodayMatchList":[
    {"RedTeamId":1,"RedTeamScore":2,"BlueTeamId":2,"BlueTeamScore":1,"BlueTeamFirstInfo":[0,0,0,0,44]},
    {"RedTeamId":3,"RedTeamScore":0,"BlueTeamId":4,"BlueTeamScore":1e18}]})";

class FootballLiveModTest : public FootballTest {
protected:
    // On this evening the matches kick off at 22:10 and 22:20, so both are still to come.
    FootballLiveModTest() { setNow("2026-05-01 22:00:00"); }

    // Stores a replay for match 1 as if the check had already run. The date matters, since a
    // replay of another day is not used.
    static void replayed(const char* json, const char* date = "2026-05-01 22:00:00") {
        const Value replay = Value::parse(json);
        replay.set("date", date);
        LocalMarks("footballMatch", 5).set(1, replay);
    }

    // The callback fills a local variable, so both replies have to arrive before the function
    // returns: first the packets, then their receivers.
    Value packets(const char* lists, const char* receivers = "{}") {
        Value list;
        footballPacketMod().getLiveRedList({}, [&](const Value& given) { list = given; });
        agree(16834, lists);
        agree(16832, receivers);
        return list;
    }
};
}

TEST_F(FootballLiveModTest, BothSidesDrawTheirGoalsFromOneGenerator) {
    // A goal is recorded as the number of the chance and its frame: 2 and 1 goals may give chances
    // 1 and 4 for red and chance 1 for blue. If one side needs more goals than it has chances, 3
    // out of 2, both sides stay empty.
    const Value chances = Value::parse("[[600,1500,2400,3900],[900,3000]]");
    EXPECT_TRUE(same(FootballLiveMod::calculateGoalRecord({}, chances, 2, 1), "[[[1,600],[4,3900]],[[1,900]]]"));
    EXPECT_TRUE(same(FootballLiveMod::calculateGoalRecord(0, chances, 0, 1), "[[],[[2,3000]]]"));
    EXPECT_TRUE(same(FootballLiveMod::calculateGoalRecord(1, chances, 1, 3), "[[],[]]"));
}

TEST_F(FootballLiveModTest, EachMatchIsReplayedOnceADayAndAlikeForEveryPlayer) {
    std::vector<Value> goals;
    for (const int player : {7, 8}) {
        loginAs(player);
        Heard heard{"football_test_running_end"};
        footballLiveMod().checkRunMatchTest();
        // The second call comes while the first check is under way. It must not start another, so
        // two events are heard and not four.
        footballLiveMod().checkRunMatchTest();
        for (int match = 1; match <= 2; match++) agree(16830, twoMatches);
        footballLiveMod().checkRunMatchTest();
        EXPECT_FALSE(isAsked(16830));
        EXPECT_EQ(heard.take().size(), 2u);
        goals.push_back(footballLiveMod().getLocalMatchData()[1]["goalRecord"]);
    }
    EXPECT_EQ(goals[0][1][1].size(), 2);
    EXPECT_EQ(goals[0][1][2].size(), 1);
    // The draw must not depend on the player, or two viewers would see different goals in the same
    // match.
    EXPECT_TRUE(goals[0].sameContent(goals[1]));

    // The replays stored on 1 May no longer count, so the final is checked again and the second
    // place is empty.
    setNow("2026-05-03 21:00:00");
    footballLiveMod().checkRunMatchTest();
    agree(16830, twoMatches);
    EXPECT_FALSE(isAsked(16830)) << "the final is one match";
    EXPECT_EQ(footballLiveMod().getLocalMatchData()[2].size(), 0);
}

TEST_F(FootballLiveModTest, HoweverTheCheckEndsNobodyIsLeftWaiting) {
    // Enters the room, lets the check end in the given way, and then sends the end event once
    // more. If the waiting listener were still there, that event would send the request for the
    // room.
    const auto enterAnd = [this](const std::function<void()>& then) {
        footballLiveMod().enterLiveRoom();
        then();
        EXPECT_FALSE(isAsked(16830));
        EXPECT_FALSE(footballLiveMod().footballRunningTest());
        eventManager().dispatchEvent("football_test_running_end");
        EXPECT_FALSE(isAsked(16830)) << "the wait is over";
    };
    enterAnd([this] { answer(16830); });
    enterAnd([this] { answer(16830, {{"Stat", 1}, {"Info", "No"}}); });
    enterAnd([this] {
        for (int request = 0; request < 3; request++) agree(16830);    // two matches that are not listed, and the room
    });
    // So late on the day of the final there is nothing left to check, and entering must not wait
    // for an event that will not come.
    setNow("2026-05-03 23:30:00");
    enterAnd([] {});

    // This row has scores but no team ids.
    activity()["MatchList"].push({{"RedTeamScore", 0}, {"BlueTeamScore", 0}});
    enterAnd([] {});
    EXPECT_EQ(toasts().back(), "The teams are not ready yet. Come back in a moment.");
}

TEST_F(FootballLiveModTest, ThePeriodGoesByTodaysReplay) {
    struct Case {
        const char* now;
        int period, frames, current;
        bool isOver;
    };
    // The frames are running totals at 60 a second, so the periods end 90, 180 and 240 seconds
    // after kick-off.
    replayed(R"({"frameRecord":[5400,10800,14400]})");
    // 22:13:10 is 190 seconds or 11400 frames in, which is 600 past the second mark and so in
    // period 3. On 2 May the replay is a day old: the frames still run from kick-off, but the
    // period stays 1 and no result is shown.
    for (const Case& at : {Case{"2026-05-01 22:09:59", 1, 0, 1, false}, Case{"2026-05-01 22:11:30", 2, 0, 1, false},
             Case{"2026-05-01 22:13:10", 3, 600, 1, false}, Case{"2026-05-01 22:14:00", 4, 14400, 1, true},
             Case{"2026-05-01 22:20:00", 1, 0, 2, true}, Case{"2026-05-02 22:14:00", 1, 14400, 1, false},
             Case{"2026-05-03 21:20:00", 1, 0, 1, true}}) {
        SCOPED_TRACE(at.now);
        setNow(at.now);
        EXPECT_EQ(footballLiveMod().getSmallMatchStageAndPassTime().number, at.period);
        EXPECT_EQ(footballLiveMod().getSmallMatchStageAndPassTime().framesInto, at.frames);
        EXPECT_EQ(getCurrentMatchIndex(), at.current);
        EXPECT_EQ(footballLiveMod().checkShowMatchResult(1), at.isOver);
    }
}

TEST_F(FootballLiveModTest, MatchesGetTheirSidesAndThePitchItsPlayers) {
    setTable("TcCrossSoccerTeam", R"([{"MemberList":[2]},{"MemberList":[2,1]}])");
    setTable("TcCrossSoccerPlay", R"([{"Position":4,"DribbleRate":50,"PassRate":20,"SpeedRate":70},{"Position":1}])");
    take(twoMatches);
    // These bonuses are added to the player's own rates: (50 + 25) / 100 and (70 + 5) / 100 both
    // give 0.75, while the pass rate stays at 20 / 100.
    take(R"({"MemberList":{"1":{"DribbleOrSteal":25,"Speed":5}}})");
    const Value matches = footballMatchMod().getTodayMatchList();
    EXPECT_EQ(matches[1]["Blue"]["TeamTotalAttr"], 70);
    // The supported team 3 plays as Red in the second match only.
    EXPECT_TRUE(matches[2]["Red"]["TeamSupport"] && !matches[1]["Red"]["TeamSupport"]);
    EXPECT_TRUE(same(footballMatchMod().getContributionsRidColors(), R"({"44":55})"));

    const Value slots = footballMatchMod().setAndGetPlayerCfg(matches[1], FootballMatchMod::bothTeams);
    // Neither team of this match has a row in the team table. The call must leave the slots handed
    // out before as they were.
    footballMatchMod().setAndGetPlayerCfg(matches[2], FootballMatchMod::bothTeams);
    EXPECT_TRUE(same(slots[10],
        R"({"side":2,"x":80,"y":48,"teamId":2,"concubineId":1,"position":4,"power":0.75,"accurancy":0.2,"moveSpeed":0.75})"));
}

TEST_F(FootballLiveModTest, AGoalsPacketAppearsWhenTheGoalFalls) {
    constexpr const char* lists = R"({"GoalRedList":[
        {"RedBoxGuid":"r2","TeamId":1,"DayOrderId":2,"CreatedAt":"2026-05-01 21:00:00"},
        {"RedBoxGuid":"r1","TeamId":1,"DayOrderId":1,"CreatedAt":"2026-05-01 21:00:00"},
        {"RedBoxGuid":"b1","TeamId":2,"DayOrderId":1,"CreatedAt":"2026-05-01 21:00:00"},
        {"RedBoxGuid":"b2","TeamId":2,"DayOrderId":2,"CreatedAt":"2026-05-01 21:00:01"},
        {"RedBoxGuid":"x","TeamId":9,"DayOrderId":1,"CreatedAt":"2026-05-01 21:00:00"}]})";
    // The goals are deliberately out of order. DayOrderId counts a team's goals by time, so r1
    // belongs to frame 1800 and r2 to frame 3630.
    constexpr const char* replay =
        R"({"frameRecord":[5400,10800],"goalRecord":[[[[4,3630],[1,1800]],[]],[[],[[1,900]]]]})";
    const auto listed = [&] {
        std::string all;
        for (const Value& packet : packets(lists).items())
            all += packet["RedBoxGuid"].text() + packet["CreatedAt"].text().substr(10) + " ";
        return all;
    };
    take(twoMatches);
    replayed(replay);
    setNow("2026-05-01 22:11:45");
    // Frame 1800 is 30 seconds after 22:10:00, and 3630 is 60.5, cut to 60. The goal of b1 falls
    // in the second period: 5400 + 900 frames are 105 seconds, 22:11:45, and it is shown only
    // after that second. b2 and x match no goal and keep their own times.
    EXPECT_EQ(listed(), "r2 22:11:00 r1 22:10:30 b2 21:00:01 x 21:00:00 ");
    setNow("2026-05-01 22:11:46");
    EXPECT_TRUE(listed().starts_with("b1 22:11:45 "));
    replayed(replay, "2026-04-30 22:00:00");
    EXPECT_TRUE(listed().starts_with("b2 21:00:01 "));
}

TEST_F(FootballLiveModTest, TheNewestTwentyPacketsAreListedWithTheirReceivers) {
    const Value cheers = Value::table();
    for (int i = 1; i <= 25; i++)
        cheers.push({{"RedBoxGuid", i}, {"CreatedAt", secToDate(dataMod().getNowTime() - 100 + i)}});
    const Value list = packets(Value{{"CheerRedList", cheers}}.json().c_str(), R"({"ReceiveInfo":{"1":[{"RoleGuid":7}],
        "24":[{"RoleGuid":8}],"25":[{"NickName":"A"},{"NickName":"B"},{"RoleGuid":"7"}]}})");
    EXPECT_EQ(list.size(), 20);
    // The newest is 25, so place 20 holds 25 - 19 = 6.
    EXPECT_EQ(list[20]["RedBoxGuid"], 6);
    // A RoleGuid sent as text still counts as the player's own. In the names below, a receiver
    // without a NickName is passed over.
    EXPECT_TRUE(list[1]["SelfReceived"] && !list[2]["SelfReceived"]);
    EXPECT_EQ(FootballPacketMod::getRedReceiversName(list[1]["ReceiveInfo"]), "A B ");
}

TEST_F(FootballLiveModTest, ACheerIsPaidCountedAndMayOpenAShelf) {
    stockShop();
    Value reply;
    footballPacketMod().useCheerItem(2, [&](const Value& given) { reply = given; });
    // The score of 100 reaches a shelf of the stocked shop, which the reply passes on as
    // UnlockShopFlag2. Gold and items are what is left and are set as such.
    agree(16833, R"({"CheerUseCount":{"2":1},"SoccerRoleInfo":{"SoccerScore":100},
        "ItemLeft":[{"GameGold":90},{"ItemType":37,"ItemId":3,"Count":4}]})");
    EXPECT_TRUE(same(picked(reply, {"UnlockShopFlag2", "GameGold", "Rocket"}),
        R"({"UnlockShopFlag2":true,"GameGold":90,"Rocket":4})"));
    EXPECT_EQ(roleMod().getResource("Golds"), 90);
    EXPECT_TRUE(footballShopMod().hasShopRed());
    footballLiveMod().getLiveData();
    // A live reply that says nothing of cheers must not reset the count.
    agree(16830);
    EXPECT_EQ(footballPacketMod().getCheerItem(2), 1);
}

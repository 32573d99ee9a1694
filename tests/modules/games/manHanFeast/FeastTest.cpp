/*
 * Exercises the feast game in its two editions, own and cross, which share one code but differ in
 * action numbers, ids and events. Replies reach a game by answering a request or straight through
 * take(), and its shots, draw and awards parts read the state they leave. The fixture runs own as
 * event f1 and cross as x1, with a role of level 15. Shots are checked against the server's ball
 * list, and awards against the event's calendar.
 */
#include "PayTest.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/games/crossManHanFeast/CrossManHanFeastMod.h"
#include "modules/games/manHanFeast/ManHanFeastMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/archive/ArchiveMod.h"

#include <deque>
#include <random>

using namespace feast;
using Names = std::vector<std::string>;

namespace {
// The event runs for two days, open daily from 10:00 to 22:00, and its awards can be claimed for
// one day more. Each call parses a new table, so the two editions do not share one.
Value calendar(const char* id) {
    const Value activity = Value::parse(R"({"StartTime": "2026-05-01 00:00:00", "EndTime": "2026-05-03 00:00:00",
        "AwardEndTime": "2026-05-04 00:00:00", "OpenTime": ["10:00:00", "22:00:00"], "ActiveRangeList": [[1, 3]]})");
    activity.set("ActivityId", id);
    return activity;
}

class FeastTest : public PayTest {
protected:
    FeastTest() {
        login({{"CrossBanquetActivity", {{"ActivityData", calendar("x1")}, {"ActiveRank", 4}}},
            {"TbRole", {{"RoleLv", 15}}}, {"TbResources", {{"Silvers", 0}}}});
        own().updateManHanFeastActivity(calendar("f1"));
    }
    static ManHanFeastMod& own() { return manHanFeastMod(); }
    static CrossManHanFeastMod& cross() { return crossManHanFeastMod(); }
    // Feeds data in as a reply would, without a request, into the own edition unless another is
    // given.
    static void take(const char* json, Feast& game = own()) { game.updateData(Value::parse(json)); }
};
}

TEST_F(FeastTest, AFieldIsCheckedByColourBehindTheBallsThatTheShotReleased) {
    take(R"({"RoleCfg": {"CurScore": 10, "IsFirstGetSpecialFood": 1}})");
    // The own edition has no level to name, so the request leaves it out.
    own().shots.getShotBallResult({}, 2);
    EXPECT_TRUE(same(agree(17504, R"({"NewBallList": [5], "ScoreUpgrade": {"AwardList": [[200, 0, 3]]},
        "RoleCfg": {"BallQuery": [10, 13, 20, 5, 9], "StartIndex": 3, "CurScore": 35, "IsFirstGetSpecialFood": 0}})"),
        R"({"ActionId": 17504, "BallIndex": 2})"));
    // The field runs backwards from StartIndex: indices 3 to 0 of the list give 5, 20, 13, 10, and
    // the 9 at index 4 is not on the field yet. The special foods are 20 and 13, at places 2 and
    // 3.
    EXPECT_TRUE(same(own().shots.getBallQuery(), "[5, 20, 13, 10]"));
    EXPECT_TRUE(same(own().shots.getSpecFoodIndexList(), "[2, 3]"));
    // The shot's score is the difference of the totals, 35 less 10.
    EXPECT_EQ(own().shots.getShotBallScore(), 25);
    EXPECT_TRUE(own().shots.getFirstGetSpecFood() && own().shots.notices().upgradeFlag);
    EXPECT_EQ(itemMod().getItemNum(200, 0), 3);

    Heard heard({"man_han_feast_force_flash"});
    // The ball 5 is new and skipped, so 10, 3, 20 is held against 20, 13, 10. Colours agree in
    // each place, as 10 goes with 20 and 3 with 13, and the new ball is returned.
    EXPECT_TRUE(same(own().shots.checkBallQueryAndGetAdd(Value::list({10, 3, 20})), "[5]"));
    // Two balls against three is a mismatch of length, code 1; with equal lengths, 4 against 13 is
    // one of colour, code 2. In both cases the client's field is logged under the action number
    // and one redraw event is raised.
    for (const auto& [field, code] : {std::pair("[10, 3]", "1"), {"[10, 4, 21]", "2"}}) {
        EXPECT_FALSE(own().shots.checkBallQueryAndGetAdd(Value::parse(field)));
        const Value logged = archiveMod().getCostumeData()["17504"];
        EXPECT_EQ(logged["Type"], std::string("Failed to verify data.Code:") + code);
        EXPECT_TRUE(same(Value::parse(logged["CostumeLog"].text())["Client"], field));
        EXPECT_EQ(heard.take().size(), 1u);
    }
}

TEST_F(FeastTest, TenThousandShotsPassTheCheckAndEachFailsItWithOneBallOff) {
    std::mt19937 chance(1);
    std::deque<int> field{1, 2, 3};
    const auto listOf = [](auto first, auto last) {
        const Value list = Value::table();
        for (; first != last; ++first) list.push(*first);
        return list;
    };
    for (int shot = 0; shot < 10'000; shot++) {
        // The new ball goes in before an existing one. Above 12 balls, 3 to 9 are taken out behind
        // the first two, which leaves at least 4, so the remainder by size never divides by zero.
        field.insert(field.begin() + chance() % field.size(), int(chance() % 25));
        if (field.size() > 12) field.erase(field.begin() + 2, field.begin() + 5 + chance() % 7);
        // The copy is made before the released balls are put in front, as the client checks the
        // field it knew when it shot.
        const Value played = listOf(field.begin(), field.end());
        const int released = int(chance() % 3);
        for (int ball = 0; ball < released; ball++) field.push_front(int(chance() % 25));

        // The server's list is the field reversed, so its last index is the head of the line.
        const BallQueue server{listOf(field.rbegin(), field.rend()), std::ssize(field) - 1};
        server.balls.push(7);    // one that is not on the field yet
        ASSERT_EQ(server.check(played, released), std::nullopt);
        // Keys count from 1. One more on a ball's number always changes its colour, and played is
        // altered although it is const, as that covers only the handle.
        played.add(chance() % played.size() + 1, 1);
        ASSERT_EQ(server.check(played, released), Mismatch::colour);
    }
    // A start index beyond the list is cut to its end.
    EXPECT_EQ((BallQueue{Value::list({1}), largestInteger}.field().size()), 1);
}

TEST_F(FeastTest, AShotThatFailsFreesTheScreenAndTheSecondLevelHasItsOwnNotices) {
    Heard heard({"cross_man_han_zuma_can_tap_mask", "cross_man_han_feast_fire_ball"});
    // Level 2 is named in the request, and the cross edition adds its activity id.
    cross().shots.getShotBallResult(2, 1);
    EXPECT_TRUE(same(answer(19404), R"({"ActionId": 19404, "ActivityId": "x1", "BallIndex": 1, "LevelType": 2})"));
    cross().shots.getCheatResult({3, 1, 2});
    answer(19405, {{"Stat", 1}, {"Info", "No."}});
    // Across the two failures each event is heard once, in this order.
    EXPECT_EQ(heard.take(), (Names{"cross_man_han_zuma_can_tap_mask", "cross_man_han_feast_fire_ball"}));

    cross().shots.getCheatResult({3, 1, 2});
    agree(19405, R"({"ScoreUpgrade": {}, "RemainItem": [4, 3, 6], "RoleCfg": {"ActiveValue": 70}})");
    // The reply names no level, so the notice goes to the one remembered from the request, and
    // even an empty ScoreUpgrade raises it.
    EXPECT_TRUE(cross().shots.notices(2).upgradeFlag && !cross().shots.notices(1).upgradeFlag);
    EXPECT_EQ(itemMod().getItemNum(4, 3), 6);
    EXPECT_EQ(seasonMod().getSecondStageStatus(2014, "nowProgressValue"), 70);
}

TEST_F(FeastTest, CombosRetreatByTheRowsOfTheLastReply) {
    take(R"({"ComboCfg": [{"ComboTimes": 4, "RetreatCount": 9}]})");
    take(
        R"({"ComboCfg": [{"ComboTimes": 2, "RetreatCount": 1}, {"ComboTimes": 3, "RetreatCount": 2}, {"ComboTimes": 5, "RetreatCount": 4}]})");
    // The second reply replaces the rows, so the old one for 4 is gone. A combo needs its own row,
    // hence 0 for 4 and not the 2 of row 3, but beyond the last row the last one holds: 7 retreats
    // by 4.
    for (const auto& [combo, retreat] : {std::pair(1, 0), {3, 2}, {4, 0}, {5, 4}, {7, 4}})
        EXPECT_EQ(own().shots.getMoveBack(combo), retreat) << combo;

    // The lines y = 2x and x + y = 3 meet at (1, 2); parallel ones have no crossing.
    const auto crossing = getTwoLineIntersection({{{0, 0}, {2, 4}}}, {{{0, 3}, {3, 0}}});
    EXPECT_TRUE(crossing && crossing->x == 1 && crossing->y == 2);
    EXPECT_FALSE(getTwoLineIntersection({{{0, 0}, {2, 2}}}, {{{0, 1}, {2, 3}}}));
}

TEST_F(FeastTest, AReplyKeepsFlagsThatItDeniesButEndsTheOvertaking) {
    take(R"({"LotteryRed": true, "ExceedHistory": {"RoleRank": 1}})");
    EXPECT_EQ(own().shots.getManHanFeastHistoryRank(), FeastShots::Overtaking::everybody);
    // The flag stays lit, but the overtaking belongs only to the reply that brings it.
    take(R"({"LotteryRed": false})");
    EXPECT_EQ(own().shots.getManHanFeastHistoryRank(), FeastShots::Overtaking::nobody);
    EXPECT_TRUE(own().getManhanRedT()["LotteryRed"]);
}

TEST_F(FeastTest, ADrawOpensItsCellAndOneOfTwoEqualCoreAwards) {
    FeastDraw& draw = own().draw;
    setTable("TcBanquetPond", R"([{"PondId": 1, "UnlockCondition": 0}, {"PondId": 2, "UnlockCondition": 10}])");
    // -1 means that nothing is loaded yet. Without a price the count is 0, and with a price of 3
    // the 7 items pay for 2 draws.
    EXPECT_EQ(draw.getManhanLuckyDrawTimes(), -1);
    take(R"({"LotteryCfg": {"LotteryItem": 7, "UsedLotteryTimes": 9, "PondType": 1},
        "PondCfg": [{"PondId": 1, "CoreAwardList": [[200, 0, 5], [200, 0, 5]]}]})");
    EXPECT_EQ(draw.getManhanLuckyDrawTimes(), 0);    // without a price
    setTable("ConfigEnvSet", R"({"BanquetLotteryConsume": 3})");
    EXPECT_EQ(draw.getManhanLuckyDrawTimes(), 2);

    // Cells count from 1 here and from 0 in the request. CurLotteryStat maps cell 0 to award 2, so
    // cell 1 shows the second row of CurPondAward, and cell 2 stays closed.
    draw.getLuckyDrawReward(1);
    EXPECT_TRUE(same(agree(17511, R"({"Award": [200, 0, 5], "LotteryCfg": {"UsedLotteryTimes": 10, "PondType": 1,
        "CoreAwardCount": 1, "CurPondAward": [[201, 0, 1], [200, 0, 5, 1]], "CurLotteryStat": {"0": 2, "5": 1}}})"),
        R"({"ActionId": 17511, "Index": 0})"));
    EXPECT_TRUE(same(draw.getGrideLottery(1), "[200, 0, 5, 1]"));
    EXPECT_FALSE(draw.getGrideLottery(2));
    // Two equal core awards need a key each, and CoreAwardCount 1 marks just the first of them as
    // drawn.
    EXPECT_TRUE(
        same(draw.getManHanFeastCoreAwardList(1), R"({"200_01": [[200, 0, 5, 1], 1], "200_02": [[200, 0, 5]]})"));
    EXPECT_EQ(draw.getRewardLeftNum().ordinary, 11);
    EXPECT_EQ(itemMod().getItemNum(200, 0), 5);
    // The tenth draw meets the UnlockCondition of pond 2, which becomes the selected one.
    EXPECT_EQ(draw.getManHanNowSelect(), 2);

    draw.getLuckyDrawReward(2);
    answer(17511);
    EXPECT_TRUE(draw.tcBanquetPondUpgradeFlag());    // still that of the draw which succeeded
}

TEST_F(FeastTest, APondThatHasEndedIsLoadedAgain) {
    Heard heard({"cross_update_manhan_lucky_draw_dialog"});
    // Stat -2 is neither passed to the callback nor shown with the server's text. The module sends
    // the loading request 19410 by itself, which is why the test can answer it.
    cross().draw.restLuckyDrawReward([](const Value&) { ADD_FAILURE(); });
    answer(19412, {{"Stat", -2}, {"Info", "unseen"}});
    agree(19410, R"({"LotteryCfg": {"PondType": 2}})");
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_EQ(toasts(), Names{"This table has been cleared, and a new one is laid."});
}

TEST_F(FeastTest, AHistoryPageThatFailsOrIsEmptyIsAskedForAgain) {
    const std::pair<int, std::function<void(int)>> histories[] = {
        {17514, [](int page) { own().draw.getLuckyDrawRecord(page); }},
        {17515, [](int page) { own().awards.getHeadAwardRecord(page); }}};
    for (const auto& [action, ask] : histories) {
        // Page 1 starts the list anew, and 0 asks for the page after the last one that brought
        // records.
        ask(1);
        agree(action, R"({"LotteryHistory": [{}], "InteractionHistory": [{}]})");
        // No answer, a refusal and an empty success must all leave the next page at 2. The last
        // entry is there to show what the empty success before it left behind.
        for (const Value& reply : {Value(), Value{{"Stat", 1}, {"Info", "No."}}, Value{{"Stat", 0}}, Value()}) {
            ask(0);
            EXPECT_EQ(answer(action, reply)["Page"], 2);
        }
    }
    EXPECT_TRUE(same(own().draw.judgeIfChangeInfo(), "[[80, 80]]"));
    // Record 2 falls on another day than record 1 and is the one row with a second number; record
    // 3 shares its day.
    EXPECT_TRUE(same(
        FeastAwards::manHanFeasjudgeIfNewInfo(Value::parse(R"([{"HistoryId": 1, "HistoryTime": "2026-05-01 08:00:00"},
        {"HistoryId": 2, "HistoryTime": "2026-04-30 08:00:00"}, {"HistoryId": 3, "HistoryTime": "2026-04-30 07:00:00"}])")),
        "[[70], [210, 2], [330]]"));
}

TEST_F(FeastTest, EachEditionsPurchaseOpensItsOwnSpecialTrack) {
    const auto isRed = [](Feast& game) {
        game.setManhanActiveRed();
        return bool(game.getManhanRedT()["ActiveRed"]);
    };
    // UnlockId 3 opens the own track and 9 the cross one. As own goes first, the dark dot of cross
    // after its free award also shows that purchase 3 did not open it.
    for (const auto& [game, delivery] :
        {std::pair<Feast*, const char*>(&own(), R"({"Stat": 5, "RechargeUnlock": {"UnlockId": 3}})"),
            {&cross(), R"({"Stat": 5, "RechargeUnlock": {"UnlockId": 9}})"}}) {
        take(
            R"({"ActiveValue": 100, "ActiveCfg": [{"StageId": 1, "ActivityScore": 100}, {"StageId": 2, "ActivityScore": 300}]})",
            *game);
        EXPECT_TRUE(isRed(*game));
        game->awards.getManHanFeastActiveAward(1);
        agree(
            game->edition.action(Action::passAward), R"({"ActiveFreeAwardStat": [1], "FreeAwardList": [[200, 0, 5]]})");
        // Stage 1 is claimed and stage 2 needs 300 of the 100 reached, so only the special track
        // can light the dot again.
        EXPECT_FALSE(isRed(*game));
        deliver(delivery);
        EXPECT_TRUE(isRed(*game));
    }
    EXPECT_EQ(itemMod().getItemNum(200, 0), 10);
}

TEST_F(FeastTest, ARankAwardIsOpenToItsLastSecondAndAnewInTheNextEvent) {
    own().awards.getManHanRankListData(2);
    EXPECT_TRUE(same(
        agree(17508, R"({"Rank": 3, "Score": 80})"), R"({"ActionId": 17508, "RankType": 2, "Start": 0, "End": 99})"));
    // Too early comes first, then one second too late, then the last valid second, because the
    // clock has to stay there for the claim below.
    for (const auto& [now, status] :
        {std::pair("2026-05-02 23:59:59", 0), {"2026-05-04 00:00:01", 0}, {"2026-05-04 00:00:00", 1}}) {
        setNow(now);
        EXPECT_EQ(own().awards.getRankAwardData(2)["AchieveStatus"], status) << now;
    }
    own().awards.getManHanFeastRankAward(2);
    agree(17509, R"({"Award": [[200, 0, 5]]})");
    EXPECT_EQ(own().awards.getRankAwardData(2)["AchieveStatus"], 2);

    // The new event forgets the claim, so at the same hour its award can be claimed again.
    own().updateManHanFeastActivity(calendar("f2"));
    take(R"({"RoleCfg": {"AllRank": 1}})");
    EXPECT_EQ(own().awards.getRankAwardData(2)["AchieveStatus"], 1);
}

TEST_F(FeastTest, TheHubHearsOfTheCrossFeastUntilAnEmptySync) {
    setNow("2026-05-01 23:00:00");
    EXPECT_EQ(cross().getCrossManHanBtnStage().stage, 3);
    // At 23:00 the day's play is over, and the next opening at 10:00 is 11 hours away.
    EXPECT_EQ(cross().getCrossManHanBtnStage().left, 11 * 3600);
    cross().setSeasonSecondRedStatus(true);
    EXPECT_TRUE(cross().getCrossSetRedStatus());
    // The row for activity 92 asks for level 16 while the role has 15, which hides the dot
    // although the season has set it.
    setTable("TcActivityType", R"([{"Id": 92, "Type": 5}])");
    setTable("TcActivityLimitCfg", R"([{"ActivityType": 5, "RoleLvLimit": 16}])");
    EXPECT_FALSE(cross().getCrossSetRedStatus());
    EXPECT_TRUE(own().getLvLimitStatus());

    // An empty sync ends the event but leaves the role's data, where AllRank is the ActiveRank of
    // the login.
    cross().syncManHanData(Value::table());
    EXPECT_FALSE(cross().checkActivityExist());
    EXPECT_EQ(cross().getManHanFeastRoleDate()["AllRank"], 4);
}

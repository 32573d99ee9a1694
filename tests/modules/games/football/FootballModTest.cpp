/*
 * Checks the football modules against a faked clock, parsed server replies and answered requests.
 * A test puts the modules in a state through the fixture's login, configure or take, or by calling
 * a module and answering its request id with agree, and then reads the state back. Several tests
 * also write straight into the activity and role records, which the modules read on the next
 * query. The modules are reached through global accessors, so the steps inside a test build on
 * each other and their order matters.
 */
#include "modules/activities/season/SeasonMod.h"
#include "modules/games/football/FootballMatchMod.h"
#include "modules/games/football/FootballRankMod.h"
#include "modules/games/football/FootballShopMod.h"
#include "modules/games/football/FootballTest.h"
#include "modules/games/football/FootballTrainMod.h"
#include "modules/games/football/bracket.h"
#include "modules/games/football/stages.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"

using namespace football;
using FootballModTest = FootballTest;
using Train = FootballTrainMod;

// Entrance and button have stages of their own but share one timetable, so both are read at the
// same moments, mostly on the exact second of a change. A stage starts on its boundary second:
// 23:59:59 on 30 April is still outside the event, 00:00:00 is in it.
TEST_F(FootballModTest, EntranceAndButtonFollowTheDay) {
    struct Case {
        const char* now;
        int entrance;
        const char* entranceLeft;
        int button;
        const char* buttonLeft;
    };
    // Most remaining times run to the next boundary of the schedule: 21:30 leaves 00:30:00 until
    // the stadium opens at 22:00, and 22:30 on 1 May leaves 01:30:00 until midnight. On the eve of
    // the finals the count goes on to 06:00, the first entry of the finals list, hence 07:30:00.
    // On the last evening the entrance counts to midnight, while the button counts to
    // AwardEndTime: 22:30 to 22:00 the next day is 23:30:00.
    for (const Case& at :
        {Case{"2026-04-30 23:59:59", 7, "", 0, ""}, Case{"2026-05-01 00:00:00", 1, "10:00:00", 2, "10:00:00"},
            Case{"2026-05-01 10:00:00", 2, "10:00:00", 3, ""},
            Case{"2026-05-01 21:30:00", 3, "00:30:00", 4, "00:30:00"},
            Case{"2026-05-01 22:30:00", 5, "01:30:00", 6, ""}, Case{"2026-05-02 22:30:00", 5, "07:30:00", 6, ""},
            Case{"2026-05-03 05:00:00", 7, "", 0, ""}, Case{"2026-05-03 22:30:00", 5, "01:30:00", 7, "23:30:00"},
            Case{"2026-05-03 23:00:00", 5, "01:00:00", 7, "23:00:00"},
            Case{"2026-05-04 12:00:00", 6, "10:00:00", 7, "10:00:00"}, Case{"2026-05-04 22:00:00", 7, "", 0, ""}}) {
        SCOPED_TRACE(at.now);
        setNow(at.now);
        EXPECT_EQ(int(getEntranceStage()), at.entrance);
        EXPECT_EQ(getEntranceRemainTime(), at.entranceLeft);
        EXPECT_EQ(int(getSoccerBtnStage()), at.button);
        EXPECT_EQ(getSoccerBtnStageRemainTime(), at.buttonLeft);
    }
    // The daily countdown differs from the two above on the last day: from 22:00 on 3 May it shows
    // 08:00:00, which reaches 06:00 on the 4th.
    for (const auto& [now, left] : {std::pair("2026-05-01 09:59:59", "00:00:01"),
             std::pair("2026-05-01 22:30:00", "01:30:00"), std::pair("2026-05-03 22:00:00", "08:00:00")}) {
        setNow(now);
        EXPECT_EQ(getDailyStageRemainTime(), left);
    }
}

TEST_F(FootballModTest, APlayerBelowTheLevelSeesTheEventButIsTurnedAway) {
    EXPECT_TRUE(footballMod().checkShowFootballJoinBox());
    // Level 9 is one short of the configured CrossSoccerOpenLv of 10.
    loginAs(8, 9);
    // The nine empty rows put the name in tenth place, the level the event asks for, and the toast
    // takes its rank name from there.
    setTable("TcRoleUpgrade", R"([{},{},{},{},{},{},{},{},{},{"Name":"Duke"}])");
    EXPECT_TRUE(footballMod().checkActivityInProgress());
    EXPECT_FALSE(footballMod().getSoccerBtnRedPointStatus());
    EXPECT_FALSE(footballMod().checkShowFootballJoinBox());
    footballMod().goToMainScene();
    // The table request still goes out for such a player; the refusal shows in that 16801 does not
    // follow it.
    agree(16835);
    EXPECT_FALSE(isAsked(16801));
    EXPECT_EQ(toasts().back(), "Reach the rank of Duke to take part.");
}

TEST_F(FootballModTest, FullPowerAndNewsAreRedOnlyWhileTrainingIsOpen) {
    const auto isRed = [] { return footballMod().getSoccerBtnRedPointStatus(); };
    EXPECT_TRUE(isRed());
    // The power is set to 0 here, so it is PartRed that keeps the button red.
    take(
        R"({"SoccerActivity":{"PartRed":1},"SoccerRoleInfo":{"TrainNum":0,"LastRefreshTrainTime":"2026-05-01 12:00:00"}})");
    EXPECT_TRUE(isRed());
    footballMod().getSceneData();
    // The answered scene request ends the news, and its TotalScore is passed on to the season as
    // the progress of stage 2005.
    agree(16801, R"({"SoccerRoleInfo":{"TotalScore":1200}})");
    EXPECT_FALSE(isRed());
    EXPECT_EQ(seasonMod().getSecondStageStatus(2005, "nowProgressValue"), 1200);

    // Training closes at 20:00 sharp. From then on PartRed no longer counts, but TeamRed still
    // does.
    setNow("2026-05-01 20:00:00");
    activity().set("PartRed", 1);
    EXPECT_FALSE(isRed());
    activity().set("TeamRed", 1);
    EXPECT_TRUE(isRed());
}

TEST_F(FootballModTest, WhatWasFetchedOutlivesOnlyALoginOfTheSamePlayerInTheSameEvent) {
    const auto fetch = [] {
        take(
            R"({"TodayMatchList":[{}],"BeautyInfoList":[{"CfgId":1}],"RankInfo":{"Rank":2},"TrainInfo":{"TrainNode":1}})");
    };
    // One match, one info row and one rank field make 3, so a single number tells whether all
    // three caches were kept or all were dropped.
    const auto kept = [] {
        return footballMatchMod().getTodayMatchList().size() + footballMod().getConcubineInfoList().size() +
               footballRankMod().getRankInfo().size();
    };
    fetch();
    // Player 7 is the one the fixture logged in, so the lists survive; the training state is
    // dropped on a login even so.
    loginAs(7);
    EXPECT_EQ(kept(), 3);
    EXPECT_FALSE(footballMod().getTrainInfo());
    loginAs(8);
    EXPECT_EQ(kept(), 0);

    fetch();
    // The same ActivityId of 5 keeps the caches although the activity record itself is replaced.
    // An id of 6 means another event and empties them, training state included.
    footballMod().syncCrossSoccerActivity(block());
    EXPECT_EQ(kept(), 3);
    EXPECT_FALSE(activity()["Rank"]) << "a sync replaces the record";
    footballMod().syncCrossSoccerActivity(block(6));
    EXPECT_EQ(kept(), 0);
    EXPECT_FALSE(footballMod().getTrainInfo());
}

// Power is worked out when it is asked for, in steps of 30 minutes since LastRefreshTrainTime, and
// that time moves on by whole steps, so a started period is not lost.
TEST_F(FootballModTest, PowerGrowsAfterMoreThanAPeriod) {
    struct Case {
        int before, gain;
        const char* now;
        int after;
        const char* lastGain;
    };
    // Exactly 30 minutes give nothing yet; one second more gives the first point. By 11:45 three
    // periods have gone by, but 3 grows to 4 at 10:30 and to 5 at 11:00 and stops there, full,
    // with 11:00 as the last gain. A value of 7, already above the limit, is neither cut nor
    // re-timed, and 4 with a gain of 2 is held at 5.
    for (const Case& at : {Case{3, 1, "2026-05-01 10:30:00", 3, "10:00:00"},
             Case{3, 1, "2026-05-01 10:30:01", 4, "10:30:00"}, Case{3, 1, "2026-05-01 11:45:00", 5, "11:00:00"},
             Case{7, 1, "2026-05-01 11:45:00", 7, "10:00:00"}, Case{4, 2, "2026-05-01 10:30:01", 5, "10:30:00"}}) {
        own().merge({{"TrainNum", at.before}, {"LastRefreshTrainTime", "2026-05-01 10:00:00"}});
        dataMod().getEnvCfg().set("CrossSoccerPowerAuthReply", at.gain);
        setNow(at.now);
        EXPECT_EQ(footballTrainMod().getFootballTrainPower(), at.after) << at.now;
        // Eleven characters are the date and the space after it, so only the time of day is
        // compared.
        EXPECT_EQ(own()["LastRefreshTrainTime"].text().substr(11), at.lastGain) << at.now;
    }
}

// Follows one training from the request to its award, then the end of the game, a lost reply and a
// sweep, all on the same training state.
TEST_F(FootballModTest, TrainingPaysItsItemAndMayOpenAShelf) {
    stockShop();
    setTable("TcCrossSoccerTrainAward", R"([{"TrainType":3,"ConsumeItem":[37,4,2]}])");
    // Three items are in hand for event 5 and one training takes two, so nothing is lacking at
    // first. ItemLeft then sets the count to 1, which is too few for a second training.
    itemMod().saveAwardList(Value::parse("[[37,4,3]]"), 5);
    take(R"({"TrainInfo":{"TrainNode":0,"TrainNpcId":9},"SoccerRoleInfo":{"SoccerScore":99}})");
    EXPECT_EQ(footballTrainMod().checkTrainResEmpty(Train::withItem), Train::Lack::nothing);

    Value reply;
    footballTrainMod().trainPlayer(Train::withItem, 3, 0, [&](const Value& given) { reply = given; });
    // NpcId and TrainNode in the request come from the TrainInfo taken above, not from the caller.
    EXPECT_TRUE(same(agree(16803, R"({"TrainInfo":{"TrainNode":1},"SoccerTrainAward":{"AwardList":[[37,6,1]]},
                         "SoccerRoleInfo":{"SoccerScore":100,"ItemLeft":[{"ItemType":37,"ItemId":4,"Count":1}]}})"),
        R"({"ActionId":16803,"ActivityId":5,"NpcId":9,"TrainNode":0,"TrainType":3,"TrainStatus":3,"TimeLeft":0,"IsStart":1})"));
    // Neither flag is in the server's reply; the module adds both before the callback sees it.
    // UnlockShopFlag is set because the score went from 99 to 100, the UnlockScore of the second
    // shelf, which also lights the shop's red.
    EXPECT_TRUE(reply["TimeoutFlag"] && reply["SoccerTrainAward"]["UnlockShopFlag"]);
    EXPECT_TRUE(footballShopMod().hasShopRed());
    EXPECT_EQ(itemMod().getItemNum(37, 6, 5), 1);
    EXPECT_EQ(footballTrainMod().checkTrainResEmpty(Train::withItem), Train::Lack::item);

    footballTrainMod().endTrainGame([&](const Value& given) { reply = given; });
    // The reply brings opponent 2, so the former one, 9, is handed on as OldNpcId before it is
    // overwritten.
    agree(16811, R"({"TrainInfo":{"TrainNpcId":2},"SoccerTrainAward":{}})");
    EXPECT_TRUE(same(reply["SoccerTrainAward"], R"({"OldNpcId":9})"));

    Heard heard{"football_train_player_server_error"};
    footballTrainMod().trainPlayer(Train::normal, 1, 5);
    answer(16803);
    EXPECT_EQ(heard.take().size(), 1u) << "a lost reply";
    // The award table has a row for TrainType 3 only, so a sweep of normal training sends no
    // request.
    footballTrainMod().sweepTrainPlayer(Train::normal);
    EXPECT_FALSE(isAsked(16804)) << "there is no award to sweep for";
}

TEST_F(FootballModTest, TheShopKeepsWhatAReplyLeavesOut) {
    stockShop();
    setTable("TcCrossSoccerCoach",
        R"([{"CoachLv":1,"CoachCost":0},{"CoachLv":2,"CoachCost":50},{"CoachLv":3,"CoachCost":120}])");
    FootballShopMod& shop = footballShopMod();
    EXPECT_FALSE(shop.getmyCoachLv());
    shop.lightShopRed();
    // The callback runs before the red goes out, so a scene can still see that something was new.
    shop.getShopSceneData([&](const Value&) { EXPECT_TRUE(shop.hasShopRed()); });
    // CoachNum 60 covers the cost of 50 but not of 120, which makes coach level 2.
    agree(16806, R"({"BeautyInfoList":[{"CfgId":1}],"SoccerRoleInfo":{"CoachNum":60,"SoccerBuyDict":{"4":1}}})");
    EXPECT_FALSE(shop.hasShopRed());

    shop.shopExchangeItem({4, 0, 10, "[]"});
    // The purchase counts only once the server has agreed; until then the old number stands.
    EXPECT_EQ(shop.getItemBuyLimit(4), 1);
    // This reply names neither CoachNum nor the info list. The checks below need both to survive,
    // so role fields are merged and not replaced.
    agree(16807, R"({"SoccerBuyDict":{"4":2},"SoccerRoleInfo":{"AwardList":[[37,6,2]]}})");
    EXPECT_EQ(itemMod().getItemNum(37, 6, 5), 2);
    EXPECT_EQ(shop.getmyCoachLv(), 2);
    EXPECT_EQ(shop.getItemBuyLimit(4), 2);
    EXPECT_TRUE(footballMod().getConcubineInfoList(1));
}

TEST_F(FootballModTest, TheShopsReminderComesOnceADayWhileShelvesAreClosed) {
    stockShop();
    EXPECT_TRUE(footballShopMod().checkShowCrossShopBox());
    footballShopMod().noteShopBoxShown();
    // The box is not due again on the day it was noted, nor at 22:00 when the stadium opens, nor
    // after the event. Noon of the second day meets all conditions. The loop does not note the box
    // again, so the cases do not affect each other.
    for (const auto& [now, isDue] : {std::pair("2026-05-01 13:00:00", false), std::pair("2026-05-02 22:00:00", false),
             std::pair("2026-05-04 12:00:00", false), std::pair("2026-05-02 12:00:00", true)}) {
        setNow(now);
        EXPECT_EQ(footballShopMod().checkShowCrossShopBox(), isDue) << now;
    }
    // A score of 300 opens the last shelf, and there is nothing left to remind of.
    own().set("SoccerScore", 300);
    EXPECT_FALSE(footballShopMod().checkShowCrossShopBox());
}

TEST_F(FootballModTest, TheDailyRedStaysWhileAnEarlierAwardWaits) {
    setTable("TcCrossSoccerDailyAward",
        R"([{"Day":1,"RangeList":[[1,3],[4,10]],"PointWin":[[9],[150]],"PointLost":[[0],[120]]},
        {"Day":2,"RangeList":[[1,10]]}])");
    // Rank 10 falls in the second range: 150 for a win against 120 for a defeat is 30 more, or 25
    // percent of 120. Rank 1 has 0 for a defeat and gives 0 instead of dividing by it. Rank 11 is
    // in no range.
    EXPECT_EQ(FootballRankMod::getSoccerDailyAwardPercent(1, 10), 25);
    EXPECT_EQ(FootballRankMod::getSoccerDailyAwardPercent(1, 1), 0);
    EXPECT_FALSE(FootballRankMod::getSoccerDailyAwardPercent(1, 11));

    setNow("2026-05-02 22:00:00");
    footballMod().setFootBallDailyRed(1);
    // DayNum comes once as text and once as a number, and both must find their day.
    take(R"({"RoleRankData":[{"DayNum":"1","TeamId":1,"Rank":10},{"DayNum":2,"TeamId":2,"Rank":1}],
        "SoccerRoleInfo":{"DailyHadAwardList":[0,0,0]}})");
    // The same key can also carry a single ranking instead of a list of days. It must not push out
    // the daily rows, which the claims below still need.
    take(R"({"RoleRankData":{"Rank":3,"RankList":[]}})");
    // The later day is claimed first: the red has to stay for day 1 and goes out only with the
    // second claim.
    for (const int day : {2, 1}) {
        footballRankMod().getFootBallDailyRankAward(day);
        agree(16821);
        EXPECT_EQ(footballRankMod().getDailyWardStatus(day), true);
        EXPECT_EQ(footballMod().getFootBallDailyRed(), day == 2);
    }
    EXPECT_FALSE(footballRankMod().getDailyWardStatus(3));
}

TEST_F(FootballModTest, ARankAwardIsOfferedUntilItIsClaimed) {
    FootballRankMod& ranks = footballRankMod();
    // Joins both states into one text, the donation ranking first and the champions second: 0 is
    // not yet open, 1 can be claimed, 2 is claimed.
    const auto states = [&] {
        return ranks.footBallRankActivityDate()["AchieveStatus"].text() +
               ranks.footBallChampRankActivityDate()["AchieveStatus"].text();
    };
    ranks.getFootBallDevoteRankData();
    // Ranks 10 and 3 are the last of their ranges, so the upper bounds are inclusive.
    agree(16822, R"({"SoccerActivity":{"DonateRangeList":[[1,10]]},"RoleRankData":{"Rank":10}})");
    ranks.getFootBallChampRankData();
    agree(16824, R"({"ChampionRankInfo":{"ChampionRangeList":[[1,3]]},"ChampionRoleRankData":{"Rank":3}})");
    EXPECT_EQ(activity()["Rank"], 10);
    EXPECT_EQ(states(), "00");
    // The clock alone turns both states to 1; no reply comes in between.
    setNow("2026-05-04 22:00:00");
    EXPECT_EQ(states(), "11");

    ranks.getFootBallDevoteRankAward();
    agree(16823, R"({"AwardList":[[203,0,30]]})");
    EXPECT_EQ(states(), "21");
    ranks.getFootBallChampRankAward();
    agree(16825);
    EXPECT_EQ(states(), "22");
    EXPECT_EQ(roleMod().getResource("Golds"), 30);
}

TEST_F(FootballModTest, TheBracketNamesWinnersAndLosers) {
    // The knockout pairs hold places, not team ids; GradeRankStat translates a place into a team.
    configure(R"({"CrossSoccerTeamMatch":[[[1,2],[3,4]],[[1,3],[2,4]]],"CrossSoccerKnockoutMatch":[[1,4],[2,3]]})");
    take(R"({"GradeRankStat":{"1":[2],"2":[3],"4":[1]},"RoleRankData":[{"DayNum":3,"TeamId":3}],"MatchInfo":[
        {"MarchId":3,"WinTeamId":2,"RedTeamScore":4,"BlueTeamScore":1},{"MarchId":4,"WinTeamId":3},{"MarchId":5,"WinTeamId":3}]})");
    EXPECT_EQ(getFootBallWinTeam(3, 2).place, 7);
    EXPECT_EQ(getFootBallWinTeam(3, 1).score, "4:1");
    EXPECT_EQ(getFootBallWinTeam(1, 1).score, "");
    // Places 1 and 4 are teams 2 and 1; team 2 won, so 1 is the loser. Place 3 has no team, so the
    // opponent of team 3 stays unknown.
    EXPECT_EQ(getFootBallDailyLostTeam(1).loser, 1);
    EXPECT_FALSE(getFootBallDailyLostTeam(2).loser);
    EXPECT_TRUE(same(getFootBallVsTeam().teamIds, "[2,1,3]"));
    EXPECT_EQ(getFootBallFinalBattleResult().champion, 3);
    // The player's row for day 3 names team 3, the winner of MarchId 5. Two unknown teams must not
    // pass for equal.
    EXPECT_TRUE(getFootBallSupportStatus(3, 5));
    EXPECT_FALSE(getFootBallSupportStatus(1, 1)) << "neither is known";
}

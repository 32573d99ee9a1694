/*
 * Follows the climb event from login to its awards: stage by the clock, power, red marks, team,
 * entry, ranking and pass. loginWith prepares the synced event block, while begin also enters the
 * scene and so fills the player's role record. Tests then move the clock, send a sync or answer a
 * request, and read the result from the modules. The synced block and the role record are
 * separate, and several tests check that a value in one reaches the other or outlives it.
 */
#include "ClimbFixture.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossChess/ChessAwardMod.h"
#include "modules/expeditions/crossChess/ChessTeamMod.h"
#include "modules/expeditions/crossChess/ChessTipsMod.h"
#include "modules/social/chat/ChatCrossMod.h"
#include "modules/timed/rankAward.h"
#include "scene/SceneManager.h"
#include "sdkManager/SdkManager.h"

using CrossChessModTest = ClimbFixture;

TEST_F(CrossChessModTest, TheStageFollowsTheClockWhateverTheStart) {
    loginWith();
    // On a normal day the hours from 10:00 to before 22:00 are stage 2, with 1 before and 3 after
    // them. The first row lies days ahead of the others and is stage 2 all the same, so a start
    // still to come does not matter. May 4 is stage 4 for the whole day, and stage 5 follows at
    // midnight.
    const std::pair<const char*, int> cases[] = {{"2026-04-20 12:00:00", 2}, {"2026-05-01 09:59:59", 1},
        {"2026-05-01 10:00:00", 2}, {"2026-05-01 21:59:59", 2}, {"2026-05-01 22:00:00", 3}, {"2026-05-03 23:59:59", 3},
        {"2026-05-04 00:00:00", 4}, {"2026-05-04 23:59:59", 4}, {"2026-05-05 00:00:00", 5}};
    for (const auto& [now, stage] : cases) {
        setNow(now);
        EXPECT_EQ(crossChessMod().getActivityStage(), stage) << now;
    }
    // The clock returns to the open hours, so the missing event block alone can make both checks
    // fail.
    setNow("2026-05-01 12:00:00");
    sync(Value::table());
    EXPECT_FALSE(crossChessMod().checkChessActivityExist() || crossChessMod().checkActivityInProgress());
}

TEST_F(CrossChessModTest, PowerComesBackAfterWholePeriods) {
    const struct {
        const char* own;
        int power;
        const char* last;
    } cases[] = {{R"({"Power":10,"LastRefreshPowerTime":"2026-05-01 11:30:00"})", 10, "2026-05-01 11:30:00"},
        {R"({"Power":10,"LastRefreshPowerTime":"2026-05-01 11:29:59"})", 15, "2026-05-01 11:59:59"},
        {R"({"Power":28,"LastRefreshPowerTime":"2026-05-01 10:00:00"})", 30, "2026-05-01 10:30:00"},
        {R"({"Power":45,"LastRefreshPowerTime":"2026-05-01 01:00:00"})", 45, "2026-05-01 01:00:00"},
        {R"({"Power":10})", 10, ""}};
    for (const auto& [record, power, last] : cases) {
        begin(record);
        EXPECT_EQ(crossChessMod().getChessSearchPower(), power) << record;
        EXPECT_EQ(own()["LastRefreshPowerTime"].text(), last);
        EXPECT_EQ(crossChessMod().getTbCrossChessActivity()["Power"], power);
    }
    crossChessMod().clean();
    // Without a role record the power counts as full.
    EXPECT_EQ(crossChessMod().getChessSearchPower(), 30);
}

TEST_F(CrossChessModTest, TheEntranceIsRedByTheSyncAndTheStage) {
    const char* noon = "2026-05-01 12:00:00";
    // A missing team or waiting applications mark the entrance even in the closed hours, while
    // Power needs the open hours and ShowRed the award stage. SeasonSecondRed marks it with the
    // number 0, so being set is what counts there.
    const std::tuple<const char*, const char*, bool> cases[] = {{"{}", noon, false},
        {R"({"TeamId":""})", closedHours, true}, {R"({"TeamId":""})", awardStage, false},
        {R"({"ApplyCount":2})", closedHours, true}, {R"({"IsBattle":1})", noon, true}, {R"({"Power":1})", noon, true},
        {R"({"Power":1,"IsBattle":1})", closedHours, false}, {R"({"ShowRed":1})", noon, false},
        {R"({"ShowRed":1})", awardStage, true}, {R"({"SeasonSecondRed":0})", noon, true}};
    for (const auto& [fields, now, isRed] : cases) {
        loginWith(fields);
        setNow(now);
        EXPECT_EQ(crossChessMod().getEntranceRedStatus(), isRed) << fields << now;
    }
    // The same applications no longer mark the entrance once the team has three members. The clock
    // still stands at noon from the last row.
    loginWith(R"({"ApplyCount":2})");
    crossChessMod().setMemberNum(3);
    EXPECT_FALSE(crossChessMod().getEntranceRedStatus());
}

TEST_F(CrossChessModTest, TheTeamFollowsTheSyncAndItsMembersGoWithIt) {
    loginWith(R"({"TeamId":"a"})");
    Heard heard{"cross_chess_join_team", "cross_chess_leave_team"};
    // Seats one member through a reply, as the synced block itself carries no members.
    const auto meetMembers = [] { crossChessMod().applyChessReply(Value::parse(R"({"MemberList":[{"SeatId":2}]})")); };
    meetMembers();
    EXPECT_TRUE(chatCrossMod().haveJoinTeam());
    heard.take();
    // Neither "res_error" nor the id the team already has counts as a change, so the member in
    // seat 2 stays. Members are looked up by seat, not by position in the list.
    for (const char* id : {"res_error", "a"}) crossChessMod().resetTeam({{"TeamId", id}});
    EXPECT_TRUE(crossChessMod().getMemberList(2) && !crossChessMod().getMemberList(3));

    // Going straight from one team to another drops the old members, but raises neither the join
    // nor the leave event.
    crossChessMod().resetTeam({{"TeamId", "b"}});
    EXPECT_EQ(crossChessMod().getMemberNum(), 0);
    EXPECT_EQ(heard.take(), Names{});
    const Value without = block();
    without.set("TeamId", "");
    sync(without);
    EXPECT_EQ(heard.take(), Names{"cross_chess_leave_team"});

    loginWith(R"({"TeamId":"a"})");
    meetMembers();
    // A second login of the same player into the same team keeps the members; with another role
    // the team id is the same and they must go all the same.
    loginWith(R"({"TeamId":"a"})");
    EXPECT_EQ(crossChessMod().getMemberNum(), 1);
    role = 8;
    loginWith(R"({"TeamId":"a"})");
    EXPECT_EQ(crossChessMod().getMemberNum(), 0);
    crossChessMod().applyChessReply(Value::parse(R"({"Team":{"TeamId":""}})"));
    EXPECT_FALSE(crossChessMod().getTeamInfo());
    // The team is emptied first so that the sync alone can bring it back: block() names a team
    // unless the test overrides it.
    crossChessMod().resetTeam();
    sync(block());
    EXPECT_TRUE(crossChessMod().getTeamInfo());
    sync(Value::table());    // the chat ends the team with the event
    EXPECT_FALSE(crossChessMod().getTeamInfo());
}

TEST_F(CrossChessModTest, TheNextEventStartsEmpty) {
    begin();
    crossChessMod().applyChessReply(Value::parse(R"({"Team":{"TeamId":"a"},"ActivityInfo":{"AwardList":[]}})"));
    // Even an empty table counts as award data, which is enough to see below whether it was kept
    // or dropped.
    chessAwardMod().setRankAwardData(Value::table());
    // A sync for the same event keeps everything gathered so far; a new event number throws it all
    // away.
    sync(block());
    EXPECT_TRUE(own() && crossChessMod().getTeamInfo() && chessAwardMod().getRankAwardData(1));
    sync(block(32));
    EXPECT_FALSE(own() || crossChessMod().getTeamInfo() || crossChessMod().getActivityInfo());
    EXPECT_FALSE(chessAwardMod().getRankAwardData(1));
}

TEST_F(CrossChessModTest, JoiningTellsWhetherThePlayerIsInAndLeavingEndsTheTeam) {
    begin();
    Heard heard{"cross_chess_join_team", "cross_chess_leave_team", "cross_chess_update_member",
        "cross_chess_apply_success", "cross_chess_get_team_award", "cross_chess_ask_rank_data"};
    chessTeamMod().joinTeam("a", {});
    // A reply without a team means that the application is waiting, so just the apply event is
    // raised. With a Team in it the player is in, and the join event comes before the member
    // update.
    EXPECT_TRUE(same(agree(16503), R"({"ActivityId":31,"TeamId":"a"})"));
    EXPECT_EQ(heard.take(), Names{"cross_chess_apply_success"});
    EXPECT_EQ(toasts().back(), "Your application has been sent.");

    chessTeamMod().approveInvitation("b", keep);
    // IsSuccess 0 shows the server's own text, and the callback is still run.
    agree(16509, R"({"IsSuccess":0,"Info":"full"})");
    EXPECT_TRUE(got && toasts().back() == "full");

    chessTeamMod().joinTeam("a", {});
    agree(16503, R"({"Team":{"TeamId":"a"},"MemberList":[{},{}]})");
    EXPECT_EQ(heard.take(), (Names{"cross_chess_join_team", "cross_chess_update_member"}));
    EXPECT_EQ(toasts().back(), "You have joined the team.");

    chessTeamMod().leaveTeam("a", {});
    // Leaving ends the team first, then asks for the team award and the ranking, and the member
    // count falls to 0.
    agree(16516);
    EXPECT_EQ(
        heard.take(), (Names{"cross_chess_leave_team", "cross_chess_get_team_award", "cross_chess_ask_rank_data"}));
    EXPECT_EQ(crossChessMod().getMemberNum(), 0);

    chessTeamMod().createTeam("Cranes", {500, "hi", 1}, {});
    EXPECT_TRUE(same(agree(16502, R"({"GameGold":40})"),
        R"({"ActivityId":31,"TeamName":"Cranes","MinCom":500,"TeamMsg":"hi","IsAutoJoin":1})"));
    // GameGold is the new balance, not the price: the 100 from the login becomes 40.
    EXPECT_EQ(roleMod().getResource("Golds"), 40);
}

TEST_F(CrossChessModTest, OneEntryIsUnderWayAtATimeAndNoneAfterTheEnd) {
    loginWith();
    int entries = 0;
    const auto enter = [&] { chessEntryMod().enterCrossChessScene([&] { entries++; }); };
    enter();
    // The second call sends nothing, because one answer below is enough to leave no 16550 open.
    enter();
    // The award time ends exactly now, and that already counts as over, so the scene is not
    // entered.
    agree(16550, R"({"ActivityInfo":{"AwardEndTime":"2026-05-01 12:00:00"}})");
    EXPECT_FALSE(isAsked(16550));
    EXPECT_EQ(toasts().back(), "The event has ended.");
    // After each entry that came to nothing a new one can be started, so the lock on a running
    // entry must be released in those cases as well.
    enter();
    answer(16550);
    chessEntryMod().enterCrossChessFightScene();
    EXPECT_FALSE(isAsked(16551));

    enter();
    agree(16550, R"({"ActivityInfo":{"AwardEndTime":"2026-05-05 00:00:00"},"ChessRoleInfo":{"VitUseCount":4}})");
    // The callback ran for the one entry that succeeded, not for the two before it.
    EXPECT_EQ(entries, 1);
    EXPECT_EQ(sceneManager().current(), ChessEntryMod::scene);
    // The reply's VitUseCount is passed on to the season module as the progress of 2004.
    EXPECT_EQ(seasonMod().getSecondStageStatus(2004, "nowProgressValue"), 4);
    const std::int64_t first = chessEntryMod().getChessEnterActivityTime();
    // A later time does not replace the first one that was recorded.
    chessEntryMod().setChessEnterActivityTime(first + 900);
    EXPECT_EQ(chessEntryMod().getChessEnterActivityTime(), first);
}

TEST_F(CrossChessModTest, RankAwardsComeWithTheSceneAndTheChampionsScoreWithTheRanking) {
    loginWith();
    chessEntryMod().getCrossChessSceneData({});
    agree(16550, R"({"RankInfo":{"Rank":4},"ActivityInfo":{"EndTime":"e","PersonalRank":{"Rank":4,"AchieveStatus":1},
        "RangeList":[[1,5]],"AwardList":["p"],"TeamRangeList":[[1,2]],"TeamAwardList":["t"]}})");
    // Index 2 is the team's side: TeamRangeList and TeamAwardList are returned under the plain
    // names, with the EndTime shared by both sides.
    EXPECT_TRUE(same(chessAwardMod().getRankAwardData(2), R"({"EndTime":"e","Range":[[1,2]],"AwardList":["t"]})"));
    chessAwardMod().getLeaderboardData(1, {});
    agree(16520, R"({"PersonalRank":{"Rank":1,"Score":90,"RankList":[["me",90]]}})");
    const Value champion = chessAwardMod().getRankAwardDataDetails(1);
    EXPECT_TRUE(same(champion["Range"], "[[1,2]]") && champion["Rank"] == 1);
    // The details carry a function that gives the score for a rank; rank 1 finds the 90 in the
    // leaderboard's RankList, so the ranking has to be loaded first.
    EXPECT_EQ((*champion["GetRankIndexScore"].as<ScoreOfRank>())(1), 90);

    chessAwardMod().getRankAward(1, {});
    // A refused claim leaves the status at 1, so the award can be asked for again. The accepted
    // one moves it to 2.
    answer(16521, {{"Stat", 1}});
    EXPECT_EQ(chessAwardMod().getRankAwardData(1)["AchieveStatus"], 1);
    chessAwardMod().getRankAward(1, {});
    agree(16521, R"({"Award":[[200,0,5]]})");
    chessAwardMod().getCrossChessModFinaltAward({});
    agree(16584, R"({"AwardList":[[200,0,7]]})");
    EXPECT_EQ(chessAwardMod().getRankAwardData(1)["AchieveStatus"], 2);
    EXPECT_EQ(chessAwardMod().getRankAwardDataDetails(1)["HasGetFinalAward"], 1);
    // Both awards are paid, the rank award's 5 and the final award's 7.
    EXPECT_EQ(silver(), 12);
}

TEST_F(CrossChessModTest, ThePassIsRedUntilEveryOpenRowIsClaimed) {
    // A score of 250 opens the rows at 100 and 200 but not the one at 300, and the free awards of
    // both open rows are already claimed.
    begin(R"({"TotalScore":250,"ActiveFreeAwardStatus":[1,2]})");
    crossChessMod().visit().reds = Value::table();
    setTable("TcCrossChessActive",
        R"([{"StageId":1,"ActivityScore":100},{"StageId":2,"ActivityScore":200},{"StageId":3,"ActivityScore":300}])");
    const auto isRed = [] {
        // The mark is worked out only on this call, so it has to run again after each change
        // before the mark is read.
        ChessAwardMod::setCrossChessActiveRed();
        return bool(crossChessMod().getChessRedDotData("ActiveRed"));
    };
    EXPECT_FALSE(isRed());
    // Unlocking the special awards leaves two of them open to claim, until the one-key claim lists
    // both stages.
    crossChessMod().updateChessRoleInfo({{"IsUnlockSpecialAward", 27}});
    EXPECT_TRUE(isRed());
    chessAwardMod().getCrossChessActiveOneKeyAward({});
    agree(16581, R"({"ActiveSpecialAwardStatus":[1,2]})");
    EXPECT_FALSE(isRed());
    // Going from 27 to 28 marks the pass again although both claim lists are unchanged, so the
    // value itself matters and not just that one is set.
    crossChessMod().updateChessRoleInfo({{"IsUnlockSpecialAward", 28}});
    EXPECT_TRUE(isRed());
}

TEST_F(CrossChessModTest, ATipIsShownOnceALoginAndOnlyInItsHours) {
    loginWith();
    EXPECT_TRUE(chessTipsMod().checkShowCrossChessJoinBox() && chessTipsMod().checkNeedShowTeamTips());
    // The flag hides the join tip until the next login, which clears it. The team tip depends on
    // whether the player has a team.
    chessTipsMod().setChessJointTipsBoxFlag(true);
    EXPECT_FALSE(chessTipsMod().checkShowCrossChessJoinBox());
    loginWith(R"({"TeamId":"a"})");
    EXPECT_TRUE(chessTipsMod().checkShowCrossChessJoinBox() && !chessTipsMod().checkNeedShowTeamTips());
    setNow(closedHours);
    // The box has not been shown since that login, so it is the hour alone that holds it back.
    EXPECT_FALSE(chessTipsMod().checkShowCrossChessJoinBox());
}

TEST_F(CrossChessModTest, ANameHasItsZoneInFront) {
    // The server's name is "S12 Jade", but the prefix keeps just the part before the space. A list
    // of two texts replaces the square brackets around it.
    sdkManager().getServerInfo = [](const Value&) { return Value{{"name", "S12 Jade"}}; };
    EXPECT_EQ(CrossChessMod::getStrPlayerName("Li", 12), "[S12]Li");
    EXPECT_EQ(CrossChessMod::getStrPlayerName("Li", 12, Value::list({"(", ") "})), "(S12) Li");
}

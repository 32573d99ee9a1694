/*
 * Plays the searches, fights, boxes and tasks of one climb floor against scripted replies. Most
 * tests call begin, put an affair in front of the player with find, send a request through one of
 * the chess modules and answer it by its action number. What a reply changes is then read from the
 * role record, the current affair, the bag and got, which the callback keep fills. Several tests
 * depend on the fixture's tables, where two NPCs of type 5 open the stairs from floor 1.
 */
#include "ClimbFixture.h"
#include "modules/expeditions/crossChess/ChessAffairMod.h"
#include "modules/expeditions/crossChess/ChessFightMod.h"
#include "modules/expeditions/crossChess/ChessSupplyMod.h"
#include "modules/expeditions/crossChess/ChessTenSearchMod.h"

#include <algorithm>

using ChessFloorTest = ClimbFixture;

namespace {
// A guard that is hurt but alive, at 60 of 80 blood. Tests compare with the 60 to see whether a
// reply touched it.
constexpr const char* guard = R"({"AffairType":1,"AffairId":"g","NpcId":1,"NpcBlood":60,"NpcMaxBlood":80})";
// Reads the affair afresh on each call, because a reply may have changed it since the last look.
Value target() { return ChessAffairMod::getCrossChessAffairInfo()["AffairContent"]; }
}

TEST_F(ChessFloorTest, OnlySomeRequestsWaitForTheHours) {
    begin();
    setNow(closedHours);
    Heard heard{"cross_chess_daily_activity_end"};
    // Each row holds the action number, whether the request is held back outside the daily hours,
    // and the call that makes it. 16562 is listed twice because its second argument decides; the
    // row that is held back stands first, so no earlier 16562 request can be taken for it.
    const std::tuple<int, bool, std::function<void()>> cases[] = {
        {16552, true, [] { chessAffairMod().crossChessSearch({}); }},
        {16557, true, [] { chessAffairMod().chessOpenAffairBox({}); }},
        {16558, true, [] { chessAffairMod().chessDoubtsFakeAffair({}); }},
        {16553, true, [] { chessFightMod().crossChessMarkTarget("g", 0, 1, {}); }},
        {16554, true, [] { chessFightMod().getMyMarkTargetInfo({}, {}); }},
        {16556, true, [] { chessFightMod().chessAtkNpc("g", ChessFightMod::ownAffair, {}); }},
        {16583, true, [] { chessTenSearchMod().crossChessTenSearch({}); }},
        {16562, true, [] { chessSupplyMod().getChessAwardBoxData({}, true); }},
        {16562, false, [] { chessSupplyMod().getChessAwardBoxData({}); }},
        {16555, false, [] { chessFightMod().getTeamMarkList({}); }},
        {16564, false, [] { chessAffairMod().crossChessUpstairs(1, {}); }},
        {16567, false, [] { chessSupplyMod().crossChessBuyPower({}); }}};
    for (const auto& [action, waits, ask] : cases) {
        ask();
        // A request that is held back must not reach the server and must tell the views that the
        // day is over; the others go out silently. take empties the list, so each row counts just
        // its own event.
        EXPECT_EQ(isAsked(action), !waits) << action;
        EXPECT_EQ(heard.take().size(), waits ? 1u : 0u) << action;
    }
}

TEST_F(ChessFloorTest, AnAffairIsDoneByItsKind) {
    begin(R"({"MarkAffairId":"marked"})");
    // No affair at all counts as done, and so does the one the player has marked. Otherwise the
    // type decides which field ends it: LostBlood is enough for type 4 but not for type 2, which
    // needs PropStatus, and type 3 needs RandomStatus.
    const std::pair<const char*, bool> cases[] = {{"{}", true}, {R"({"AffairType":1,"AffairId":"marked"})", true},
        {guard, false}, {R"({"AffairType":4,"AffairId":"a","LostBlood":1})", true},
        {R"({"AffairType":2,"AffairId":"a","LostBlood":1})", false},
        {R"({"AffairType":2,"AffairId":"a","PropStatus":1})", true},
        {R"({"AffairType":3,"AffairId":"a","RandomStatus":1})", true}};
    for (const auto& [content, isDone] : cases) {
        find(content);
        EXPECT_EQ(ChessAffairMod::checkAffairDone(), isDone) << content;
    }
}

TEST_F(ChessFloorTest, APlayersAffairWithoutAPlayerIsAnNpcsAndABoxStaysABox) {
    begin();
    // Type 4 without an EnemyRid is turned into type 1, so the dialog takes its name from the NPC
    // table.
    find(R"({"AffairType":4,"AffairId":"a","NpcId":1,"NpcBlood":5})");
    EXPECT_EQ(ChessAffairMod::getCrossChessAffairInfo()["AffairType"], 1);
    EXPECT_EQ(ChessAffairMod::affairInfoToMarkDialogInfo(target())->targetName, "Guard");
    EXPECT_TRUE(ChessAffairMod::affairInfoToMarkDialogInfo(target())->createListIcon());

    // With an EnemyRid the name, blood and manual come from the affair itself. The score of 80 and
    // the awards come from row 11 of the NPC table, whose two award groups are joined into one
    // flat list of three.
    find(R"({"AffairType":4,"EnemyRid":9,"EnemyNickName":"Li","EnemyBlood":7,"EnemyTotalManual":3})");
    const auto rival = *ChessAffairMod::affairInfoToMarkDialogInfo(target());
    EXPECT_TRUE(rival.targetName == "[]Li" && rival.hp == 7 && rival.manualNum == 3 && rival.scoreNum == 80);
    EXPECT_TRUE(same(rival.killAwardList, "[[3,1,1],[3,2,1],[3,3,1]]") && rival.createIcon());

    // A box is no target to fight, so there is no dialog data for it.
    find(R"({"AffairType":2,"AffairId":"a"})");
    EXPECT_FALSE(ChessAffairMod::affairInfoToMarkDialogInfo(target()));
}

TEST_F(ChessFloorTest, TheOwnKillCountsAndTheOneThatFillsTheQuotaOpensTheStairs) {
    begin(R"({"TotalManual":10,"MarkAffairId":"g","Buff":{"1":1}})");
    const char* kill =
        R"({"ChestId":0,"AffairContent":{"AffairId":"g","NpcId":1,"NpcBlood":0,"NpcMaxBlood":120,"Blood":0},
        "BattleInfo":{"KillScore":5,"TotalManual":14,"IsBuff":1,"LastBattleTime":"t","AwardList":[[200,0,5]]}})";
    for (int kills = 1; kills <= 3; kills++) {
        // The reply below leaves the guard at 0 blood, so each round needs a new one.
        find(guard);
        chessFightMod().chessAtkNpc("g", ChessFightMod::ownAffair, keep);
        EXPECT_TRUE(same(agree(16556, kill), R"({"ActivityId":31,"BattleType":1,"AffairId":"g","ChessFloor":1})"));
        EXPECT_EQ(crossChessMod().getUpstairFloorData()["killNum"], kills);
        // The flag marks the kill that reaches the quota of 2, not the later ones, although
        // killNum goes on to 3.
        EXPECT_EQ(bool(got["UpstairFlag"]), kills == 2);
        // The manual gained is the new total less the stored one: 14 - 10 = 4 on the first kill,
        // then 14 - 14 = 0.
        EXPECT_EQ(got["BattleInfo"]["AddManual"], kills == 1 ? 4 : 0);
    }
    // The old health is measured against the maximum in the reply, 60 / 120 = 0.5, and a ChestId
    // of 0 is handed on as no chest.
    EXPECT_TRUE(got["OldHpPercent"].number() == 0.5 && got["BattleInfo"]["ScoreFlag"] && !got["ChestId"]);
    // Killing the marked guard clears the mark. All three replies say that a buff was used, but
    // the count starts at 1 and stops at 0.
    EXPECT_TRUE(own()["MarkAffairId"] == "" && own()["LastBattleTime"] == "t" && own()["Buff"]["1"] == 0);
    EXPECT_EQ(silver(), 15);
    // The stairs are described by the row of the floor above, and floor 2 is the last one in the
    // table.
    crossChessMod().updateChessRoleInfo({{"ChessFloor", 2}});
    EXPECT_FALSE(crossChessMod().getUpstairFloorData());
}

TEST_F(ChessFloorTest, HelpingATeammateCountsNoKillAndStartsNoRest) {
    begin();
    find(guard);
    // The affair belongs to a teammate, so the reply may not count a kill, set the time of the
    // last battle or change the guard in front of the player, who stays at 60.
    chessFightMod().chessAtkNpc("other", ChessFightMod::teamMark, keep);
    agree(16556, R"({"AffairContent":{"AffairId":"other","NpcId":1,"NpcBlood":0},
        "BattleInfo":{"KillScore":5,"LastBattleTime":"t","IsBattle":1}})");
    EXPECT_FALSE(own()["KillNpcData"] || own()["LastBattleTime"] || got["BattleInfo"]["ScoreFlag"]);
    EXPECT_EQ(target()["NpcBlood"], 60);
    EXPECT_TRUE(crossChessMod().checkCanHelpTeam());
    // An activity number passed in takes the place of the player's own 31.
    chessFightMod().getTeamMarkList({}, 77);
    EXPECT_EQ(agree(16555)["ActivityId"], 77);
    EXPECT_EQ(crossChessMod().getTbCrossChessActivity()["IsBattle"], 0);

    // A teammate's kill brings its kill counts over, but Progress 4 belongs to task type 9, which
    // is not the player's task, and is ignored.
    ChessFightMod::teamKillTarget(Value::parse(R"({"TaskType":9,"Progress":4,"KillNpcData":{"5":1}})"));
    EXPECT_TRUE(own()["KillNpcData"]["5"] == 1 && !own()["Progress"]);
}

TEST_F(ChessFloorTest, RepliesActOnTheAffairThatWasSent) {
    begin();
    const struct {
        const char* affairId;
        ChessFightMod::BattleType type;
        int stat, bloodAfter;
    } cases[] = {{"g", ChessFightMod::ownAffair, 29, 0}, {"g", ChessFightMod::teamMark, 29, 60},
        {"earlier", ChessFightMod::ownAffair, 29, 60}, {"g", ChessFightMod::ownAffair, 30, 60}};
    for (const auto& [affairId, type, stat, bloodAfter] : cases) {
        find(guard);
        chessFightMod().chessAtkNpc(affairId, type, keep);
        answer(16556, {{"Stat", stat}, {"Info", "no"}});
        EXPECT_EQ(target()["NpcBlood"], bloodAfter) << affairId << stat;
        EXPECT_EQ(toasts().back() == "no", stat == 30);
    }
    // Neither status runs the callback, so got has stayed empty through all four rounds.
    EXPECT_FALSE(got);

    // The accepted mark on "earlier" has to outlast the refusal for "g". That refusal carries no
    // Info, so the built-in message is shown.
    chessFightMod().crossChessMarkTarget("earlier", 0, 1, {});
    agree(16553);
    chessFightMod().crossChessMarkTarget("g", 0, 1, {});
    answer(16553, {{"Stat", 30}});
    EXPECT_EQ(own()["MarkAffairId"], "earlier");
    EXPECT_EQ(toasts().back(), "This target cannot be marked.");
}

TEST_F(ChessFloorTest, RepliesThatComeAfterLeavingStillBringTheirAwards) {
    begin();
    find(guard);
    chessFightMod().chessAtkNpc("g", ChessFightMod::ownAffair, {});
    chessAffairMod().chessOpenAffairBox({});
    chessTenSearchMod().crossChessTenSearch({});
    chessSupplyMod().completeChessTask({});
    // Four requests are still unanswered when the climb's data are cleared. Their replies may add
    // awards and the team, but must not bring back the role or the affair.
    crossChessMod().clean();
    agree(16556, R"({"AffairContent":{"AffairId":"g","NpcId":1,"NpcBlood":0},
        "BattleInfo":{"Rank":1,"IsBuff":1,"TotalManual":3,"AwardList":[[200,0,1]]}})");
    agree(16557, R"({"AffairContent":{},"PropInfo":{"IsBuff":1,"AwardList":[[200,0,10]]}})");
    agree(16583, R"({"ChessRoleInfo":{"Rank":1},"AffairInfo":{},"AffairInfoList":[{"NpcId":1}],"ItemLeft":[[3,69,4]],
        "AwardList":[[200,0,100]],"Team":{"TeamId":"a"}})");
    agree(16522, R"({"Award":[[200,0,1000]],"AwardPower":5,"TaskId":2})");
    // The awards are 1, 10, 100 and 1000, so each digit of the sum shows that one particular reply
    // was paid, and paid once.
    EXPECT_EQ(silver(), 1111);
    EXPECT_EQ(itemMod().getItemNum(3, 69), 4);
    EXPECT_TRUE(crossChessMod().getTeamInfo() && !own() && !ChessAffairMod::getCrossChessAffairInfo());
}

TEST_F(ChessFloorTest, ATenSearchSpendsWhatPowerThereIsAndCountsEveryNpc) {
    // A ten search asks for as many searches as there is power, at most ten: 7 gives 7 and 25
    // gives 10. begin in each round also clears the kills counted before.
    for (const auto& [power, count] : {std::pair(7, 7), std::pair(25, 10)}) {
        begin();
        crossChessMod().updateChessRoleInfo({{"Power", power}});
        chessTenSearchMod().crossChessTenSearch(keep);
        // Three of the five entries are NPC 1, whose type 5 is the one the stairs ask for, so the
        // count goes straight from 0 to 3 and past the quota of 2. NPC 2 has another type and 0 is
        // no NPC.
        const char* reply = R"({"AffairInfoList":[{"NpcId":1},{"NpcId":2},{"NpcId":0},{"NpcId":1},{"NpcId":1}]})";
        EXPECT_EQ(agree(16583, reply)["SearchCount"], count);
        EXPECT_TRUE(same(own()["KillNpcData"], R"({"5":3})") && got["UpstairFlag"]);
    }
}

TEST_F(ChessFloorTest, OnlyTheOptionsThatWereSentAreKeptAndOnlyForThisEvent) {
    begin();
    ChessTenSearchMod& ten = chessTenSearchMod();
    ten.resetTenOperation();
    // The check stands before each choice, so it is false with none, one and two slots filled and
    // turns true with the third.
    for (const int slot : {3, 2, 1}) {
        EXPECT_FALSE(ten.openTenBtnEstimate());
        ten.setTenSelect(slot, slot);
    }
    EXPECT_TRUE(ten.openTenBtnEstimate());
    ten.reqGetTheAutomaticOption({});
    // Slot 1 changes while the request is under way. The reply confirms the values that were sent,
    // so the reset below goes back to 1 and the change shows up as a variation until then. Slot
    // 3's choice of 3 travels as 0 but is kept as 3.
    ten.setTenSelect(1, 2);
    EXPECT_EQ(agree(16582)["OperationAutoSetting"], R"({"1":1,"2":2,"3":0})");
    EXPECT_TRUE(ten.getVariationState());
    EXPECT_TRUE(same(ten.resetTenOperation(), R"({"isOpenTen":true,"one":1,"two":2,"three":3})"));
    ten.reqGetTheAutomaticOption({});
    agree(16582);
    EXPECT_FALSE(ten.getVariationState());

    ten.setActivityChessLocalData(false, "seen");
    EXPECT_TRUE(ten.getActivityChessLocalData("seen"));
    // The saved options belong to event 31, so a sync that names 32 leaves nothing selected.
    sync(block(32));
    EXPECT_TRUE(same(ten.resetTenOperation(), R"({"isOpenTen":false,"one":0,"two":0,"three":0})"));
}

TEST_F(ChessFloorTest, ATaskLeadsToTheNextAndAChestTakesItsKey) {
    begin(R"({"TaskType":1,"Buff":{"1":2}})");
    setTable("TcCrossChessTaskCfg", R"([{"TaskId":2,"TaskType":7}])");
    setTable("TcCrossChessChestCfg", R"([{"Id":4,"Key":[3,70]}])");
    itemMod().addItemNum(3, 70, 1);
    chessSupplyMod().completeChessTask({});
    // The reply names just the next task; its type 7 has to be looked up in the task table.
    agree(16522, R"({"TaskId":2,"Progress":0})");
    EXPECT_EQ(own()["TaskType"], 7);

    chessSupplyMod().openChessAwardBox(4, "u", {});
    EXPECT_TRUE(
        same(agree(16563, R"({"ChestInfo":{"AwardList":[[200,0,5]]},"ChessRoleInfo":{"ItemLeft":0,"TotalScore":9}})"),
            R"({"ActivityId":31,"Uuid":"u","ChestId":4})"));
    // Opening chest 4 uses up the one key added above, so the bag has no entry left for it. The
    // buff count stays at 2, as the reply reports no buff used.
    EXPECT_FALSE(itemMod().getItemInfo(3, 70));
    EXPECT_TRUE(silver() == 5 && own()["TotalScore"] == 9 && own()["Buff"]["1"] == 2);
}

TEST_F(ChessFloorTest, TheTeamsHistoryNamesTheTeamOnlyIfThereIsOne) {
    begin();
    // TeamId and LastId are left out of the request as long as there is no team and no last entry,
    // not sent as empty values.
    chessSupplyMod().getHistoryList({}, ChessSupplyMod::ofTeam);
    EXPECT_TRUE(same(agree(16566), R"({"ActivityId":31,"Limit":20})"));
    crossChessMod().resetTeam({{"TeamId", "a"}});
    chessSupplyMod().getHistoryList({}, ChessSupplyMod::ofTeam, 5);
    EXPECT_TRUE(same(agree(16566), R"({"ActivityId":31,"Limit":20,"TeamId":"a","LastId":5})"));
}

TEST_F(ChessFloorTest, ADrawHasNoNumberTwiceAndNoMoreThanThereAre) {
    // Asking for 5 out of 3 returns the numbers 1 to 3 once each; the order is random, hence the
    // comparison as a permutation.
    EXPECT_TRUE(std::ranges::is_permutation(ChessAffairMod::getListRandom(3, 5), std::vector{1, 2, 3}));
    EXPECT_EQ(ChessAffairMod::getListRandom(9, 2).size(), 2u);
}

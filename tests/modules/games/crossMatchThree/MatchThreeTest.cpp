/*
 * Plays the cross-server match-three event through its modules, with the server's replies written
 * by hand. The fixture logs in, loads the tables and fetches the role data; open() then deals the
 * tutorial's chart as a normal game. The client plays a move itself, sends it and compares the
 * reply with its own result, so the cases turn on what happens when the two differ, when a reply
 * is lost or when it comes late. The rest covers settlement, grades, ranks, achievements, the pass
 * and the shop, which share the event's role data.
 */
#include "PayTest.h"
#include "configs/CfgManager.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/games/crossMatchThree/MatchThreeAchieveMod.h"
#include "modules/games/crossMatchThree/MatchThreeAwardMod.h"
#include "modules/games/crossMatchThree/MatchThreePlayMod.h"
#include "modules/games/crossMatchThree/MatchThreeShopMod.h"
#include "modules/games/crossMatchThree/grades.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/archive/ArchiveMod.h"

using namespace matchThree;

namespace {
constexpr Coord from{1, 4}, to{2, 4};    // a swap that stands on the tutorial's chart

class MatchThreeTest : public PayTest {
protected:
    MatchThreeTest() {
        login(Value::parse(R"({"TbRole": {"RoleLv": 15}, "TbResources": {"Silvers": 0}, "TbMinister": [{"Id": 1}],
            "TbItemUnlockTimes": [{"ItemType": 11, "ItemId": 8, "UnlockTimes": 9}],
            "CrossClearanceActivity": {"ActivityId": "m1", "StartTime": "2026-04-30 00:00:00", "EndTime": "2026-05-03 22:00:00",
                "AwardEndTime": "2026-05-05 00:00:00", "OpenTime": ["10:00:00", "22:00:00"], "RangeList": [[1, 3]], "PersonRank": 3}})"));
        setTable("TcCrossClearanceElementProb", tutorial()["ElementProb"].json().c_str());
        setTable("TcCrossClearanceElement", R"([{"Id": 3, "BaseScore": 10}, {"Id": 4, "BaseScore": 10}])");
        setTable("TcCrossClearanceLv",
            R"([{"Lv": 1, "NeedScore": 10, "Name": "A"}, {"Lv": 2, "NeedScore": 100, "Name": "S"}])");
        event().requestMainDialog();
        agree(19801, R"({"RoleData": {"MinisterId": 1}})");
    }

    static CrossMatchThreeMod& event() { return crossMatchThreeMod(); }
    static MatchThreeGameMod& table() { return matchThreeGameMod(); }
    static Value tutorial() { return cfgManager()["crossMatchThreeCfg"]["GUIDE"]; }
    // The copy keeps the merge out of the configuration, from which the tutorial is read again
    // later.
    static Value dealt() {
        const Value reply = tutorial()["GameData"].copy();
        reply.merge({{"Stat", 0}, {"Status", 2}, {"RandSeed", 5}, {"IsNewChart", true}});
        return reply;
    }
    void open() {
        matchThreePlayMod().open(1);
        answer(19802, dealt());
    }
    // What a server that agrees answers to the move that was just played.
    static Value agreement() {
        // To be called after the swap: the client has played the move by then, and its counts and
        // chart are what the server is to confirm.
        const Value reply = table().game()->counts();
        reply.merge({{"Stat", 0}, {"Chart", table().calChessMapData()}});
        return reply;
    }
    static void take(const char* json) { event().route(Value::parse(json)); }
};
}

TEST_F(MatchThreeTest, AMoveShowsAtOnceAndTheNextWaitsForItsCheck) {
    open();
    int ended = 0;
    EXPECT_FALSE(matchThreePlayMod().swap({8, 1}, {8, 2}));
    ASSERT_TRUE(matchThreePlayMod().swap(from, to, [&] { ended++; }));
    EXPECT_EQ(table().getGameData()["LeftStep"], 14);
    EXPECT_FALSE(matchThreePlayMod().swap({3, 4}, {3, 5}));

    // This seed already includes the draws of the move. The reply's 99 must not replace it,
    // because the client goes on drawing from its own state.
    const std::uint32_t seed = table().game()->random.seed;
    const Value reply = agreement();
    reply.merge({{"RandSeed", 99}, {"TotalScore", 40}, {"ReachAwardList", Value::parse("[[200, 0, 5]]")}});
    // Cells are counted from zero in the request, so {1, 4} goes out as [0,3].
    EXPECT_TRUE(same(answer(19804, reply),
        R"({"ActionId": 19804, "ActivityId": "m1", "LevelType": 1, "PointA": "[0,3]", "PointB": "[1,3]"})"));
    EXPECT_EQ(ended, 1);
    EXPECT_TRUE(matchThreePlayMod().takesMoves());
    EXPECT_EQ(table().game()->random.seed, seed);
    EXPECT_EQ(seasonMod().getSecondStageStatus(2016, "nowProgressValue"), 40);
    EXPECT_EQ(itemMod().getItemNum(200, 0), 5);
}

TEST_F(MatchThreeTest, AfterAMoveThatFailsTheGameIsTheServersAndPlaysOnAlike) {
    struct Case {
        Value (*spoil)(Value agreed);
        const char* logged;
        Value reopenedWith;
    };
    // A refused move is taken back without asking the server. After a lost reply, a different
    // chart or different counts, the client asks for the game again, and Scene tells which of the
    // three it was: 0, 1 or 2. In each case the game ends up as it was dealt, so the same swap can
    // be played in the next pass, and the callback runs once.
    const Case cases[] = {{[](Value) {
                               return Value{{"Stat", 1}, {"Info", "No."}};
                           },
                              "request is failed", {}},
        {[](Value) { return Value(); }, "request is failed", 0},
        {[](Value agreed) { return agreed["Chart"][8].set(8, 6), agreed; }, "Map data is error", 1},
        {[](Value agreed) { return agreed.add("Score", 1), agreed; }, "score or step is error", 2}};
    open();
    for (const auto& [spoil, logged, reopenedWith] : cases) {
        int ended = 0;
        matchThreePlayMod().swap(from, to, [&] { ended++; });
        answer(19804, spoil(agreement()));
        EXPECT_EQ(archiveMod().getCostumeData()["19804"]["Type"], logged);
        // A Value counts as true when it holds something, even 0, so the lost reply with Scene 0
        // is checked here and the refusal alone is passed over.
        if (reopenedWith) {
            EXPECT_FALSE(matchThreePlayMod().takesMoves());
            EXPECT_EQ(answer(19802, dealt())["Scene"], reopenedWith);
        }
        const Game game = *table().game(), servers = Game::of(dealt());
        EXPECT_TRUE(
            game.board == servers.board && game.random.seed == 5 && game.counts().sameContent(servers.counts()));
        EXPECT_EQ(ended, 1);
        EXPECT_FALSE(isAsked(19802) || isAsked(19804));
    }

    matchThreePlayMod().swap(from, to);
    // Agreement without a chart or counts does not match the move that was played, so the game is
    // asked for again. When that reply is lost too, there is no game left to move in.
    agree(19804);
    answer(19802);
    EXPECT_FALSE(matchThreePlayMod().swap(from, to)) << "the game could not be opened again";
}

TEST_F(MatchThreeTest, ALateAnswerDoesNotBringBackAGameThatThePlayerHasLeft) {
    using enum MatchThreePlayMod::Tool;
    const std::pair<int, std::function<void()>> moves[] = {
        {19804, [] { matchThreePlayMod().swap(from, to); }}, {19805, [] { matchThreePlayMod().use(hammer, from); }}};
    // The three replies are a lost one, a refusal and an agreement that does not match. In an open
    // game each would restore the board or ask for it again; after leave() they must do neither.
    for (const auto& [action, move] : moves)
        for (const Value& reply : {Value(), Value{{"Stat", 1}, {"Info", "No."}}, Value{{"Stat", 0}}}) {
            open();
            move();
            matchThreePlayMod().leave();
            answer(action, reply);
            EXPECT_FALSE(table().game() || isAsked(19802)) << action;
        }
}

TEST_F(MatchThreeTest, AfterALostSettlementTheServerTellsWhetherTheGameIsOpen) {
    open();
    matchThreePlayMod().settle();
    // Without a reply the client cannot know whether the settlement was carried out. It drops its
    // own game but leaves the level open until 19801 brings the server's status.
    answer(19806);
    EXPECT_FALSE(table().game());
    EXPECT_TRUE(event().isGameOpen(normalLevel));
    agree(19801, R"({"RoleData": {"NormalStatus": 1}})");
    EXPECT_FALSE(event().isGameOpen(normalLevel));
}

TEST_F(MatchThreeTest, TheFirstToolIsTakenUncheckedAndTheOthersArePlayedAndChecked) {
    using enum MatchThreePlayMod::Tool;
    open();
    // Copied before the tool is used, so that the server's game starts from the same board and
    // seed and fills the gap with the same pieces.
    Game servers = *table().game();
    servers.remove({{8, 8}}, table().rules());
    const Value reply = servers.counts();
    reply.merge({{"Stat", 0}, {"Chart", servers.board.chart()}, {"LeftItemList", Value::list({4, 1982, 2})}});
    matchThreePlayMod().use(hammer, {8, 8});
    EXPECT_TRUE(same(answer(19805, reply),
        R"({"ActionId": 19805, "ActivityId": "m1", "LevelType": 1, "ItemId": 1982, "Point": "[7,7]"})"));
    EXPECT_EQ(table().game()->board, servers.board);
    EXPECT_EQ(itemMod().getItemNum(4, 1982), 2);

    matchThreePlayMod().use(shuffle, {1, 1});
    // A chart of one cell would fail a comparison with the client's board. For this tool the chart
    // is taken as it comes, and play goes on.
    agree(19805, R"({"Chart": [[6]]})");
    EXPECT_EQ(table().game()->board.typeAt({1, 1}), 6);
    EXPECT_TRUE(matchThreePlayMod().takesMoves());

    // The login gave the player minister 1 alone. With minister 2 sent, the tool, the settlement
    // and the award are stopped before a request goes out.
    event().requestSendMinister(2);
    agree(19803, R"({"MinisterId": 2})");
    matchThreePlayMod().use(sweep, {1, 1});
    matchThreePlayMod().settle();
    matchThreeAwardMod().requestAllActiveAward();
    EXPECT_FALSE(isAsked(19805) || isAsked(19806) || isAsked(19840));
    EXPECT_EQ(toasts().back(), "Send a minister of your court first.");
}

TEST_F(MatchThreeTest, AForcedSettlementClosesBothLevelsAndStoresEveryAwardOnce) {
    // 2 is the status of a game that is open. It does not force a settlement by itself; that takes
    // the clock moved on to 10:00:00, when the event opens.
    event().setRoleData({{"NormalStatus", 2}, {"AdvanceStatus", 2}});
    EXPECT_FALSE(table().updateForceCal());
    setNow("2026-05-02 10:00:00");
    EXPECT_TRUE(table().updateForceCal() && event().isRefreshingData() && event().setCrossSetBtnRed());

    Value shown;
    table().requestSettleGameForce([&](const Value& reply) { shown = reply["Advance"]; });
    agree(19807,
        R"({"Normal": {"Status": 1, "AwardList": [], "SeasonScore": [[200, 0, 1]], "ReachAwardList": [[200, 0, 20]]},
        "Advance": {"Status": 3, "Score": 7, "SeasonScore": [[200, 0, 300]],
            "AwardList": [[200, 0, 4000], {"ItemType": 200, "ItemId": 0, "Count": 50000, "Extra": {"Lv": 2}}]}})");
    // Each award has a digit of its own, 1 + 20 + 300 + 4000 + 50000, so one that is lost or
    // stored twice shows in its place.
    EXPECT_EQ(itemMod().getItemNum(200, 0), 54321);
    EXPECT_TRUE(event().getRoleData()["NormalStatus"] == 1 && event().getRoleData()["AdvanceStatus"] == 3);
    EXPECT_EQ(table().getGameData()["Score"], 7);
    EXPECT_TRUE(shown["AwardList"][1]["Extra"] && shown["ExtraDestinyAward"]["Lv"] == 2);
    EXPECT_FALSE(table().updateForceCal() || event().setCrossSetBtnRed());
}

TEST_F(MatchThreeTest, TheTipShowsOnceForABoardNearTheTopGradeAndTheTutorialPutsTheGameAside) {
    setTable("ConfigEnvSet", R"({"CrossClearanceRemainStepTips": 15})");
    open();
    // The top grade needs 100. At 89 the score is still too far off, at 100 the grade is reached,
    // and 90 brings up the tip. The second 90 finds that it has been shown.
    for (const auto& [score, shows] : {std::pair(89, false), {100, false}, {90, true}, {90, false}}) {
        table().setGameData({{"Score", score}});
        EXPECT_EQ(bool(table().checkShowTip()), shows) << score;
    }
    table().replaceGuideData(false);
    // The tutorial has a score of 0 and a seed of 1. Ending it brings back the 90 set above and
    // the seed 5 that open() dealt.
    EXPECT_TRUE(table().game()->score == 0 && table().game()->random.seed == 1);
    table().replaceGuideData(true);
    EXPECT_TRUE(table().game()->score == 90 && table().game()->random.seed == 5);

    EXPECT_EQ(getProgressNum(getGradeLvCfgByScore(10)), (std::pair<std::int64_t, std::int64_t>(10, 90)));
    EXPECT_FALSE(getGradeLvCfgByScore(9).reached);
    EXPECT_EQ(getThisTimeMultiple(2, 6, 2).factor, 6);
    EXPECT_EQ(getThisTimeMultiple(1, 6, 2).factor, 1);
}

TEST_F(MatchThreeTest, ARankAwardWithoutAFlagIsClaimableButUnlitAndGoesWithItsEvent) {
    MatchThreeAwardMod& awards = matchThreeAwardMod();
    // 0 is not yet claimable, 1 claimable and 2 claimed. Once EndTime has passed the award can be
    // claimed even without HasAward, but the red dot waits until the server sends HasAward as 0.
    const auto status = [&] { return awards.getRankAwardData(MatchThreeAwardMod::personal)["AchieveStatus"]; };
    EXPECT_FALSE(event().getActivityData("PersonRank"));
    EXPECT_TRUE(event().getActivityStatus("Apply") && status() == 0);
    setNow("2026-05-04 12:00:00");
    EXPECT_TRUE(status() == 1 && !event().getRedPointStatus("Rank"));
    take(R"({"RoleData": {"HasAward": 0}})");
    EXPECT_TRUE(event().getRedPointStatus("Rank"));
    awards.requestRankListAward(1);
    agree(19830, R"({"AwardList": [[200, 0, 5]]})");
    EXPECT_TRUE(status() == 2 && !event().getRedPointStatus("Rank"));

    open();
    // A new ActivityId means another event, so the role data and the open game of the old one must
    // go.
    event().setActivityData({{"ActivityId", "m2"}});
    EXPECT_EQ(event().getRoleData().size(), 0);
    EXPECT_FALSE(table().game());
}

TEST_F(MatchThreeTest, AchievementsAndPassGoStepByStep) {
    take(
        R"({"TaskData": {"7": 15}, "RoleData": {"TotalScore": 10}, "ScoreStageCfg": [{"StageId": 1, "UnlockScore": 10}],
        "AchieveCfg": [{"AchieveType": 9026, "TaskType": 7, "TaskValue": 10}, {"AchieveType": 9026, "TaskType": 7, "TaskValue": 20},
            {"AchieveType": 9027, "TaskType": 7, "TaskValue": 10}]})");
    MatchThreeAchieveMod& achieve = matchThreeAchieveMod();
    // The count of 15 has passed the first step, 10, but not the second, 20. Once step 1 is
    // claimed the next one is still ahead and the red dot goes out.
    achieve.setOneKeyAchievementTaskRed();
    EXPECT_TRUE(achieve.getPersonalAchievementRed() && !achieve.getAlliesAchievementRed());
    achieve.requestReceiveAchieveRewared(9026, 7, 1);
    agree(19835, R"({"PersonTaskStatus": {"7": [1]}})");
    EXPECT_EQ(achieve.getAchievementBtnStatus(achieve.getAchievementTaskCfg(9026)[1]), StepState::ahead);
    EXPECT_FALSE(event().getRedPointStatus("Achievement"));

    matchThreeAwardMod().requestActiveAward(1);
    agree(19836, R"({"ActiveFreeAwardStat": [1]})");
    EXPECT_FALSE(event().getRedPointStatus("Active"));
    // The free award of stage 1 is taken, but the purchase unlocks another for the same stage,
    // which lights the red dot again.
    deliver(R"({"Stat": 5, "RechargeUnlock": {"UnlockId": 11}})");
    EXPECT_TRUE(event().getRedPointStatus("Active"));
}

TEST_F(MatchThreeTest, AHeadThatIsHeldOnlyLastsLonger) {
    MatchThreeShopMod& shop = matchThreeShopMod();
    setTable("TcItemHead", R"([{"ItemId": 8, "ForeverUnlockTimes": 2}])");
    take(
        R"({"RoleData": {"HighestLevelCost": 15}, "ShopCfg": [{"ShopId": 1, "AwardList": [[22, 8, 1]], "CostNum": 5, "BuyNum": 3}]})");
    EXPECT_TRUE(shop.hasRed() && !shop.checkExchange());
    setNow("2026-05-03 00:00:00");
    // The first exchange grants the head and the second moves its expiry from June to July, so one
    // head is held throughout. Two unlocks reach ForeverUnlockTimes, and the exchange closes
    // although 15 - 2 x 5 = 5 points would pay for a third.
    for (const int times : {1, 2}) {
        EXPECT_TRUE(shop.checkExchange());
        shop.requestHeadExchange("m1", shop.rows()[1]);
        answer(
            19832, {{"Stat", 0}, {"ItemUnlockTimes", {{"ItemId", 8}, {"UnlockTimes", times}}},
                       {"ItemAward", {{"ItemType", 22}, {"ItemId", 8}, {"Count", 1}, {"IsTimeLimit", 1},
                                         {"ExpireTime", times == 1 ? "2026-06-01 00:00:00" : "2026-07-01 00:00:00"}}}});
    }
    EXPECT_EQ(itemMod().getItemNum(22, 8), 1);
    EXPECT_EQ(itemMod().getItemInfo(22, 8)["ExpireTime"], "2026-07-01 00:00:00");
    // Unlock times belong to a type and an id together. The exchange names id 8 as well, but must
    // leave the 9 of type 11 as it was.
    EXPECT_EQ(itemMod().getItemUnlockTime(11, 8), 9);
    EXPECT_EQ(shop.points(), 5);
    EXPECT_FALSE(shop.checkExchange() || shop.hasRed());
}

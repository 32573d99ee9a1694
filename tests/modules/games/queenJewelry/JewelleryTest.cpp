#include "ClientTest.h"
#include "PayTest.h"
#include "engine/Loop.h"
#include "enum/ITEMTYPE.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/games/crossQueenJewelry/CrossQueenJewelryMod.h"
#include "modules/games/queenJewelry/QueenJewelryMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"

using enum jewellery::Direction;
using Names = std::vector<std::string>;
using Bar = JewelleryPlay::Bar;

namespace {
const char* const roleRecord = R"({"CurScore": 10, "ActiveValue": 5, "RandomSeed": 3, "ConcubineCfgId": 4,
    "GridData": {"11": 1, "21": 1}, "VitData": {"Remaining": 9}, "MergeRecordList": {"3": [5, 0]}})";
const char* const accepted = R"({"Result": [{"CheckResult": 1}]})";
const char* const upgraded = R"({"Result": [{"CheckResult": 1, "OverData": {}, "ScoreUpgrade": {"UpgradeScore": 50,
    "CurScore": 52, "RankRange": 30, "AwardList": [{"ItemType": 200, "ItemId": 0, "Count": 7},
    {"ItemType": 301, "ItemId": 4, "Count": 5, "Extra": {"IntimateLv": 3, "AddIntimate": 5, "Intimate": 1}}]}}]})";
const char* const crossBlock = R"({"ActivityId": "x1", "ActivityTime": ["2026-05-01 00:00:00", "2026-05-04 00:00:00"],
    "EndTime": "2026-05-03 00:00:00", "TimeRange": ["10:00:00", "22:00:00"], "FinalRank": 3, "ThemeId": 1,
    "FinalRange": [[1, 3], [4, 10]], "HasFinalAward": 0})";

class JewelleryTest : public PayTest {
protected:
    JewelleryTest() {
        logIn();
        const Value props = Value::table();
        for (int id = 1; id <= 10; id++)
            props.push({{"PropId", id}, {"Name", "P" + std::to_string(id)}, {"MergeScore", 2 * id}, {"ActiveValue", 1},
                {"IsCanCheatUpgrade", int(id != 4)}});
        for (const auto& tables : {jewellery::ofOwnServer.tables, jewellery::acrossServers.tables}) {
            setTable(tables.props, props.json().c_str());
            setTable(tables.bands, R"([{"BuildId": 1, "Score": 100, "PropRandomList": {"1": 1}}])");
            setTable(tables.thresholds, R"([{"Score": 50}])");
            setTable(tables.mergeAwards,
                R"([{"Num": 2}, {"Num": 5}, {}, {}, {}, {}, {}, {}, {"Num": 1}, {"Num": 2}, {"Num": 3}])");
            setTable(
                tables.stages, R"([{"StageId": 1, "ActivityScore": 5, "SpecialAwardList": [[3, 210, 1], [4, 2, 1]]},
                {"StageId": 2, "ActivityScore": 50, "SpecialAwardList": [[32, 10, 1], [301, 0, 5], [4, 2, 2]]}])");
        }
    }

    void logIn() {
        login({{"CrossQueenActivity", Value::parse(crossBlock)}, {"TbRole", {{"RoleLv", 15}}},
            {"TbTitle", Value::table()}, {"TbResources", {{"Silvers", 0}, {"Golds", 100}}},
            {"TbConcubine", Value::parse(R"([{"CfgId": 4, "IntimateLv": 2, "Intimate": 9}])")}});
    }
    static Value scene() { return {{"Stat", 0}, {"RoleRecord", Value::parse(roleRecord)}}; }
    void enter(Jewellery& game = own()) {
        game.play.enter();
        answer(game.edition.firstAction, scene());
    }
    static QueenJewelryMod& own() { return queenJewelryMod(); }
    static CrossQueenJewelryMod& cross() {
        if (crossQueenJewelryMod().props().size() == 0) crossQueenJewelryMod().syncQueenData(Value::parse(crossBlock));
        return crossQueenJewelryMod();
    }
    static Value vitality(const Jewellery& game = own()) { return game.getRoleRecord()["VitData"]["Remaining"]; }
    static int movesIn(const Value& sent) { return Value::parse(sent["MoveInfoList"].text()).size(); }
};
}

TEST_F(JewelleryTest, MovesShowAtOnceAndGoOutOneBatchAtATime) {
    enter();
    Heard heard({"update_queen_jewelry_Loading_View", "update_queen_jewelry_go_to_active_func"});
    EXPECT_FALSE(own().play.slide(up));
    for (const auto direction : {left, down, right}) EXPECT_TRUE(own().play.slide(direction));
    EXPECT_EQ(vitality(), 6);
    EXPECT_GE(own().getLocalData()["curScore"].integer(), 14);
    bool hasGoneOn = false;
    own().play.whenChecked([&] { hasGoneOn = true; });

    // From seed 3 the first draw is 1018897798, which names the 14th of the 15 empty places.
    EXPECT_TRUE(same(agree(16603, R"({"CheckResult": 1, "Result": [{"VitData": {"Remaining": 8, "ChargeAt": 77}}]})"),
        R"({"ActionId": 16603, "MoveInfoList": "[{\"Direction\":1,\"Pos\":\"34\",\"PropId\":1}]"})"));
    EXPECT_TRUE(same(own().getRoleRecord()["VitData"], R"({"Remaining": 6, "ChargeAt": 77})"));
    EXPECT_FALSE(hasGoneOn);
    EXPECT_EQ(heard.take(), Names());

    answer(16603, {{"Stat", 104}});
    EXPECT_FALSE(isAsked(16603));
    loop().advance(5);
    EXPECT_EQ(movesIn(agree(16603, accepted)), 2);
    EXPECT_TRUE(hasGoneOn);
    EXPECT_EQ(heard.take(), (Names{"update_queen_jewelry_Loading_View", "update_queen_jewelry_go_to_active_func"}));
}

TEST_F(JewelleryTest, AfterACheckThatFailsTheBoardIsTheServersAndNothingIsSpent) {
    const auto checked = [](int result, const Value& record = {}) -> Value {
        return {{"Stat", 0}, {"Result", Value::list({{{"CheckResult", result}, {"RoleRecord", record}}})}};
    };
    for (Jewellery* game : std::initializer_list<Jewellery*>{&own(), &cross()})
        for (const Value& reply : {Value(), Value{{"Stat", 1}, {"Info", "No."}}, checked(100), checked(0), checked(7),
                 checked(100, Value::parse(roleRecord)), checked(0, Value::parse(roleRecord))}) {
            SCOPED_TRACE(reply.json());
            const int check = game->edition.action(jewellery::Action::batch);
            enter(*game);
            const auto dealt = game->grid.board();
            game->play.slide(left);
            game->play.slide(down);
            bool hasGoneOn = false;
            game->play.whenChecked([&] { hasGoneOn = true; });
            const Value first = answer(check, reply.copy());
            if (!reply["Result"][1]["RoleRecord"]) {
                EXPECT_FALSE(game->play.slide(right));
                answer(game->edition.firstAction, scene());
            }

            EXPECT_TRUE(hasGoneOn);
            EXPECT_FALSE(isAsked(check));
            EXPECT_EQ(game->grid.board(), dealt);
            EXPECT_EQ(game->getLocalData()["curScore"], 10);
            EXPECT_EQ(vitality(*game), 9);
            game->play.slide(left);    // the generator is back at the server's seed, too
            EXPECT_TRUE(agree(check, accepted).sameContent(first));
        }
}

TEST_F(JewelleryTest, ABoardThatCannotBeLoadedAgainTakesNoMove) {
    enter();
    own().play.startAnew();
    answer(16604);
    answer(16601);
    EXPECT_EQ(own().play.bar(), Bar::noBoard);
    enter();
    EXPECT_EQ(own().play.bar(), Bar::none);
}

TEST_F(JewelleryTest, AnUpgradeBeatsTheGamesEndAndHoldsTheRestUntilItsBoxCloses) {
    enter();
    Value group;
    own().batches.boxes = {[&](const Value& shown) {
                               group = shown;
                               own().play.pause();
                           },
        [] { ADD_FAILURE(); }};
    own().play.slide(left);
    own().play.slide(down);
    agree(16603, upgraded);
    EXPECT_TRUE(same(
        group, R"({"curScore": 50, "rankRange": "30%", "itemAwardList": [{"ItemType": 200, "ItemId": 0, "Count": 7}],
        "tIntimate": {"IntimateLv": 3, "AddIntimate": 5, "Intimate": 1, "OldLv": 2, "LvUpFlag": true}})"));
    EXPECT_EQ(haremMod().getConcubineInfo(4)["IntimateLv"], 3);
    EXPECT_EQ(itemMod().getItemNum(200, 0), 7);
    EXPECT_EQ(own().getLocalData()["curScore"], 52);

    EXPECT_FALSE(isAsked(16603));
    own().play.resume();
    agree(16603, accepted);
    EXPECT_TRUE(isAsked(16601));    // the upgrade's score knew nothing of the second move
}

TEST_F(JewelleryTest, MovesBeyondTheGamesEndDoNotReachTheNextGame) {
    enter();
    own().play.slide(left);
    own().play.slide(down);
    own().play.startAnew();
    agree(16603, R"({"Result": [{"CheckResult": 1, "OverData": {"CurScore": 14}}]})");
    EXPECT_EQ(own().getOverData()["CurScore"], 14);
    answer(16601, scene());
    Heard heard({"update_queen_jewelry_cheat_data"});
    answer(16604, scene());
    EXPECT_EQ(heard.take().size(), 4u);
    EXPECT_FALSE(isAsked(16603));
}

TEST_F(JewelleryTest, MergeRecordsUnlockTheirAwards) {
    enter();
    JewelleryAwards& awards = own().awards;
    Value told = Value::table();
    const Listener listener([&](const Value& event) { told.push(event["index"]); });
    eventManager().addEventListener("update_queen_jewelry_unlock_award_view", listener);
    for (const int prop : {2, 3, 10, 10}) own().grid.updateMergeRecord(prop);
    EXPECT_TRUE(same(told, "[1, 2, 9, 10]"));
    EXPECT_TRUE(same(own().getLocalData()["mergeRecord"]["3"], "[5, 1]"));
    for (const auto& [id, status] : {std::pair(1, R"({"unlock": true})"), {2, R"({"unlock": true, "award": 0})"},
             {3, "{}"}, {10, R"({"unlock": true, "award": 0})"}, {11, "{}"}})
        EXPECT_TRUE(same(awards.getMergeRecordAwardStaus(id), status)) << id;

    Value shown;
    awards.getQueenJewelryUnlockData(10, [&](const Value& reply) { shown = reply; });
    EXPECT_TRUE(same(agree(16607, R"({"MergeAwardStat": [10], "AwardList": [{"ItemType": 301, "ItemId": 4, "Count": 1,
        "Extra": {"IntimateLv": 3, "Intimate": 0}}]})"),
        R"({"ActionId": 16607, "MergeId": 10})"));
    EXPECT_EQ(awards.getMergeRecordAwardStaus(10)["award"], 1);
    EXPECT_EQ(shown["Name"], "P10");
    EXPECT_EQ(shown["tIntimate"]["OldLv"], 2);
}

TEST_F(JewelleryTest, AClaimedAwardStaysClaimedWhenAReplyLeavesItOut) {
    enter(cross());
    cross().updateData({{"RoleRecord", Value::parse(R"({"MergeRecord": {"2": [4, 4]}, "MergeAwardStat": []})")}});
    EXPECT_TRUE(cross().awards.getMegerAwardRed());
    cross().awards.getQueenJewelryUnlockData(1);
    agree(19107, R"({"MergeAwardStat": [1]})");
    cross().play.startAnew();
    agree(19104, R"({"RoleRecord": {"CurScore": 0}})");
    EXPECT_FALSE(cross().awards.getMegerAwardRed());
}

TEST_F(JewelleryTest, ACheatTakesTheServersBoardAndCountsOnlyItsOwnUse) {
    setTable("TcItemQueenJewelryCheat", R"([{"ItemId": 1, "UseLimit": 3}, {"ItemId": 2, "UseLimit": 3}])");
    enter();
    Heard heard({"update_queen_jewelry_unlock_award_view", "update_queen_jewelry_cheat_clean"});
    own().requests.getUseCheatData(2, {{"Cells", Value::list({"11"})}});
    agree(16606, R"({"GridData": {"11": 2}, "CheatStat": {"1": 3, "2": 1}, "RemainItem": [9036, 2, 4],
        "MergeRecordList": {"2": [1, 1], "3": [5, 4]}, "OverData": {"CurScore": 10}})");
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_EQ((own().grid.board()[{1, 1}]), 2);
    EXPECT_EQ(own().getLocalData()["curScore"], 10);
    EXPECT_EQ(vitality(), 9);
    EXPECT_EQ(own().requests.getCheatItemRemainTimes(1), 3);
    EXPECT_EQ(own().requests.getCheatItemRemainTimes(2), 2);
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::CHEAT_ITEM, 2), 4);
    EXPECT_TRUE(own().requests.getOverDataFlag());
    for (const auto& [prop, mayRise] : {std::pair(2, true), {3, false}, {10, false}})
        EXPECT_EQ(own().requests.cheatUpGridDataflag(prop), mayRise);

    own().requests.getUseCheatData(2, Value::table());
    answer(16606);
    EXPECT_EQ(heard.take(), Names{"update_queen_jewelry_cheat_clean"});
}

TEST_F(JewelleryTest, TheSpecialTrackIsSummedByItemAndOpenedByItsPurchase) {
    enter();
    enter(cross());
    EXPECT_EQ(own().awards.getQueenJewelrySpecialAwardlist().size(), 4);
    EXPECT_EQ(own().awards.getQueenJewelrySpecialAwardlist()[1][1], 301);
    EXPECT_EQ(own().awards.getQueenJewelrySpecialAwardlist()[2][3], 3);

    for (const auto& [game, delivery] :
        {std::pair<Jewellery*, const char*>(&own(), R"({"Stat": 5, "RechargeUnlock": {"UnlockId": 1}})"),
            {&cross(), R"({"Stat": 5, "RechargeUnlock": {"UnlockId": 6}})"}}) {
        EXPECT_TRUE(game->awards.getActiveRed());
        game->awards.getQueenActiveAwardStatus(1);
        agree(game->edition.action(jewellery::Action::stageAward),
            R"({"ActiveFreeAwardStat": [1], "FreeAwardList": [[200, 0, 5]]})");
        EXPECT_FALSE(game->awards.getActiveRed());
        deliver(delivery);
        EXPECT_TRUE(game->awards.getActiveRed());
    }
    EXPECT_EQ(itemMod().getItemNum(200, 0), 10);
}

TEST_F(JewelleryTest, ARankAwardWaitsForTheAwardStageAndIsClaimedOnce) {
    JewelleryRanks& ranks = cross().ranks;
    ranks.getQueenJewelryActivityRank(2);
    EXPECT_TRUE(same(agree(19109, R"({"Rank": 3, "Score": 80})"),
        R"({"ActionId": 19109, "ActivityId": "x1", "RankType": 2, "Start": 0, "End": 9})"));
    EXPECT_EQ(seasonMod().getSecondStageStatus(2012, "nowProgressValue"), 80);
    EXPECT_EQ(ranks.queenJewelryRankActivityDate(2)["AchieveStatus"], 0);
    EXPECT_FALSE(cross().getCrossQueenRedStatus("rank"));

    setNow("2026-05-04 00:00:00");
    EXPECT_EQ(ranks.queenJewelryRankActivityDate(2)["AchieveStatus"], 1);
    EXPECT_TRUE(cross().getCrossQueenRedStatus("rank"));
    ranks.getQueenJewelryActivityAward(2);
    agree(19110, R"({"AwardList": [[200, 0, 5]], "NewSmallHeadId": 8})");
    EXPECT_EQ(ranks.queenJewelryRankActivityDate(2)["AchieveStatus"], 2);
    EXPECT_FALSE(cross().getCrossQueenRedStatus("rank"));
    EXPECT_EQ(itemMod().getItemNum(200, 0) + itemMod().getItemNum(ITEMTYPE::HEAD_ITEM, 8), 6);
}

TEST_F(JewelleryTest, ASyncFromBeforeTheClaimLightsNoDotAgain) {
    enter();
    own().ranks.setOneScoreRankAwardRedRot(true);
    EXPECT_TRUE(own().ranks.getEntranceRedStatus());
    own().ranks.getQueenJewelryActivityAward(1);
    agree(16610);
    own().ranks.setOneScoreRankAwardRedRot(true);
    EXPECT_FALSE(own().ranks.getEntranceRedStatus());
}

TEST_F(JewelleryTest, RecordsOutliveALoginButNotThePlayerOrTheEvent) {
    enter();
    enter(cross());
    EXPECT_EQ(cross().getQueenJewelryPropCfg(10)["Name"], "Moon Crown");
    EXPECT_EQ(cross().getCrossQueenJewlryBtnStage().left, 10 * 3600);
    cross().grid.setLCRandomSeed(1);
    cross().syncQueenData(Value::table());
    EXPECT_FALSE(cross().checkActivityExist());
    EXPECT_FALSE(cross().grid.lcRandom(6));
    EXPECT_EQ(cross().ranks.getAllRank(), 3);

    logout();
    logIn();
    EXPECT_EQ(vitality(), 9);
    EXPECT_EQ(vitality(cross()), 9);
    cross().syncQueenData({{"ActivityId", "x2"}});
    EXPECT_FALSE(cross().getRoleRecord());
    EXPECT_EQ(cross().ranks.getAllRank(), 0);
    EXPECT_EQ(cross().getThemeId(), "");

    logout();
    role = 8;
    logIn();
    EXPECT_FALSE(own().getRoleRecord());
}

TEST_F(JewelleryTest, AReplyAboutTheLastEventGivesOnlyItsAwards) {
    cross().batches.getMoveSceneData(Value::table());
    cross().ranks.getQueenJewelryActivityRank(2);
    cross().ranks.getQueenJewelryActivityAward(2, [](const Value&) { FAIL(); });
    cross().syncQueenData({{"ActivityId", "x2"}});
    agree(19103, R"({"Result": [{"CheckResult": 0, "RoleRecord": {"CurScore": 5}}]})");
    agree(19109, R"({"Rank": 3, "ActivityCfg": {"ActivityId": "x1"}})");
    agree(19110, R"({"AwardList": [[200, 0, 5]]})");
    EXPECT_EQ(cross().eventId(), "x2");
    EXPECT_FALSE(cross().getRoleRecord());
    EXPECT_EQ(cross().ranks.getAllRank(), 0);
    EXPECT_EQ(itemMod().getItemNum(200, 0), 5);
}

TEST_F(JewelleryTest, PillsAreTradedForItemsIntimacyAndScore) {
    enter(cross());
    itemMod().updateItemNum(ITEMTYPE::CHEAT_ITEM, 4, 12);
    EXPECT_FALSE(cross().getCrossSetRedStatus());
    setTable("TcCrossQueenJewelryExchange", R"([{"Id": 2, "UseItemList": [9036, 4, 10]}])");
    EXPECT_TRUE(cross().getCrossSetRedStatus());

    Value gains;
    cross().pills.getPillExchangeAward(2, [&](const Value& reply) { gains = reply["SpecialAwardList"]; });
    agree(19111, R"({"Rank": 2, "Score": 60, "RoleRecord": {"ActiveValue": 65}, "AwardList": [[200, 0, 5],
        {"ItemType": 301, "ItemId": 0, "Extra": {"IntimateLv": 2, "AddIntimate": 6, "Intimate": 15}}]})");
    EXPECT_TRUE(same(gains, R"({"AddIntimate": 6, "AddActiveValue": -60, "AddScore": 60})"));
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::CHEAT_ITEM, 4), 2);
    EXPECT_EQ(itemMod().getItemNum(200, 0), 5);
    EXPECT_EQ(haremMod().getConcubineInfo(4)["Intimate"], 15);
    EXPECT_FALSE(cross().getCrossSetRedStatus());
}

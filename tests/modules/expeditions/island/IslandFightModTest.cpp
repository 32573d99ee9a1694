/*
 * Checks island fights, bosses and buffs. Fight tests send an attack, answer it and follow the
 * split between what is booked at once and what is shown once the caller or the player goes on.
 * Boss tests watch the store of boss data, which dialog replies fill and which blows and pushed
 * news then change. The buff tests go without a server and compare calculated values with rows put
 * into the tables. Modules keep their state between the rounds of a loop, so the loops set up
 * again whatever the round before has changed.
 */
#include "modules/expeditions/island/IslandFightMod.h"

#include "IslandFixture.h"
#include "modules/expeditions/island/IslandBossMod.h"
#include "modules/expeditions/island/IslandGridMod.h"
#include "modules/expeditions/island/buffs.h"
#include "modules/session/data/DataMod.h"

using IslandFightModTest = IslandFixture;

TEST_F(IslandFightModTest, GuardsDealTheirDamageInTurnBeforeThePlayer) {
    setTable("TcCrossIslandDestinyAffair", R"([{"DestinyId": 1, "ImageId": 2, "FightPowerRatio": 200},
        {"DestinyId": 2, "ImageId": 1, "FightPowerRatio": 100}, {"DestinyId": 3, "ImageId": 2, "FightPowerRatio": 100},
        {"DestinyId": 4, "FightPowerRatio": 150}])");
    activity().set("ActivityBasePower", 100);
    hold(R"({"RoleFightPower": 1600, "DestinyGuardDict": {"1": 1, "2": 2, "3": 2}})");
    // Guard power is ratio times base times number held: 200, 200 and 200. Guards with the same
    // ImageId strike together, so image 1 deals up to 200 and image 2 up to 400, and the player
    // takes the rest. Of 500 that gives 200, 300 and 0; of 800 it gives 200, 400 and 200.
    for (const auto& [damage, split] : {std::pair(500, "[200, 300, 0]"), std::pair(800, "[200, 400, 200]")}) {
        const Value fight = IslandFightMod::getFightData({{"enemyAfterHp", 10}, {"enemyBeforeHp", 10 + damage}}),
                    dealt = Value::table();
        for (const Value& blow : fight["fightList"].items()) dealt.push(blow["HurtNum"]);
        EXPECT_TRUE(same(dealt, split));
        // The third blow is the player's own, with the guards' share taken out of his power: 1600
        // - 600 = 1000.
        EXPECT_TRUE(fight["fightList"][3]["FightPower"] == 1000 && same(fight["destinyList"], "[1, 2]"));
    }
    activity().set("ActivityBasePower", 1001);
    // 150 percent of 1001 is 1501.5, which is rounded down.
    EXPECT_EQ(island::getDestinyPower(4), 1501);
}

TEST_F(IslandFightModTest, AWonFightIsBookedAtOnceAndShownAfterTheCallersTurn) {
    hold(R"({"Gem": 5})");
    // Holds the continuation given to beforeListener, so the test decides when the fight may be
    // shown.
    Callback<> goOn;
    Value fight;
    islandFightMod().selfAtkPvp({.affairId = "p",
        .defenseRid = 21,
        .beforeListener = [&](Callback<> next) { goOn = next; },
        .endListener = [&](Value shown, Value) { fight = shown; }});
    const Value sent = agree(
        19309, R"({"AffairStatus": 0, "Damage": 70, "AddScore": 1, "AffairRecord": {"AffairType": 8, "PvpCfgId": 2,
        "SelectPvpDict": {"21": {"Hp": 0, "MaxHp": 90, "AlliesNo": 4, "NickName": "Hao"}}},
        "DefeatAward": {"ItemAwardList": [[200, 0, 9]], "AddGem": 3}})");
    EXPECT_TRUE(same(sent, R"({"ActionId": 19309, "ActivityId": 31, "AffairId": "p", "DefenseRid": 21})"));
    // Silver and gems (5 + 3) are booked before goOn is called; a caller who never goes on delays
    // only the display.
    EXPECT_TRUE(silver() == 9 && own()["Gem"] == 8 && islandGridMod().getNowUseData()["DealAwardList"].size() == 3);
    EXPECT_FALSE(shows("Hao"));
    goOn();
    closeBox();
    EXPECT_EQ(fight["enemyShow"]["nickName"], "[Zone 4]Hao");
    // Worked back from the reply: 0 left plus 70 damage. MaxHp, at 90, is not the starting health.
    EXPECT_EQ(fight["enemyBeforeHp"], 70);

    islandFightMod().selfAtkNpc({.affairId = "n"});
    // When a role record comes along it replaces the gems, so AddGem must not be added on top: 20,
    // not 23.
    agree(19308, R"({"AffairStatus": 0, "IslandRoleRecord": {"Gem": 20}, "DefeatAward": {"AddGem": 3}})");
    EXPECT_EQ(own()["Gem"], 20) << "the record has the gain in it";
}

TEST_F(IslandFightModTest, AnEnemyThatCannotBeFoughtOpensNoFight) {
    int told = 0;
    // Status 2 brings a toast, while an empty reply is turned away silently. Both reach the status
    // listener, and neither opens a fight.
    for (const char* reply : {R"({"AffairStatus": 2})", "{}"}) {
        islandFightMod().selfAtkPvp({.affairId = "p", .statusListener = [&](Value) { told++; }});
        agree(19309, reply);
    }
    EXPECT_EQ(toasts(), std::vector<std::string>{"This rival has left the island."});
    EXPECT_TRUE(told == 2 && !shows("damage"));
}

TEST_F(IslandFightModTest, PricesStayAtTheLastRow) {
    setTable("TcCrossIslandPvpChange",
        R"([{"ChangeNum": 1, "ItemList": [[203, 0, 5]]}, {"ChangeNum": 2, "ItemList": [[203, 0, 8]]}])");
    setTable("TcCrossIslandBossCost", R"([{"AtkNum": 1}, {"AtkNum": 2}])");
    // After 1 use the second row applies, and after 3 there is no fourth row, so the last one
    // stays in force. The remaining changes go on falling, to 2 - 3 = -1, whereas the remaining
    // boss attacks stop at 0 and MaxAtkFlag is set.
    for (const int made : {1, 3}) {
        islandGridMod().setCurrentAffair({{"AffairRecord", {{"PvpChangeCount", made}}}});
        islandMod().setIslandRoleData({{"BossAttackCount", {{"2", made}}}});
        const Value change = IslandFightMod::getIslandPvpChange(), attack = IslandBossMod::getBossFightCostVit(2);
        EXPECT_TRUE(change["CostNum"] == 8 && change["RemainTime"] == 2 - made);
        EXPECT_TRUE(attack["CostCfg"]["AtkNum"] == 2 && attack["RemainTime"] == int(made == 1));
        EXPECT_EQ(bool(attack["MaxAtkFlag"]), made == 3);
    }
}

TEST_F(IslandFightModTest, TheMarqueeGivesItsNewestFirstAndTheFlashesTheirOldest) {
    for (const char* entry : {"A", "B"}) {
        islandFightMod().setMarqueeInfo(entry);
        islandFightMod().setBloodFlashInfo(entry);
    }
    // One queue is read from its end and the other from its front. The fight flashes have a store
    // of their own and stay empty here.
    EXPECT_TRUE(islandFightMod().getMarqueeInfo() == "B" && islandFightMod().getBloodFlashInfo() == "A");
    EXPECT_FALSE(islandFightMod().getFightFlashInfo());
}

TEST_F(IslandFightModTest, ABlowChangesTheBossByItsStatus) {
    // Status 0 takes the new health from BattleInfo, 1 keeps the old one, 2 turns the entry into a
    // fallen boss and 4 empties it.
    const std::pair<int, const char*> cases[] = {{0, R"({"BossId": 2, "BossHp": 40})"},
        {1, R"({"BossId": 2, "BossHp": 90})"},
        {2, R"({"BossId": 2, "BossStatus": 2, "BossHp": 0, "BossMaxHp": 1, "Damage": 0, "OldBossHp": 1})"}, {4, "[]"}};
    for (const auto& [status, boss] : cases) {
        islandBossMod().getBossDialogData({});
        // Loaded again for every status, because the blow before has changed the entry.
        agree(19325, R"({"BossList": [{"BossId": 2, "BossHp": 90}, {"BossId": 77}]})");
        islandBossMod().atkIslandBoss(2, {});
        answer(19326, {{"Stat", 0}, {"BossStatus", status}, {"BattleInfo", {{"BossHp", 40}}}, {"Rank", 9},
                          {"AwardInfo", {{"AddGem", 1}}}});
        EXPECT_TRUE(same(islandBossMod().getIslandBossData()[2], boss)) << status;
    }
    // The rank in a boss reply goes to BossRank and leaves the event's own Rank at 3. Gems are
    // added in all four rounds, but only one of them counts as an attack.
    EXPECT_TRUE(own()["BossRank"] == 9 && own()["Rank"] == 3 && own()["Gem"] == 4 && own()["BossAttackCount"][2] == 1);
    EXPECT_EQ(islandBossMod().getIslandBossData().size(), 3);
}

TEST_F(IslandFightModTest, NewsOfABossOnlyLowerItsHealth) {
    islandBossMod().setIslandBossData({{"BossHp", 50}}, 1);
    int taken = 0;
    // For boss 1 at 50, equal health is ignored, 30 is taken, and 40 is ignored as older news.
    // Boss 2 has no entry in the store, so its news has no effect either.
    for (const auto& [id, hp] : {std::pair(1, 50), {1, 30}, {1, 40}, {2, 0}})
        islandBossMod().pushUpdateBossData({{"BossId", id}, {"BossHp", hp}}, [&] { taken++; });
    EXPECT_TRUE(taken == 1 && islandBossMod().getIslandBossData()[1]["BossHp"] == 30);
}

TEST_F(IslandFightModTest, BossesLeaveBeforeTheClosingAndSoonAfterTheirFall) {
    const Value alive = {{"BossHp", 1}}, dead = {{"BossHp", 0}, {"KillTime", "2026-05-01 21:50:00"}};
    setNow("2026-05-01 21:54:59");
    EXPECT_TRUE(IslandBossMod::checkBossDataList(alive) && IslandBossMod::checkBossDataList(dead));
    // For the fallen boss this is exactly five minutes after KillTime, and the limit itself no
    // longer counts as present.
    setNow("2026-05-01 21:55:00");
    EXPECT_FALSE(IslandBossMod::checkBossDataList(alive) || IslandBossMod::checkBossDataList(dead));
}

TEST_F(IslandFightModTest, BossAwardsAreSavedAtOnceAndShownOneAfterAnother) {
    islandMod().setIslandLocalData({{"WaitShowAward", true}});
    islandBossMod().getBossAtkAward();
    // The reply names boss 3 first, yet the box for boss 1 with rank 5 is shown first.
    agree(19327,
        R"({"BossAwardList": [{"BossId": 3, "Rank": 8, "AwardList": [[200, 0, 1]]}, {"BossId": 1, "Rank": 5, "AddGem": 2}]})");
    EXPECT_TRUE(silver() == 1 && own()["Gem"] == 2 && islandBossMod().getMyGetBossAward(3));
    EXPECT_FALSE(shows("rank"));
    islandBossMod().forceShowAwardPopups();
    // A second call while a box is open must neither open another nor queue the awards twice;
    // after two closings nothing is left.
    islandBossMod().forceShowAwardPopups();
    EXPECT_TRUE(shows("rank 5") && !shows("rank 8"));
    closeBox();
    EXPECT_TRUE(shows("rank 8"));
    closeBox();
    EXPECT_FALSE(shows("rank"));
}

TEST_F(IslandFightModTest, ABuffFollowsTheFirstRuleThatFitsIt) {
    setTable("TcMinister", R"([{"Id": 1, "Rarity": 3}, {"Id": 2, "Rarity": 3}, {"Id": 3, "Rarity": 3}])");
    // Minister 3 is owned but captured, so conditions that count ministers find only 1 and 2.
    hold(
        R"({"MinisterList": [1, 2, 3], "CaptureList": [{"MinisterId": 3}], "DestinyGuardDict": {"1": 14}, "UseBuffDict": {"10": 150, "11": 300}})");
    const struct {
        const char* row;
        double inForce, shown;
        bool holds;
    } cases[] = {
        {R"({"BuffType": 2, "AdditionType": 2, "AdditionValue": 55, "MinisterListLimit": [9]})", 16.5, 16.5, true},
        {R"({"BuffType": 5, "AdditionValue": 4, "ConditionParam": 2, "MinisterListLimit": [1, 3, 9]})", 0, 4, false},
        {R"({"BuffType": 7, "AdditionValue": 4, "ConditionParam": 2, "MinisterListLimit": [1, 2]})", 4, 4, true},
        {R"({"BuffType": 7, "AdditionValue": 4, "ConditionParam": 3})", 8, 4, true},
        {R"({"BuffType": 8, "AdditionValue": 4, "ConditionParam": 0})", 0, 0, true},
        {R"({"BuffType": 9, "AdditionValue": 2})", 60, 2, true},
        {R"({"BuffType": 10, "AdditionValue": 100})", 150, 150, true},
        {R"({"BuffType": 11, "AdditionValue": 100})", 0, 0, false}};
    setTable("TcCrossIslandBuff", "[]");
    for (const auto& [json, inForce, shown, holds] : cases) {
        const Value row = Value::parse(json);
        row.set("BuffId", 1);
        dataMod().getTcData("TcCrossIslandBuff").set(1, row);
        islandMod().setIslandRoleData({{"BuffDict", {{row["BuffType"].text(), {{"1", 3}, {"2", 1}}}}}});
        const Value effects = island::getRoleBuffDetailEffect()["BaseBuff"][1]["BuffData"];
        // Buff 2 is held as well but has no row in the table, so it must be left out. The check
        // stops the test here because the lines below read entry 1.
        ASSERT_EQ(effects.size(), 1) << json;
        EXPECT_EQ(effects[1]["FinalAddVale"].number(), inForce) << json;
        EXPECT_EQ(effects[1]["ShowValue"].number(), shown) << json;
        EXPECT_EQ(bool(effects[1]["Status"]), holds) << json;
    }
}

TEST_F(IslandFightModTest, ABuffsNameIsFilledInACopy) {
    setTable("TcCrossIslandBuff",
        R"([{"BuffId": 4, "BuffType": 5, "AdditionType": 2, "AdditionValue": 3, "ConditionParam": 2,
        "Name": "With {num2}: +{num}%"}])");
    // AdditionType 2 counts in tenths of a percent, so 3 is written as 0.3.
    EXPECT_EQ(island::getIslandBuffCfg(4)["InitDesc"], "With 2: +0.3%");
    // The title fills in the condition but keeps a marker where the value goes.
    EXPECT_EQ(island::getIslandBuffDetailTitle(5, 4, 2), "With 2: #{num}#");
    EXPECT_FALSE(dataMod().getTcData("TcCrossIslandBuff")[1]["InitDesc"]);
    // There is no row for buff 5, and the call still answers with a price.
    EXPECT_EQ(island::getIslandBuffCfg(5)["NeedGoldNum"], 30);
}

/*
 * Tests the battle module from finding an enemy to the result of the attack, along with the
 * helpers for line-ups, health bars and buffs. Each test joins the tournament first, since
 * requests and stored items carry its FightId 60. Route places server data in the stores without a
 * request, while agree answers a request and returns what was sent. Lists read with a number count
 * from 1.
 */
#include "modules/expeditions/crossFight/CrossFightBattleMod.h"
#include "modules/expeditions/crossFight/Tournament.h"
#include "modules/expeditions/crossFight/lineUps.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"

namespace {
using CrossFightBattleModTest = Tournament;
using namespace crossFight;
}

TEST_F(CrossFightBattleModTest, AnEncounterRunsFromTheSearchToTheAttack) {
    join();
    route(R"({"GroupScore": 100, "RedList": [1]})");
    crossFightBattleMod().getSearchEnemyData({});
    agree(20603, R"({"Vit": 0, "Affair": {"AffairId": 4}})");
    EXPECT_TRUE(isRed("FIGHT_TO_DO") && !isRed("VIT_RED"));
    // The AffairId of the stored encounter wins over the 9 passed in, so the request carries 4.
    // The attack further down does send its own 9.
    crossFightBattleMod().changeAttackEnemy({{"AffairId", 9}}, {});
    EXPECT_EQ(agree(20604, R"({"RemainItemList": [[203, 0, 70]]})")["AffairId"], 4);
    EXPECT_EQ(roleMod().getResource("Golds"), 70);
    Value shown;
    crossFightBattleMod().getAttackEnemyData(
        {{"AffairId", 9}, {"EnemyGradeId", 2}, {"AtkTeamDataList", Value::parse("[[1,0,0,0,0],[]]")}},
        [&](const Value& reply) { shown = reply["AwardList"]; });
    EXPECT_TRUE(same(agree(20605, R"({"AddScore": 30, "Rank": 2, "AwardList": [[9055, 1, 8], [200, 0, 5]]})"),
        R"({"FightId": 60, "ActivityId": 50, "AffairId": 9, "EnemyGradeId": 2, "AtkTeamDataList": "[[1,0,0,0,0],[]]", "IsSave": 0, "ActionId": 20605})"));
    EXPECT_TRUE(
        own()["GroupScore"] == 130 && own()["GroupRank"] == 2 && own()["OrdinaryCoin"] == 8 && !isRed("FIGHT_TO_DO"));
    // The 30 points won are put in front of the two listed awards, so the player sees three.
    EXPECT_TRUE(shown.size() == 3 && shown[1]["Count"] == 30);
}

TEST_F(CrossFightBattleModTest, ItemsAreCountedWhereTheyBelongAndOnlyIfTheReplyTells) {
    join();
    const Value use{{"num", 2}, {"itemType", 37}, {"itemId", 5}};
    // The first reply sets both items to 6. The empty one must leave them alone, so the sum stays
    // 12 instead of falling to 0.
    for (const char* reply : {R"({"RemainItemNum": 6})", "{}"}) {
        crossFightBattleMod().useLimitItemRecoverVit(use, {});
        EXPECT_TRUE(same(agree(20612, reply), R"({"FightId": 60, "Num": 2, "ActionId": 20612})"));
        crossFightBattleMod().useActtackItem(1, {});
        agree(20610, reply);
        EXPECT_EQ(itemMod().getItemNum(37, 5, 60) + itemMod().getItemNum(3, 136), 12);
    }
    // The key of the chosen enemy becomes its EnemyGradeId, and RevoltAffairId is passed on as
    // AffairId.
    const Value target = crossFightBattleMod().getActtackData(
        Value::parse(R"({"RevoltAffairId": 8, "SelectEnemyDict": {"3": {"N": 1}}})"));
    EXPECT_TRUE(same(target["Info"], R"({"N": 1, "EnemyGradeId": 3, "IsNpc": 0, "AffairId": 8})"));
}

// An entry holds an id and possibly more, and an empty entry stands for a free place. As ids, a
// team is filled up with zeros to five places, and missing teams become empty lists up to four.
TEST_F(CrossFightBattleModTest, LineUpsGoFromEntriesToIdsAndBack) {
    join();
    route(R"({"TeamData": {"1": [[1, "a"], [], [2]], "2": [[3], [4], [5], [6], [7]]}})");
    EXPECT_TRUE(same(getTeamMinisterId(), "[[1,0,2,0,0],[3,4,5,6,7],[],[],[]]"));
    EXPECT_FALSE(checkMinisterIsComplete(Value::parse("[[1,2,3,4,5],[6,0,0,0,0]]")));
    EXPECT_TRUE(checkMinisterIsComplete(Value::parse("[[1,2,3,4,5],[6,9,0,0,0]]")));
    const Value ids = Value::parse("[[],[4,0,1,0,0],[],[],[]]");
    EXPECT_TRUE(same(editMinisters(ids, own()["TeamData"]), R"([[],[[4],[],[1,"a"],[],[]],[],[],[]])"));
    // Saving closes gaps: minister 1 moves from the third place to "2", and the second team
    // becomes teamId 1 because the first is empty.
    updateAtkMinisters(ids, LineUp::saved);
    EXPECT_TRUE(same(own()["TeamData"], R"([{"1": [4], "2": [1, "a"], "teamId": 1}])"));
}

// A bar holds full health, the share left, a level-like third value and the health left. For an
// NPC defender the end is read from 3 and 4, so 4 / 80 = 0.05. For a player it is read from 9 and
// 20, so 20 / 80 = 0.25. An empty slot gives zeros.
TEST_F(CrossFightBattleModTest, HealthIsReadByWhoTheMemberIs) {
    join();
    route(
        R"({"IsNpc": 1, "BattleAtkTeam": [[[0,80,3,4,0,0,0,0,9,20]]], "BattleDefTeam": [[[0,80,3,4,0,0,0,0,9,20]]]})");
    const auto bar = [](bool atStart, bool isDefender, int slot = 1) {
        return crossFightBattleMod().getCrossFightBattleBloorData(atStart, {isDefender, 1, slot}, true);
    };
    EXPECT_TRUE(same(bar(true, true), "[80, 1, 3, 80]"));
    EXPECT_TRUE(same(bar(false, true), "[80, 0.05, 3, 4]"));
    EXPECT_TRUE(same(bar(false, false), "[80, 0.25, 9, 20]"));
    EXPECT_TRUE(same(bar(true, false, 2), "[0, 0, 0, 0]"));
    route(R"({"ActtackStatus": 1})");
    EXPECT_TRUE(same(bar(false, true), "[80, 0.25, 9, 20]")) << "a counter-attack is against a player";
}

// Buff 4 is held 3 times at 0.25, giving 0.75, and buff 5 has no row and adds nothing. Of the two
// CostScore rows, 8 is used.
TEST_F(CrossFightBattleModTest, BuffsAndTalentsAddUp) {
    join();
    setTable("TcCrossBuff", R"([{"BuffType": 1, "BuffId": 4, "AddValue": 0.25},
        {"BuffType": 2, "Ext": {"MatchType": 1, "CostScore": 5}}, {"BuffType": 2, "Ext": {"MatchType": 1, "CostScore": 8}}])");
    route(R"({"MatchType": 1, "PvPRoleBuff": {"1": {"4": 3, "5": 1}, "2": {}}})");
    EXPECT_TRUE(same(crossFightBattleMod().getCrossFightBuffNum(), "[0.75, 8]"));
    crossFightBattleMod().gotoTeamBattleScene({});
    agree(20607, R"({"SelfTalentBuff": {"1": 1.5}, "TeamTalentBuff": {"2": 1.25, "3": 2}})");
    // Talents are stored as factors and returned as the part above 1, so 1.5 gives 0.5. Minister 3
    // has the larger team talent, but he is not in the list, so 2 is the holder with 0.25.
    const auto [ofOwn, team, holder] = crossFightBattleMod().getCrossFightMinisterAddNum(1, Value::list({1, 2}));
    EXPECT_TRUE(ofOwn == 0.5 && team == 0.25 && holder.integer() == 2);
}

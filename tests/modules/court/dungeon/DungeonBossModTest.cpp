/*
 * Takes a dungeon boss from its arrival to its defeat and checks who is sent next, what a victory
 * pays and how a minister is brought back. The fixture brings boss 4 by an answered request, after
 * the tables and the login that it draws on. Replies carry the whole list of ministers who have
 * attacked, and the next fighter is worked out from that list, the saved order and a choice by
 * hand.
 */
#include "modules/court/dungeon/DungeonBossMod.h"
#include "ClientTest.h"
#include "modules/ministers/minister/pickerOrder.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "ui/Finger.h"

namespace {
class DungeonBossModTest : public ClientTest {
protected:
    DungeonBossModTest() {
        setTable("TcDungeonBoss", R"([{"Id":4,"Name":"Khan"}])");
        dataMod().getTcData().set("ConfigEnvSet", {{"MinisterAttackDungeonBossTimesLimit", 2}});
        login(Value::parse(R"({"TbRoleDungeon":{"Progress":0},"TbMinister":[{"Id":1,"FightPower":10},
            {"Id":2,"FightPower":30},{"Id":3,"FightPower":20}]})"));
        boss.requestBossData();
        answer(11303, Value::parse(R"({"Stat":0,"BossId":4,"HP":90,"AttackedMinister":[]})"));
    }
    DungeonBossMod& boss = dungeonBossMod();
};
}

TEST_F(DungeonBossModTest, MinistersAttackInTurnUntilTheBossIsBeaten) {
    EXPECT_EQ(boss.getTbDungeonBoss()["cfg"]["Name"], "Khan");
    EXPECT_EQ(boss.getCurFightMinister()["Id"], 1) << "the weakest before anybody chose an order";
    // Order 1 puts the strongest first, here minister 2 with 30.
    savePickerOrder(1);
    EXPECT_EQ(boss.getCurFightMinister()["Id"], 2);
    // A choice by hand goes before the order, until that minister has attacked.
    boss.chooseAttackMinister({{"ministerId", 3}});
    EXPECT_EQ(boss.getCurFightMinister()["Id"], 3);
    boss.attackBoss(3);
    answer(11304, Value::parse(R"({"Stat":0,"HP":50,"AttackedMinister":[3,2]})"));
    EXPECT_EQ(boss.getCurFightMinister()["Id"], 1);
    EXPECT_FALSE(boss.canDispatch(3));

    Value told;
    boss.attackBoss(1, [&](Value reply) { told = reply; });
    // Health 0 removes the boss, pays the award of the level and stores the new progress.
    answer(11304, Value::parse(R"({"Stat":0,"HP":0,"Progress":10101,
        "NextLevelData":{"Awards":[{"ItemType":3,"ItemId":7,"Count":5}]}})"));
    EXPECT_TRUE(told);
    EXPECT_EQ(itemMod().getItemNum(3, 7), 5) << "the level pays, too";
    EXPECT_EQ(dataMod().getRoleData("TbRoleDungeon")["Progress"], 10101);
    EXPECT_FALSE(boss.getTbDungeonBoss());
    boss.requestBossData();
    answer(11303, Value::parse(R"({"Stat":0,"BossId":5,"AttackedMinister":[1,2,3]})"));
    EXPECT_FALSE(boss.getCurFightMinister());
}

TEST_F(DungeonBossModTest, ATokenBringsAMinisterBackWhileTheLimitAllows) {
    // The limit is 2: after one attack the minister can recover, after the second he cannot.
    for (const bool canRecover : {true, false}) {
        boss.attackBoss(2);
        answer(11304, Value::parse(R"({"Stat":0,"HP":50,"AttackedMinister":[2]})"));
        EXPECT_EQ(boss.canRecover(2), canRecover);
    }
    boss.recoverMinister({{"ministerId", 2}});
    passTime(200);
    // This tap must spend nothing. The request answered below belongs to the second try, made with
    // two tokens.
    tapText("OK");    // there is no token
    itemMod().addItemNum(3, 9, 2);
    boss.recoverMinister({{"ministerId", 2}});
    passTime(200);
    tapText("OK");
    EXPECT_EQ(answer(11306, Value::parse(R"({"Stat":0,"AttackedMinister":[],"FightToken":1})"))["MinisterId"], 2);
    EXPECT_TRUE(boss.canDispatch(2));
    // FightToken is the number left, not the number spent.
    EXPECT_EQ(itemMod().getItemNum(3, 9), 1);
}

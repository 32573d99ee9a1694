/*
 * Plays the boss module against scripted replies: a test starts a request, agree() answers that
 * action with the given fields and returns what was sent, and the assertions read the stored
 * record. A test that needs a boss calls enter() first, because later replies are merged into the
 * record it brings. Most cases turn on order, such as a choice or a new visit that falls between a
 * request and its reply.
 */
#include "modules/court/boss/BossMod.h"
#include "ClientTest.h"
#include "modules/player/item/ItemMod.h"

#include <set>

namespace {
class BossModTest : public ClientTest {
protected:
    void enter(const char* record) {
        if (!dataMod().getNowTime()) login();
        boss.enterBoss();
        agree(11501, record);
    }
    BossMod& boss = bossMod();
};
}

TEST_F(BossModTest, EachMinisterAttacksOnce) {
    // Minister 11 is the stronger with 900 but has already attacked, so 12 is sent.
    enter(R"({"AttackMinister":0,"MinisterList":[[11,900],[12,800]],"AttackedMinister":[11]})");
    boss.fightToBoss();
    EXPECT_EQ(agree(11503, "{}")["MinisterId"], 12);
    EXPECT_TRUE(same(boss.getBossData("AttackedMinister"), "[11,12]"));
    EXPECT_FALSE(boss.getDispatchMinister());
    boss.recoverMinister({{"ministerId", 11}});
    // The reply's list replaces the stored [11,12], which leaves 11 free to be sent again.
    agree(11507, R"({"AttackedMinister":[12]})");
    EXPECT_EQ(boss.getDispatchMinister(), 11);
}

TEST_F(BossModTest, TheOneWhoWasSentHasAttacked) {
    enter(R"({"AttackMinister":12,"MinisterList":[[11,900],[12,800],[13,700]],"AttackedMinister":[]})");
    boss.fightToBoss();
    // The choice changes while the attack of 12 is unanswered. The reply must be booked to 12, and
    // must not use up the choice of 13.
    boss.chooseAttackMinister({{"ministerId", 13}});
    agree(11506, R"({"AttackMinister":13})");
    EXPECT_EQ(agree(11503, "{}")["MinisterId"], 12);
    EXPECT_TRUE(same(boss.getBossData("AttackedMinister"), "[12]"));
    boss.fightToBoss();
    EXPECT_EQ(agree(11503, "{}")["MinisterId"], 13) << "chosen while the first attack was on its way";
    EXPECT_EQ(boss.getDispatchMinister(), 11) << "the choice is used up";
}

TEST_F(BossModTest, ABossWhoseHealthRisesIsANewOne) {
    enter(R"({"HP":20})");
    Heard heard{"boss_comes"};
    // The health goes from 20 to 0, stays at 0, then rises to 500, and just the rise raises the
    // event.
    for (const auto& [health, comes] : {std::pair{R"({"HP":0})", 0u}, {R"({"HP":0})", 0u}, {R"({"HP":500})", 1u}}) {
        boss.timedAskBossData();
        agree(11502, health);
        EXPECT_EQ(heard.take().size(), comes) << health;
    }
}

TEST_F(BossModTest, AMinisterRecoversOnce) {
    // 11 has attacked once and may recover. 12 has two attacks, 13 is not in the attacked list,
    // and 14 has no attack count.
    enter(R"({"MinisterList":[[11,900]],"AttackedMinister":[11,12,14],"MinisterAttackTime":{"11":1,"12":2,"13":1}})");
    for (const auto& [minister, canRecover] : {std::pair{11, true}, {12, false}, {13, false}, {14, false}})
        EXPECT_EQ(boss.canRecover(minister), canRecover) << minister;
    EXPECT_FALSE(boss.ifCanStart());
    boss.setCanStart(true);
    EXPECT_TRUE(boss.ifCanStart()) << "after a recovery";
}

TEST_F(BossModTest, AttacksEarnPointsToExchange) {
    enter(R"({"Point":0,"CanUsePoint":0})");
    for (const char* attack : {R"({"AttackPoint":30})", R"({"AttackPoint":20})"}) {
        boss.fightToBoss();
        agree(11503, attack);
    }
    EXPECT_EQ(boss.getBossData("CanUsePoint"), 50);
    Value told;
    const Listener onExchange([&](const Value& reply) { told = reply; });
    eventManager().addEventListener("boss_exchange", onExchange);
    boss.exchange({{"ItemCfgId", 4}});
    // RemainPoint replaces the 50 usable points with 10, while the earned total in Point stays at
    // 50. The listener also gets the ItemCfgId of the request, which the reply lacks.
    agree(11505, R"({"Item":{"ItemType":3,"ItemId":9,"Count":2},"RemainPoint":10})");
    EXPECT_EQ(told["ItemCfgId"], 4);
    EXPECT_EQ(itemMod().getItemNum(3, 9), 2);
    EXPECT_EQ(boss.getBossData("CanUsePoint"), 10);
    EXPECT_EQ(boss.getBossData("Point"), 50);
}

TEST_F(BossModTest, APollChangesOnlyAKnownBoss) {
    enter(R"({"HP":9,"MaxHP":10})");
    int polls = 0;
    boss.listener = [&](const Value&) { ++polls; };
    boss.timedAskBossData();
    agree(11502, R"({"HP":8})");
    EXPECT_EQ(boss.getBossData("HP"), 8);
    EXPECT_EQ(boss.getBossData("MaxHP"), 10);
    boss.timedAskBossData();
    answer(11502, {{"Stat", 1}, {"Info", "He sleeps."}});
    EXPECT_TRUE(toasts().empty()) << "or it would be told every few seconds";
    boss.timedAskBossData();
    // Entering again while a poll is on its way drops the old record, so the late reply finds
    // nothing to change and does not reach the listener.
    boss.enterBoss();
    agree(11502, R"({"HP":7})");
    EXPECT_FALSE(boss.getBossData("HP"));
    EXPECT_EQ(polls, 1);
}

TEST_F(BossModTest, FourNamesAreDrawn) {
    for (const auto& [names, drawn] :
        {std::pair{"[]", 0u}, {R"(["a","b"])", 2u}, {R"(["a","b","c","d","e","f","g"])", 4u}}) {
        // A set drops duplicates, so its size matches only if the drawn names all differ.
        std::set<std::string> different;
        for (Value name : BossMod::getPlayerName(Value::parse(names)).items()) different.insert(name.text());
        EXPECT_EQ(different.size(), drawn);
    }
}

/*
 * Drives the hunt through its request module: a test asks, hands over a reply, and then reads what
 * the hunt module made of it. The noon hunt goes through monsters scene by scene and the night
 * hunt is against a boss; which one is on decides the end time, the ministers who may fight and
 * the type sent with requests. Shop prices, score, recovery and the button outside the hunt rest
 * on the same stored record. Most steps need the reply to 14101 first, since it brings that
 * record.
 */
#include "modules/court/hunt/HuntMod.h"
#include "ClientTest.h"
#include "enum/HUNT_TYPE.h"
#include "enum/ITEMTYPE.h"
#include "modules/court/hunt/HuntRequestMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"

namespace {
class HuntModTest : public ClientTest {
protected:
    // Logs in only if no login has set the server time yet, so that ministers or items given by an
    // earlier login() in the test survive.
    void enter(const char* record) {
        if (!dataMod().getNowTime()) login();
        huntRequestMod().askHuntData();
        agree(14101, record);
    }
    HuntMod& hunt = huntMod();
};

// Monsters: two in the first scene, one in the second
constexpr const char* scenes = R"([{"Id":1,"KillMonsterTaskNum":2},{"Id":2,"KillMonsterTaskNum":1}])";
constexpr const char* monsters =
    R"([[{"SceneId":1,"MonsterId":1},{"SceneId":1,"MonsterId":2}],[{"SceneId":2,"MonsterId":1}]])";
}

TEST_F(HuntModTest, AfterTheLastMonsterOfASceneComesTheNextScene) {
    setTable("TcHuntSceneInfo", scenes);
    setTable("TcHuntMonsterInfo", monsters);
    struct Case {
        const char* hunt;
        std::int64_t scene, monster, killed;
    };
    for (const auto& [record, scene, monster, killed] : {
             // A fallen monster gives way to the next: with monster 1 at 0 Hp the answer is
             // monster 2. The last two records differ in AwardStatus alone. Once the award is
             // taken, scene 2 begins at monster 1 and the kills read 0 instead of the stored 2.
             Case{R"({"CurrentScene":1,"CurrentMonster":1,"CurrentMonsterHp":5,"KilledMonsterNum":0})", 1, 1, 0},
             {R"({"CurrentScene":1,"CurrentMonster":1,"CurrentMonsterHp":0,"KilledMonsterNum":1})", 1, 2, 1},
             {R"({"CurrentScene":1,"CurrentMonster":2,"KilledMonsterNum":2})", 1, 2, 2},    // its award waits
             {R"({"CurrentScene":1,"CurrentMonster":2,"KilledMonsterNum":2,"AwardStatus":1})", 2, 1, 0},
         }) {
        enter(("{\"RoleHunt\":" + std::string(record) + "}").c_str());
        const HuntMod::Monster current = hunt.getCurHuntSceneMonsterId();
        EXPECT_EQ(current.scene, scene) << record;
        EXPECT_EQ(current.monster, monster) << record;
        EXPECT_EQ(hunt.getRoleHuntInfo("KilledMonsterNum"), killed) << record;
    }
    EXPECT_EQ(hunt.getMaxSceneMonsterNum(), 2);
}

TEST_F(HuntModTest, ARewardedNoonHuntIsTheBossHunt) {
    const char* lists = R"({"NextHuntType":1,"NoonEndTime":"2026-05-01 13:00:00","NightEndTime":"2026-05-01 21:00:00",
        "RoleHunt":{"MinisterNoonHuntList":[1,2],"MinisterNoonRecoverList":[2,3],"MinisterNightHuntList":[3]}})";
    enter(lists);
    // Minister 1 has fought at noon and must recover, 2 has fought and recovered, and 3 has fought
    // only at night, which does not count yet.
    for (const auto& [minister, status] : {std::pair{1, HUNT_MINISTER_STATUS::RECOVERY},
             {2, HUNT_MINISTER_STATUS::WAITING}, {3, HUNT_MINISTER_STATUS::ATK}})
        EXPECT_EQ(hunt.getMinisterFightStatus(minister), status) << minister;
    // NextHuntType still says 1. The reward alone switches to the night's end time and lists, so
    // minister 3 now needs recovery and the request carries the boss type.
    hunt.updateRoleHunt({{"IsReward", 1}});
    EXPECT_EQ(hunt.getHuntEndTime(), "2026-05-01 21:00:00");
    EXPECT_EQ(hunt.getMinisterFightStatus(3), HUNT_MINISTER_STATUS::RECOVERY);
    huntRequestMod().recoverMinister(3);
    EXPECT_EQ(answer(14106)["HuntType"], HUNT_TYPE::BOSS);
}

TEST_F(HuntModTest, TheAutomaticFightSparesTheStrong) {
    struct Case {
        const char* hunt;
        std::vector<int> powers;    // of the ministers 1, 2, 3
        int sent;
    };
    const char* noon = R"({"NextHuntType":1,"RoleHunt":{"CurrentMonsterHp":20000}})";
    const char* night = R"({"NextHuntType":2})";
    // At noon the weakest minister able to fell the monster goes, if little power is wasted: 25000
    // against 20000 Hp is accepted. With 30000, or when nobody is strong enough, the weakest of
    // all goes instead. At night the first in sorting order is sent, here the strongest.
    for (const auto& [record, powers, sent] : {
             Case{noon, {80000, 25000, 12000}, 2},
             {noon, {80000, 30000, 12000}, 3},    // the second would waste 10000
             {noon, {19000, 18000, 12000}, 3},
             {noon, {80000, 30000}, 2},
             {night, {80000, 25000, 12000}, 1},
             {R"({"NextHuntType":1,"RoleHunt":{"MinisterNoonHuntList":[1,2]}})", {80000, 30000}, 1},
         }) {
        const Value ministers = Value::table();
        for (int power : powers) ministers.push({{"Id", ministers.size() + 1}, {"FightPower", power}});
        login({{"TbMinister", ministers}});
        enter(record);
        EXPECT_EQ(hunt.getAutoFightMinisterId(), sent) << record << powers[1];
    }
    // The night choice follows the order the player picked for the minister list, so reversing it
    // sends minister 2 with 30000 rather than 1 with 80000.
    archiveMod().getLocalData().set("ministerBoxSortType", -1);
    enter(night);
    EXPECT_EQ(hunt.getAutoFightMinisterId(), 2) << "from the weakest";
}

TEST_F(HuntModTest, PricesRiseWithEveryExchange) {
    setTable("TcHuntShop",
        R"([{"Id":1,"NeedHuntScore":100,"IncreasingRate":0.1},{"Id":2,"NeedHuntScore":100,"IncreasingRate":0.15}])");
    enter(R"({"RoleHunt":{"ItemExchangeTimeByScore":{"1":2,"2":1}}})");
    // The price grows by the rate for each exchange already made and loses its fraction: 100 * 1.1
    // * 1.1 = 121, and 100 * 1.15 falls just below 115 in floating point.
    EXPECT_EQ(hunt.getItemNeedScore(1), 121);
    EXPECT_EQ(hunt.getItemNeedScore(2), 114) << "114.99...";
    EXPECT_EQ(hunt.getItemNeedAllScore(1, 3), 254);
    EXPECT_EQ(hunt.getItemNeedAllScore(1, 1), 121);
    // One exchange costs 121 and two cost 121 + 133 = 254, so 250 pays for one. The last argument
    // caps the count however much score there is.
    EXPECT_EQ(hunt.getItemcanChangeCount(250, 1, 5), 1);
    EXPECT_EQ(hunt.getItemcanChangeCount(1000, 1, 2), 2);
    EXPECT_EQ(hunt.getItemcanChangeCount(250, 1, 0), 0);
}

TEST_F(HuntModTest, TheEndOfAHuntIsToldOnce) {
    enter(R"({"NextHuntType":1,"NoonEndTime":"2026-05-01 13:00:00"})");
    Heard heard({"hunt_type_change"});
    hunt.checkHuntTypeStatus();
    setNow("2026-05-01 13:00:01");
    // This check finds the noon hunt over and tells it. The next one must stay silent, and so must
    // the check after the night hunt has arrived, whose end is still ahead.
    hunt.checkHuntTypeStatus();
    hunt.checkHuntTypeStatus();
    agree(14101, R"({"NextHuntType":2,"NightEndTime":"2026-05-01 21:00:00"})");
    hunt.checkHuntTypeStatus();
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_EQ(toasts().size(), 1u);
}

TEST_F(HuntModTest, WhileNoOtherHuntIsKnownTheServerIsAskedRarely) {
    constexpr const char* over = R"({"NextHuntType":1,"NoonEndTime":"2026-05-01 11:00:00"})";
    enter(over);
    int asked = 0;
    // The first check asks and is refused, the checks 1 and 59 seconds later stay quiet, and the
    // one after a full minute asks again. Without the pause each check would send a request.
    for (const char* now :
        {"2026-05-01 12:00:00", "2026-05-01 12:00:01", "2026-05-01 12:00:59", "2026-05-01 12:01:00"}) {
        setNow(now);
        hunt.checkHuntTypeStatus();
        if (!isAsked(14101)) continue;
        answer(14101, asked++ == 0 ? Value{{"Stat", 1}} : Value::parse(over));
    }
    EXPECT_EQ(asked, 2) << "also after a refusal";
}

TEST_F(HuntModTest, ScoreOfAnAttackIsShownAndThatOfAwardsIsAdded) {
    login();
    itemMod().saveAwardList(Value::parse("[[9006,0,50]]"));    // nothing is known yet that it could be added to
    enter(R"({"RoleHunt":{"HuntTotalScore":100,"CanUseScore":10}})");
    Value shown;
    huntRequestMod().atkHuntMonster(4, [&](const Value& reply) { shown = reply["AwardList"]; });
    // CanUseScore 15 already contains the 5 of AddScore, which is turned into an award entry for
    // display. Adding it once more would give 20. The 50 handed out afterwards raise both scores.
    agree(14104, R"({"AddScore":5,"RoleHunt":{"CanUseScore":15}})");
    EXPECT_TRUE(same(shown, R"([{"ItemType":9006,"ItemId":0,"Count":5}])"));
    EXPECT_EQ(hunt.getRoleHuntInfo("CanUseScore"), 15);
    itemMod().saveAwardList(Value::parse("[[9006,0,50]]"));
    EXPECT_EQ(hunt.getRoleHuntInfo("CanUseScore"), 65);
    EXPECT_EQ(hunt.getRoleHuntInfo("HuntTotalScore"), 150);
}

TEST_F(HuntModTest, TheBossFallsAndItsRankAwardIsClaimedOnce) {
    enter(R"({"NextHuntType":2,"NightBoss":{"Hp":100,"MaxHp":100},"HuntTips":{"Type":0}})");
    int calls = 0;
    const Reply count = [&](const Value&) { ++calls; };
    huntRequestMod().getBossRankAward(count);
    EXPECT_EQ(calls, 1) << "no award, no request";
    huntRequestMod().atkHuntBoss(4);
    // Hp below zero is stored as 0, and MaxHp, which the reply leaves out, keeps its value.
    agree(14110, R"({"Hp":-30,"Rank":3,"HuntTips":{"Type":1}})");
    EXPECT_EQ(hunt.getNightBossInfo("Hp"), 0);
    EXPECT_EQ(hunt.getNightBossInfo("MaxHp"), 100);
    EXPECT_EQ(hunt.getSelfBossDamageRank(), 3);
    huntRequestMod().syncBossData();
    answer(14111, {{"Stat", 1}, {"Info", "The hunt is over."}});
    EXPECT_TRUE(toasts().empty()) << "or it would be told every few seconds";
    huntRequestMod().syncBossData();
    agree(14111, R"({"Rank":2,"HuntTips":{"Type":1}})");
    EXPECT_EQ(hunt.getSelfBossDamageRank(), 2);
    huntRequestMod().getBossRankAward(count);
    agree(14112, R"({"AwardList":[[3,9,2]]})");
    EXPECT_EQ(itemMod().getItemNum(3, 9), 2);
    // The award is claimed, so the callback runs without a request. That makes three calls: no
    // award, claimed, already claimed.
    huntRequestMod().getBossRankAward(count);
    EXPECT_EQ(calls, 3);
}

TEST_F(HuntModTest, MinistersRecoverForAnItemAndLearnFromTheirTreatment) {
    login(Value::parse(R"({"TbMinister":[{"Id":4,"GrowPoint":[1,1,1,1]}]})"));
    itemMod().saveAwardList(Value::parse("[[3,9,2]]"));
    // The refusal comes first to show that the item is paid on success: the count stays 2 and then
    // drops to 1.
    for (const int stat : {1, 0}) {
        huntRequestMod().recoverMinister(4);
        answer(14106, {{"Stat", stat}});
        EXPECT_EQ(itemMod().getItemNum(3, 9), stat == 0 ? 1 : 2);
    }
    Value learnt;
    huntRequestMod().huntTreatMinisters([&](const Value& gains) { learnt = gains; });
    // Growth is added place by place: [1,1,1,1] and [0,2,0,5] give [1,3,1,6].
    agree(14107, R"({"MinisterAddGrowPoint":[{"CfgId":4,"Growth":[0,2,0,5]}]})");
    EXPECT_TRUE(same(ministerMod().getMinisterInfo(4)["GrowPoint"], "[1,3,1,6]"));
    EXPECT_EQ(learnt.size(), 1);
}

TEST_F(HuntModTest, ARefusalGoesToWhoAsksForIt) {
    login();
    Value reason;
    // A caller that passes a failure callback receives the reason itself, and no toast appears.
    huntRequestMod().askHuntData({}, [&](const Value& info) { reason = info; });
    answer(14101, {{"Stat", 1}, {"Info", "closed"}});
    EXPECT_EQ(reason, "closed");
    EXPECT_TRUE(toasts().empty());
}

TEST_F(HuntModTest, TheButtonFollowsTheLastHunt) {
    login(Value::parse(R"({"LastHuntInfo":{"NextHuntType":1,"NoonStartTime":"2026-05-01 12:00:00"}})"));
    Heard heard({"ui_update_hunt_btn_visible"});
    // An empty update keeps what login brought and announces nothing. NextHuntType then decides
    // whether the noon or the night start time is returned.
    hunt.updateLastHuntInfo({});
    EXPECT_TRUE(heard.take().empty());
    EXPECT_EQ(hunt.getHuntStartTime(), "2026-05-01 12:00:00");
    updateTaskMod().compulsorySyncGameData(10052);
    agree(10052, R"({"LastHuntInfo":{"NextHuntType":2,"NightStartTime":"2026-05-01 20:00:00"}})");
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_EQ(hunt.getHuntStartTime(), "2026-05-01 20:00:00");
}

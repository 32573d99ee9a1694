/*
 * Checks the state that the drill module keeps between requests. After a login the tests hand data
 * straight to methods such as init() and updateBattleRecord(), with no drill request in between,
 * and read it back through the getters. The order of the calls matters in several cases: a login
 * may bring another player, an award may come before there is a status, and a full reply may
 * follow a sync.
 */
#include "modules/court/drill/DrillMod.h"
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"

namespace {
class DrillModTest : public ClientTest {
protected:
    // Puts one field of every row into a list, so that the order of rows can be compared in one
    // line. The field may also be a position, counted from 1.
    static Value idsOf(const Value& list, Key field) {
        const Value ids = Value::table();
        for (Value entry : list.items()) ids.push(entry[field]);
        return ids;
    }
    DrillMod& drill = drillMod();
};
}

TEST_F(DrillModTest, NpcsAndAvatarsHaveIdsBelowZero) {
    login();
    // In the defenders' list -2 becomes 102 and -7 becomes 107, while 15 stays. The attacker's -3
    // becomes 3.
    const Value record = Value::parse(R"({"AtkMinister":[-3,60],"DefSelectMinisterList":[[-2],[15],[-7]]})");
    drill.updateBattleRecord(record);
    // The first read writes the new ids into the record itself, so a second read must leave 102 as
    // it is.
    for (int time = 1; time <= 2; ++time)
        EXPECT_TRUE(same(idsOf(drill.getBattleRecordInfo("DefSelectMinisterList"), 1), "[102,15,107]"));
    EXPECT_TRUE(same(record["DefSelectMinisterList"], "[[102],[15],[107]]"));
    EXPECT_TRUE(same(drill.getBattleRecordInfo("AtkMinister"), "[3,60]"));
    EXPECT_TRUE(drill.checkDrillMinisterAvatar());
    EXPECT_FALSE(drill.getBattleRecordInfo("AtkHP")) << "a missing field is not the whole record";
}

TEST_F(DrillModTest, AnAutomaticFightPicksTheWeakest) {
    setTable("TcMinister", R"([{"Id":1,"Rarity":1},{"Id":2,"Rarity":3},{"Id":100,"Rarity":1}])");
    login();
    struct Case {
        const char* enemies;    // id, level, rank, ..., 9 the strengthening
        int chosen;
    };
    // The lowest rank wins, then the lowest rarity, then the least strengthening: in the second
    // case rank 1 beats the rarer minister's handicap, and 2 beats 5. Equal enemies, or none, give
    // the first place. The prince's rank follows from his level, so neither the 9 nor the 0 in his
    // row counts.
    for (const auto& [enemies, chosen] :
        {Case{"[]", 1}, Case{"[[1,1,2,0,0,0,0,0,0],[2,1,1,0,0,0,0,0,5],[2,1,1,0,0,0,0,0,2]]", 3},
            Case{"[[2,1,1],[1,1,1]]", 2}, Case{"[[1,1,1],[1,1,1]]", 1},
            Case{"[[1,1,3],[100,160,9]]", 2},    // the crown prince at level 160 has rank 2
            Case{"[[1,1,1],[100,160,0]]", 1}}) {
        drill.updateBattleRecord({{"DefSelectMinisterList", Value::parse(enemies)}});
        EXPECT_EQ(drill.getAutoSelectIndex(), chosen) << enemies;
    }
}

TEST_F(DrillModTest, AnNpcCanBeCaughtOnceADay) {
    setTable("TcDrillNPC", R"([{"Id":1,"UnlockCond":{"DrillRank":50}}])");
    login();
    EXPECT_FALSE(drill.checkCanCatchNpc()) << "nothing is known yet";
    struct Case {
        int rank;
        const char* caught;
        bool canCatch;
    };
    // Ranks 1 to 50 meet the condition; 0 means unranked and fails it. The last two catches are
    // one second apart, the first just old enough to allow another. The time may stand alone or in
    // a Time field.
    for (const auto& [rank, caught, canCatch] : {Case{0, "{}", false}, Case{1, "{}", true}, Case{50, "{}", true},
             Case{51, "{}", false}, Case{1, R"({"NPC_1":"2026-04-30 12:00:00"})", true},
             Case{1, R"({"NPC_1":{"Time":"2026-04-30 12:00:01"}})", false}}) {
        drill.init({{"DrillRank", rank}, {"DrillStatus", {{"LastCatchNPCTime", Value::parse(caught)}}}});
        EXPECT_EQ(drill.checkCanCatchNpc(), canCatch) << rank << caught;
    }
    setTable("TcDrillNPC", R"([{"Id":2}])");
    drill.init({{"DrillRank", 0}});
    EXPECT_TRUE(drill.checkCanCatchNpc()) << "this one has no condition";
}

TEST_F(DrillModTest, AFullReplyReplacesTheStateOfItsPlayer) {
    login();
    drill.init(Value::parse(R"({"DrillRank":12,"DefAllianceName":"Reds","DefScore":8})"));
    drill.addNewSeclusion({{"SeclusionId", 1}});
    // The same player logs in again: an empty reply then clears the opponent and the seclusions
    // but keeps the rank of 12. With another role the rank goes, too.
    login();
    drill.init(Value::table());
    EXPECT_EQ(drill.getDrillRank(), 12);
    EXPECT_TRUE(same(drill.getEnemyInfo(), R"({"Name":"","DrillScore":0,"DrillRank":0})"));
    EXPECT_FALSE(drill.getDrillSeclusionInfo(1));
    role = 8;
    login();
    drill.init(Value::table());
    EXPECT_FALSE(drill.getDrillRank()) << "that was another player's";
}

TEST_F(DrillModTest, MoraleIsAnAward) {
    setTable("ConfigEnvSet", R"({"TodayDrillMaxMorale":100})");
    login(Value::parse(R"({"TbRoleBuff":[{"BuffType":102,"AddValue":30,"AddPercent":0}]})"));
    const Value award{{"ItemType", ITEMTYPE::MORALE}, {"Count", 5}};
    // Without a status this award is dropped and must not create one. The second one is counted,
    // so the morale is 5 and not 10.
    itemMod().saveAward(award);
    EXPECT_FALSE(drill.getDrillStatusInfo());
    drill.updateDrillStatus(Value::table());
    itemMod().saveAward(award);
    EXPECT_EQ(drill.getDrillStatusInfo("Morale"), 5);
    // The table's 100 plus the 30 that the buff adds.
    EXPECT_EQ(drill.getMoraleLimit(), 130);
}

TEST_F(DrillModTest, ABeatenNpcIsRewardedOnce) {
    login();
    // The award comes as a list of type and content pairs or as a single item, and both forms must
    // pay the 2 items.
    for (const char* award :
        {R"([[4,30],[3,{"ItemType":3,"ItemId":9,"Count":2}]])", R"({"ItemType":3,"ItemId":9,"Count":2})"}) {
        const std::int64_t before = itemMod().getItemNum(3, 9);
        drill.takeFightResult({{"NPCAwardList", Value::parse(award)}});
        drill.saveNpcClearAward();
        // The second call must find nothing left to pay.
        drill.saveNpcClearAward();
        EXPECT_EQ(itemMod().getItemNum(3, 9), before + 2) << award;
    }
}

TEST_F(DrillModTest, ListsComeInOrder) {
    login();
    const Value ranks = Value::parse(R"([{"DrillRank":0},{"DrillRank":0},{"DrillRank":5},{"DrillRank":3}])");
    // Sorts the given list in place and drops the rows of rank 0, which stands for no rank.
    DrillMod::sortByDrillRank(ranks);
    EXPECT_TRUE(same(idsOf(ranks, "DrillRank"), "[3,5]"));
    drill.setLocalDataDefences(
        Value::parse(R"({"ArrestHistory":[],"EnemyList":[{"Comprehensive":4},{"Comprehensive":9}],
        "DefHistory":[{"Id":1,"BattleTime":"2026-04-01 00:00:00"},{"Id":2,"BattleTime":"2026-04-02 00:00:00"}]})"));
    // The newest battle comes first, and below it the enemy with the highest Comprehensive.
    EXPECT_TRUE(same(idsOf(drill.getDefences(), "Id"), "[2,1]"));
    EXPECT_TRUE(same(idsOf(drill.getEnemyList(), "Comprehensive"), "[9,4]"));
}

TEST_F(DrillModTest, ASyncSwitchesTheRankActivityOffAndOn) {
    login(Value::parse(R"({"DrillRankActivity":[31]})"));
    drill.init(Value::table());
    EXPECT_TRUE(drill.checkShowRankActivity());
    // An empty sync switches the activity off, and the init() after it must not bring back the 31
    // from the login.
    drill.updateDirllRankActivityStatus({});
    drill.init(Value::table());
    EXPECT_FALSE(drill.checkShowRankActivity());
    drill.updateDirllRankActivityStatus(Value::list({32}));
    EXPECT_TRUE(same(drill.getDirllRankActivityStatus(), "[32]"));
}

TEST_F(DrillModTest, NoBattleWhileAnotherRuns) {
    login();
    int battles = 0;
    for (int status : {1, 2}) {
        drill.setDrillFightStat(status);
        drill.adjustToBattleOrNot([&] { ++battles; });
    }
    // One of the two states lets the callback run; the other shows a toast in its place.
    EXPECT_EQ(battles, 1);
    EXPECT_EQ(toasts().size(), 1u);
}

/*
 * Checks what the alliance battle module does with the server's replies. A test calls a method
 * that sends a request, then agree plays the reply to that request number and hands back the
 * fields that were sent. The effects are read from the module and from its neighbours, since one
 * reply can touch soldiers, items, alliance totals and red dots. The fixture sets the time table
 * and logs in first, because the dates and totals asserted later start from those values. The
 * line-up test needs no request and calls the conversion directly.
 */
#include "modules/social/allianceFight/AllianceFightMod.h"

#include "ClientTest.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "modules/social/allianceFight/lineUp.h"
#include "modules/social/hasFields.h"
#include "tools/time.h"

namespace {
class AllianceFightModTest : public ClientTest {
protected:
    // Days in this table count from 1 in a cycle of fourteen. The rankings close on day 6 at
    // 12:00, and the battle's own row runs from day 8 to day 14. The soldiers, donations and red
    // dots given at login are the starting values that later tests see changed.
    AllianceFightModTest() {
        setTable("TcAllianceBattleTime", R"([{"ActivityType":3,"ClearingDay":1,"ClearingTime":"01:00:00"},
            {"ActivityType":3,"ClearingDay":6,"ClearingTime":"12:00:00"},
            {"ActivityType":2,"StartDay":8,"StartTime":"00:00:00","MatchDay":8,"MatchTime":"20:00:00","ClearingDay":9,
             "ClearingTime":"21:30:15","EndDay":14,"EndTime":"22:00:00"}])");
        login(
            Value::parse(R"({"TbRole":{"NickName":"Me"},"TbResources":{"Soldiers":900},"TbAlliance":{"Id":"a1","Exp":1},
            "TbAllianceMember":{"TotalDonate":100,"CanUseDonate":10},"DayId":3,"AllianceRedDot":true,
            "AllianceBattleOpeningDate":"2026-04-01","AllianceBattleRankRed":true})"));
    }
    // The callback must run while the reply is being played, so a refused entry yields false. The
    // state in the reply may have been taken all the same, which is why tests also call this for
    // its effect alone.
    bool enter(const char* reply) {
        bool isIn = false;
        war().enterAllianceFight(1, 10, [&](Value) { isIn = true; });
        agree(14601, reply);
        return isIn;
    }
    static AllianceFightMod& war() { return allianceFightMod(); }
};
}

TEST_F(AllianceFightModTest, TheStateIsTakenEvenFromAnEntryThatIsTurnedAway) {
    setTable("ConfigEnvSet", R"({"AllianceBattleMinJoinTime":24})");
    EXPECT_FALSE(enter(R"({"ActivityStatus":0})"));
    // This reply carries both reasons for a refusal. The toast about the closed battle shows that
    // the status is tested before the time of joining.
    EXPECT_FALSE(enter(R"({"ActivityStatus":7,"AllianceBattleCheckJoinTime":1})"));
    EXPECT_EQ(toasts().back(), "The battle is not open now.");
    // With status 2 the join time decides, and the 24 in the toast comes from ConfigEnvSet.
    EXPECT_FALSE(enter(R"({"ActivityStatus":2,"ActivityType":3,"AllianceBattleCheckJoinTime":1})"));
    EXPECT_EQ(toasts().back(), "You can take part 24 hours after you joined your alliance.");
    EXPECT_EQ(war().getActivityType(), 1);
    EXPECT_TRUE(enter(R"({"ActivityStatus":2})"));
}

TEST_F(AllianceFightModTest, AnEntryReplacesAllButTheAwardListsAndTheTicks) {
    enter(
        R"({"ActivityType":2,"IsLastShipBattle":1,"AllianceMemberList":[7],"IsHavePermission":true,"IsSwitchOpen":true,
        "AllianceAward":[[3,1,1]],"AwardRedDict":{"FightAwardRed":true}})");
    // Passing true sets the tick, and calling without an argument reads it.
    war().getBuildCheckStatus(true);
    EXPECT_TRUE(war().getBattleState() && war().getOpenStatus() && war().getFinalBattleList().size() == 1);
    // A name is looked up with "Red" appended, so "FightAward" finds FightAwardRed while "Fight"
    // finds nothing. An empty name is answered with true here, while one mark is lit.
    EXPECT_TRUE(war().getAwardRedDict("FightAward") && war().getAwardRedDict({}));
    EXPECT_FALSE(war().getAwardRedDict("kill") || war().getAwardRedDict("Fight"));

    // Fields left out of an entry fall back instead of keeping their old values.
    // AllianceMemberList is sent again, but without IsLastShipBattle the final list stays empty.
    enter(R"({"ActivityType":2,"AllianceMemberList":[7],"IsHavePermission":true})");
    EXPECT_FALSE(war().getBattleState() || war().getOpenStatus() || war().getboxAwardStatus());
    EXPECT_EQ(war().getFinalBattleList().size(), 0);
    // The tick set before this entry still holds. The empty entry that follows grants no
    // permission, and then it reads false.
    EXPECT_TRUE(war().getBuildCheckStatus());
    enter("{}");
    EXPECT_FALSE(war().getBuildCheckStatus());
    // Award lists outlive entries and a new login of the same role, but must not pass to another
    // role.
    login();
    EXPECT_TRUE(war().getAllianceAward());
    role = 8;
    login();
    EXPECT_FALSE(war().getAllianceAward());
}

// The start is the date on which DayId arrived, less the days already gone. Day 3 told on
// 2026-05-01 gives 2026-04-29, a missing day counts as day 1, and 0 counts as day 14, thirteen
// days back.
TEST_F(AllianceFightModTest, TheCycleIsCountedFromTheDateOnWhichItsDayWasTold) {
    struct Case {
        const char *entry, *start;
    };
    for (const Case& c : {Case{"{}", "2026-05-01 00:00:00"}, Case{R"({"DayId":0})", "2026-04-18 00:00:00"},
             Case{R"({"DayId":3})", "2026-04-29 00:00:00"}}) {
        enter(c.entry);
        EXPECT_EQ(secToDate(war().getActivityTime().start), c.start);
    }
    // Midnight passes without a new DayId. Counting day 3 from the new date would move the start
    // to 2026-04-30 and every time below by a day. Day 6 must remain 2026-05-04.
    setNow("2026-05-02 00:00:10");
    EXPECT_EQ(secToDate(war().getActivityTime().rankingClose), "2026-05-04 12:00:00");
    EXPECT_EQ(secToDate(war().getActivityTime().end), "2026-05-12 22:00:00");
    EXPECT_EQ(secToDate(war().getSyncActivityTime().match), "2026-05-06 20:00:00");

    // The synchronised day is kept with its own date. Day 4 told on 2026-05-02 again means a start
    // on 2026-04-29, so day 8 is 2026-05-06.
    updateTaskMod().compulsorySyncGameData(10052);
    agree(10052, R"({"DayId":4})");
    EXPECT_EQ(secToDate(war().getSyncActivityTime().start), "2026-05-06 00:00:00");
    EXPECT_EQ(secToDate(war().getSyncActivityTime().clearing), "2026-05-07 21:30:15");
}

TEST_F(AllianceFightModTest, SendingSoldiersPutsOutTheTip) {
    enter(R"({"ActivityId":5,"AllianceBattle":{"AllianceBattleDispatch":[{"RoleGuid":8}]}})");
    war().allianceFightAddArmy(2, 300, 1, {});
    EXPECT_TRUE(hasFields(agree(14603, R"({"SelfArmyNum":600})"),
        R"({"ActivityId":5,"BattleshipType":2,"SoldierNum":300,"DispatchType":1})"));
    // SelfArmyNum is the number left at home after sending 300 of 900, and it replaces the
    // resource without any subtraction here.
    EXPECT_EQ(roleMod().getResource("Soldiers"), 600);
    // Only role 8 has a row, and sending soldiers adds none for the player.
    EXPECT_EQ(war().getAllianceBattle()["AllianceBattleDispatch"].size(), 1);
    EXPECT_FALSE(dataMod().getRoleData("AllianceRedDot"));
    war().getArmyBack(1, {});
    agree(14604, R"({"SelfArmyNum":900})");
    EXPECT_EQ(roleMod().getResource("Soldiers"), 900);
}

TEST_F(AllianceFightModTest, ALateClaimOfTheLastWarPaysButLeavesTheMarksOfTheNextOne) {
    enter(R"({"ActivityId":5,"AwardRedDict":{"KillHeadAwardRed":true}})");
    // Both requests leave during activity 5 and are answered during activity 6. Items and soldiers
    // belong to the player whatever the activity, but the red mark now speaks of the new war and
    // has to stay lit.
    war().getAllianceBattleKillAwards({});
    war().getArmyBack(1, {});
    enter(R"({"ActivityId":6,"AwardRedDict":{"KillHeadAwardRed":true}})");
    agree(14624, R"({"Award":[[3,1,2]]})");
    agree(14604, R"({"SelfArmyNum":1200})");
    EXPECT_EQ(itemMod().getItemNum(3, 1), 2);
    EXPECT_EQ(roleMod().getResource("Soldiers"), 1200);
    EXPECT_TRUE(war().getAwardRedDict("KillHeadAward"));
}

TEST_F(AllianceFightModTest, ClaimsMarkTheirOwnRowAndTheLastOnePutsOutTheBadge) {
    // The second RoleGuid is text while the player's is a number, so the own row is found only if
    // the two are compared by value.
    enter(R"({"AwardRedDict":{"AllianceAwardRed":true,"FightAwardRed":true,"KillHeadAwardRed":true},
        "AllianceBattle":{"AllianceBattleDispatch":[{"RoleGuid":8},{"RoleGuid":"7"}]}})");
    war().getAllianceBattleAwards(AllianceFightMod::AwardType::alliance, {});
    // Type 1 is the alliance's award. Its Exp is a new total: 1 becomes 50, not 51.
    EXPECT_EQ(agree(14620, R"({"Exp":50})")["AwardType"], 1);
    war().getAllianceBattleAwards(AllianceFightMod::AwardType::personal, {});
    agree(14620, R"({"Award":[[9013,0,20]],"TotalDonate":120,"CanUseDonate":30})");
    EXPECT_TRUE(same(allianceMod().getAllianceMember(), R"({"TotalDonate":120,"CanUseDonate":30})"));
    EXPECT_EQ(allianceMod().getAlliance()["Exp"], 50);
    // Two of the three marks are out by now, but the kill award still waits, so the badge must
    // remain.
    EXPECT_TRUE(redDotMod().getDotFlag("alliance_fight_other"));

    war().getAllianceBattleKillAwards({});
    agree(14624, R"({"Award":[[3,1,2]]})");
    EXPECT_EQ(itemMod().getItemNum(3, 1), 2);
    EXPECT_FALSE(redDotMod().getDotFlag("alliance_fight_other"));
    // Each claim leaves its trace in its own place: the alliance's in the match data with the
    // claimer's name, the personal and kill awards in the player's row. Role 8 stays untouched.
    EXPECT_TRUE(same(war().getAllianceBattle(), R"({"AllianceMatchData":{"IsAward":1,"Getter":"Me"},
        "AllianceBattleDispatch":[{"RoleGuid":8},{"RoleGuid":"7","IsAward":1,"IsKillHeadAward":1}]})"));
}

TEST_F(AllianceFightModTest, ARankAwardIsClaimableAfterTheCloseWithinTheRanges) {
    struct Case {
        const char* now;
        int rank, isAward;
        const char* ranges;
        int status;
    };
    const char *open = "2026-05-04 11:59:59", *closed = "2026-05-04 12:00:00";
    const char* ranges = R"([{"RankMin":1,"RankMax":1},{"RankMin":2,"RankMax":5}])";
    enter(R"({"DayId":3})");
    // Status 1 means claimable, 2 already claimed and 0 neither. Rank 5 is the last within the
    // ranges, while 6, 0 and an empty list fall outside. The close itself counts as closed, one
    // second earlier does not.
    for (const Case& c : {Case{closed, 5, 0, ranges, 1}, Case{closed, 5, 1, ranges, 2}, Case{closed, 6, 0, ranges, 0},
             Case{closed, 0, 0, ranges, 0}, Case{closed, 1, 0, "[]", 0}, Case{open, 1, 0, ranges, 0}}) {
        setNow(c.now);
        war().initRankAwardCfg("kill", {});
        answer(14622, {{"Stat", 0}, {"Rank", c.rank}, {"IsAward", c.isAward}, {"RankCfgList", Value::parse(c.ranges)}});
        EXPECT_EQ(war().getRankAwardCfg("kill")["AchieveStatus"], c.status) << c.now << " rank " << c.rank;
    }
    setNow(closed);
    // The status is worked out when the data arrives or is changed, not when it is read. Writing
    // IsAward, even with the same value, works it out again at the present time.
    EXPECT_EQ(war().getRankAwardCfg("kill")["AchieveStatus"], 0) << "until it is fetched anew";
    war().setRankAwardCfg("kill", "IsAward", 0);
    EXPECT_EQ(war().getRankAwardCfg("kill")["AchieveStatus"], 1);
    EXPECT_FALSE(war().getRankAwardCfg("integral"));
}

TEST_F(AllianceFightModTest, TheSiegeRankingHasTheSiegesTimesAndItsClaimIsKept) {
    enter(R"({"AwardRedDict":{"SiegeRankRed":true},"AllianceSiege":{"StartTime":"2026-04-30 20:00:00",
        "FightEndTime":"2026-04-30 21:00:00","EndTime":"2026-05-02 00:00:00"}})");
    war().initRankAwardCfg("hetuala", {});
    EXPECT_TRUE(hasFields(agree(14625, R"({"Rank":1,"Score":9,"IsAward":0,
        "RankCfgList":[{"RankMin":1,"RankMax":3,"Award":[[3,1,2]],"LeaguerAward":[[3,1,1]]}]})"),
        R"({"RankType":3})"));
    // Listening starts after the fetch, so that the single event counted at the end comes from the
    // claim.
    Heard heard{"ui_update_hetuala_btn_red_point"};
    war().getRankAward("hetuala", {});
    EXPECT_TRUE(hasFields(agree(14623, R"({"Award":[[3,1,2]]})"), R"({"RankType":3})"));
    // FightEndTime becomes the ranking's EndTime, and the siege's own EndTime limits the claim.
    // Status 2 comes from the claim, as the fetched row said IsAward 0.
    EXPECT_TRUE(same(war().getRankAwardCfg("hetuala"), R"({"ActivityId":"hetuala","Rank":1,"Score":9,"AchieveStatus":2,
        "Range":[[1,3]],"AwardList":[[[3,1,2]]],"AlliancePAwardList":[[[3,1,1]]],"StartTime":"2026-04-30 20:00:00",
        "EndTime":"2026-04-30 21:00:00","AwardEndTime":"2026-05-02 00:00:00"})"));
    EXPECT_EQ(itemMod().getItemNum(3, 1), 2);
    EXPECT_FALSE(dataMod().getRoleData("AllianceBattleRankRed"));
    EXPECT_EQ(heard.take().size(), 1u);
}

// Role 12 leads with order 4 despite the latest dispatch, 11 follows by its earlier time, and 9
// precedes 10 because ids compare as numbers.
TEST_F(AllianceFightModTest, MembersLineUpByOrderThenDispatchThenRole) {
    const Value lineUp = allianceFight::convertFightData(Value::parse(R"({"AllianceNameList":["Cranes"],
        "RoleInfoDict":{"10":["Wu",0,4,12,5,6]},"AllianceDataList":[
        {"RoleGuid":10,"SoldierNum":1,"BattleshipType":2,"DispatchOrderTime":5,"DispatchTime":"2026-05-01 10:00:00"},
        {"RoleGuid":9,"SoldierNum":2,"BattleshipType":2,"DispatchOrderTime":5,"DispatchTime":"2026-05-01 10:00:00"},
        {"RoleGuid":11,"SoldierNum":4,"BattleshipType":2,"DispatchOrderTime":5,"DispatchTime":"2026-05-01 09:00:00"},
        {"RoleGuid":12,"SoldierNum":8,"BattleshipType":2,"DispatchOrderTime":4,"DispatchTime":"2026-05-01 11:00:00"},
        {"RoleGuid":13,"SoldierNum":16,"BattleshipType":3},{"RoleGuid":14,"SoldierNum":32,"BattleshipType":99}]})"));
    const Value own = lineUp["self"], queue = own["queue"][2];
    std::vector<std::int64_t> order;
    for (const Value& member : queue.items()) order.push_back(member["rid"].integer());
    EXPECT_EQ(order, (std::vector<std::int64_t>{12, 11, 9, 10}));
    // Ship 2 adds up 1+2+4+8 = 15 and ship 3 has 16. The row for ship 99 counts neither as
    // soldiers nor as a player.
    EXPECT_TRUE(same(own["totalSoliders"], "[0,15,16]"));
    EXPECT_EQ(own["totalPlayerNum"], 5);
    // Positions in a Value list count from 1, so this is role 10. The second entry of its info,
    // the 0, is not carried over.
    EXPECT_TRUE(same(queue[4]["roleInfo"], R"({"name":"Wu","headId":4,"lv":12,"smallHeadId":5,"headFrameId":6})"));
    EXPECT_TRUE(same(queue[1]["roleInfo"], R"({"name":"","headId":1})"));
    EXPECT_TRUE(same(lineUp["enemy"], R"({"name":"","queue":[[],[],[]],"totalSoliders":[0,0,0],"totalPlayerNum":0})"));
}

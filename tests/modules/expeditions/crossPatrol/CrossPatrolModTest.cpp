#include "modules/expeditions/crossPatrol/CrossPatrolMod.h"
#include "ClientTest.h"
#include "enum/CROSS_PATROL.h"
#include "modules/timed/rankAward.h"

namespace {
class PatrolTest : public ClientTest {
protected:
    void loginToEvent() {
        login({{"CrossPatrolActivity",
            Value::parse(R"({"ActivityId":31,"StartTime":"2026-05-01 00:00:00","EndTime":"2026-05-04 12:00:00",
            "AwardEndTime":"2026-05-06 00:00:00","OpenTime":["10:00:00","22:00:00"],"PvpOpenTime":["20:00:00","21:00:00"],
            "InvitedNum":2,"PersonRangeList":[[1,100]],"PersonRankList":[["Ann",500]]})")}});
    }
};
}

TEST_F(PatrolTest, EventAndSpotsHaveHoursOfTheirOwn) {
    loginToEvent();
    using namespace CROSS_PATROL::CROSS_PATROL_STATUS;
    struct Case {
        const char* now;
        int stage;
        std::int64_t left;
        int spots;
        std::int64_t spotsLeft;
    };
    for (auto [now, stage, left, spots, spotsLeft] : {Case{"2026-04-30 23:59:59", AFTER_END, 0, 0, 0},
             Case{"2026-05-01 09:00:00", BEFORE_FIRST_DAY_OPEN, 3600, BEFORE_FIRST_DAY_OPEN, 39600},
             Case{"2026-05-02 09:00:00", DAILY_CLOSE, 3600, DAILY_CLOSE, 39600},
             Case{"2026-05-02 21:30:00", DAILY_OPEN, 1800, AWARD, 8999},
             Case{"2026-05-02 22:00:00", DAILY_OPEN, 0, AWARD, 7199},
             Case{"2026-05-02 23:59:59", DAILY_CLOSE, 36001, DAILY_CLOSE, 72001},
             Case{"2026-05-04 12:00:00", AWARD, 129600, AWARD, 43199},
             Case{"2026-05-05 00:00:00", AWARD, 86400, AFTER_END, 0},
             Case{"2026-05-06 00:00:00", AFTER_END, 0, AFTER_END, 0}}) {
        setNow(now);
        EXPECT_EQ(crossPatrolMod().getCrossPatrolStage().stage, stage) << now;
        EXPECT_EQ(crossPatrolMod().getCrossPatrolStage().left, left) << now;
        const Phase status = crossPatrolMod().getCrossPatrolPvpStatus().value_or(Phase{0});
        EXPECT_EQ(status.stage, spots) << now;
        EXPECT_EQ(status.left, spotsLeft) << now;
    }
}

TEST_F(PatrolTest, LaterWritesBringNoEventBack) {
    loginToEvent();
    crossPatrolMod().syncPatrolData(Value::table());
    crossPatrolMod().setActivityData({{"ShowRed", 1}});
    EXPECT_FALSE(crossPatrolMod().checkActivityExist());
    EXPECT_EQ(crossPatrolMod().getCrossPatrolPvpStatus()->stage, CROSS_PATROL::PVP_STATUS::AFTER_END);
}

TEST_F(PatrolTest, RepliesReachTheRecordsTheyBelongTo) {
    loginToEvent();
    crossPatrolMod().takeReply(
        Value::parse(R"({"Stat":0,"Quests":[1],"GroupId":5,"TeamFeat":6,"PatrolRole":{"Floor":3},"Other":1})"));
    EXPECT_TRUE(same(crossPatrolMod().getRoleData(), R"({"InvitedNum":2,"Quests":[1],"Floor":3})"));
    EXPECT_TRUE(same(crossPatrolMod().getPvpRoleData(), R"({"GroupId":5})"));
    EXPECT_EQ(crossPatrolMod().getActivityData()["TeamFeat"], 6);
}

TEST_F(PatrolTest, RankAwardsOpenWhenTheEventIsOver) {
    loginToEvent();
    using Ranking = CrossPatrolMod::Ranking;
    crossPatrolMod().setRoleData({{"Rank", 3}});
    EXPECT_EQ(crossPatrolMod().getRankAwardData(Ranking::personal)["AchieveStatus"], 0);
    setNow("2026-05-04 12:00:00");
    EXPECT_EQ(crossPatrolMod().getRankAwardData(Ranking::personal)["AchieveStatus"], 1);
    const Value last = crossPatrolMod().getRankAwardData(Ranking::final);
    EXPECT_EQ((*last["GetRankIndexScore"].as<ScoreOfRank>())(1), 500);
    (*last["setFinalClothReward"].as<KeepClothes>())(2);
    EXPECT_EQ(crossPatrolMod().getRoleData()["IsGetFinalClothAward"], 2);
}

#include "modules/expeditions/island/IslandMod.h"
#include "ClientTest.h"
#include "enum/ISLAND.h"

namespace {
class IslandTest : public ClientTest {
protected:
    void loginToEvent() {
        login({{"CrossIslandActivity",
            Value::parse(R"({"ActivityId":31,"StartTime":"2026-05-01 00:00:00","EndTime":"2026-05-04 00:00:00",
            "AwardEndTime":"2026-05-05 00:00:00","OpenTime":["10:00:00","22:00:00"],"IsOnRoster":true,"FinalRank":3})")}});
    }
};
}

TEST_F(IslandTest, DrawsItsRosterBeforeItFirstOpens) {
    loginToEvent();
    using namespace ISLAND::ACTIVITY_STAGE;
    using namespace ISLAND::SPEC_STAGE;
    struct Case {
        const char* now;
        int stage;
        std::int64_t left;
        int special;
    };
    for (auto [now, stage, left, special] : {Case{"2026-04-30 23:59:59", NOT_ACTIVITY, 0, NOT_SPEC_ACT},
             Case{"2026-05-01 08:00:00", BEFORE_LIST, 3600, NOT_SPEC_ACT},
             Case{"2026-05-01 09:30:00", IN_LIST, 1800, NOT_SPEC_ACT},
             Case{"2026-05-02 09:00:00", DAILY_CLOSE, 3600, REFRESH_DATA},
             Case{"2026-05-02 10:00:00", DAILY_CLOSE, 0, NOT_SPEC_ACT},
             Case{"2026-05-02 21:57:00", DAILY_OPEN, 180, ASK_BOSS_AWARD},
             Case{"2026-05-02 23:00:00", DAILY_CLOSE, 39600, NOT_SPEC_ACT},
             Case{"2026-05-04 00:00:00", AWARD, 86400, NOT_SPEC_ACT},
             Case{"2026-05-05 00:00:00", NOT_ACTIVITY, 0, NOT_SPEC_ACT}}) {
        setNow(now);
        const IslandMod::Stage seen = islandMod().getIslandStage();
        EXPECT_EQ(seen.stage, stage) << now;
        EXPECT_EQ(seen.left, left) << now;
        EXPECT_EQ(seen.special, special) << now;
    }
}

TEST_F(IslandTest, RecordsFollowTheServer) {
    loginToEvent();
    islandMod().setThisActivityData("seen", 1);
    islandMod().syncIslandData({{"ActivityId", 31}, {"IsOnRoster", false}, {"ShowRed", 1}});
    EXPECT_TRUE(islandMod().getIslandActivityData()["IsOnRoster"]) << "who is on the roster stays on it";
    EXPECT_EQ(islandMod().getIslandRoleData()["Rank"], 3);
    EXPECT_TRUE(islandMod().getThisActivityData("seen"));
    islandMod().syncIslandData({});
    EXPECT_FALSE(islandMod().checkActivityExist());
}

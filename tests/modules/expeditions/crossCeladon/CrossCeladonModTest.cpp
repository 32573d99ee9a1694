#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "ClientTest.h"
#include "net/PushMod.h"

namespace {
class CeladonTest : public ClientTest {
protected:
    void loginToEvent() {
        login({{"CrossCeladonActivity",
            Value::parse(R"({"ActivityId":31,"StartTime":"2026-05-01 00:00:00","EndTime":"2026-05-04 00:00:00",
            "AwardEndTime":"2026-05-05 00:00:00","OpenTime":["10:00:00","22:00:00"],"PersonRank":4,
            "RedDict":{"AssistRed":true}})")}});
    }
};
}

TEST_F(CeladonTest, OpensDailyAndEndsWithAwards) {
    loginToEvent();
    struct Case {
        const char* now;
        int stage;
        std::int64_t left;
        bool exists, inProgress;
    };
    for (auto [now, stage, left, exists, inProgress] : {Case{"2026-04-30 23:59:59", 5, 0, false, false},
             Case{"2026-05-01 09:00:00", 1, 3600, true, false}, Case{"2026-05-01 10:00:00", 2, 43200, true, true},
             Case{"2026-05-01 22:00:00", 3, 43200, true, true}, Case{"2026-05-04 00:00:00", 4, 86400, true, false},
             Case{"2026-05-05 00:00:00", 4, 0, true, false}, Case{"2026-05-05 00:00:01", 5, 0, false, false}}) {
        setNow(now);
        EXPECT_EQ(crossCeladonMod().getCrossCeladonBtnStage().stage, stage) << now;
        EXPECT_EQ(crossCeladonMod().getCrossCeladonBtnStage().left, left) << now;
        EXPECT_EQ(crossCeladonMod().checkCeladonExist(), exists) << now;
        EXPECT_EQ(crossCeladonMod().checkCeladonInProgress(), inProgress) << now;
    }
}

TEST_F(CeladonTest, OnlyASyncMovesTheCalendar) {
    loginToEvent();
    setNow("2026-05-01 23:00:00");
    crossCeladonMod().updateCrossCeladonData({{"EndTime", "2026-05-01 00:00:00"}});
    crossCeladonMod().getCrossCeladonData().set("OpenTime", {});
    EXPECT_TRUE(crossCeladonMod().checkCeladonInDailyOpen()) << "without hours the whole day is open";
    crossCeladonMod().syncCrossCeladonData({{"ActivityId", 32}, {"PersonRank", 1}});
    EXPECT_FALSE(crossCeladonMod().checkCeladonExist());
    EXPECT_TRUE(same(crossCeladonMod().getCrossCeladonRoleDate(), R"({"Rank":1})")) << "another event starts anew";
}

TEST_F(CeladonTest, AnEmptyBlockEndsTheEventButKeepsItsRecord) {
    loginToEvent();
    EXPECT_EQ(crossCeladonMod().getCrossCeladonRoleDate()["Rank"], 4);
    EXPECT_TRUE(crossCeladonMod().getCeladonRedDotData()["AssistRed"]);
    EXPECT_EQ(pushMod().joined().count("31"), 1u);
    crossCeladonMod().syncCrossCeladonData(Value::table());
    EXPECT_FALSE(crossCeladonMod().checkCeladonExist());
    EXPECT_EQ(crossCeladonMod().getCrossCeladonData()["ActivityId"], 31);
    logout();
    EXPECT_TRUE(pushMod().joined().empty());
}

/*
 * Checks the shared entrance and poster of a festival made up of a quiz and a draw with
 * overlapping times. The clock moves from the quiz's first day to its end, where the entrance
 * closes although the draw goes on.
 */
#include "modules/festivals/springFestivalActivityPoster/SpringFestivalActivityPosterMod.h"

#include "ClientTest.h"
#include "modules/festivals/guardActivity/GuardActivityMod.h"
#include "modules/session/data/DataMod.h"

using SpringFestivalActivityPosterModTest = ClientTest;

TEST_F(SpringFestivalActivityPosterModTest, TheQuizOpensTheEntranceButTheDrawDoesNot) {
    login(Value::parse(R"({"CoupletActivity": {"ActivityTime": ["2026-02-01 00:00:00", "2026-02-10 00:00:00"]},
        "TwistedEggActivity": {"ActivityTime": ["2026-02-03 00:00:00", "2026-02-12 00:00:00"],
            "EndTime": "2026-02-14 00:00:00", "ShowPoster": true}})"),
        "2026-02-01 00:00:00");
    auto& festival = springFestivalActivityPosterMod();
    EXPECT_FALSE(festival.ifShowEnter()) << "the server has not switched it on";
    // The switch is written straight into the data, so the reset event is needed to make the
    // module take it in.
    dataMod().getTbData().set("CtrlCfg", {{"SPRING_FESTIVAL_CONTROL", 1}});
    eventManager().dispatchEvent("__login_reset");
    EXPECT_TRUE(festival.ifShowPosterBox());
    festival.setShowPosterFlag(true);
    EXPECT_FALSE(festival.ifShowPosterBox());
    EXPECT_TRUE(festival.ifShowEnter());
    // The draw starts two days later, so its own poster waits.
    EXPECT_FALSE(guardActivityMod().showAdvertiseBox());

    setNow("2026-02-10 00:00:00");
    EXPECT_FALSE(festival.ifShowEnter());
    EXPECT_TRUE(guardActivityMod().showAdvertiseBox());
    EXPECT_TRUE(festival.ifActivityOpen("twistedEggActivity"));
    EXPECT_EQ(toasts().size(), 0u);
    // An activity that is not open answers with a toast; an open one stays silent.
    EXPECT_FALSE(festival.ifActivityOpen("crossCateActivity"));
    EXPECT_EQ(toasts().size(), 1u);
    // The span runs from the earliest start to the later of the two ends, followed by the draw's
    // EndTime.
    EXPECT_TRUE(
        same(festival.getActivityTime(), R"(["2026-02-01 00:00:00", "2026-02-12 00:00:00", "2026-02-14 00:00:00"])"));
}

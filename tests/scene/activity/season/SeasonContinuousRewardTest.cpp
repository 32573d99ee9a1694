/*
 * Tests the screen with the awards and privileges of each season dan. One group plays against the
 * practice court, whose records can be changed before or during a visit; the other logs in without
 * it, sets the tables and answers the requests by hand. That second way lets a test hold back an
 * answer or send one the court would not give.
 */
#include "scene/activity/season/SeasonContinuousReward.h"
#include "PracticeTest.h"
#include "modules/activities/season/SeasonConstantMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/activity/season/reading.h"
#include "ui/widgets/StackPopup.h"

namespace {
// Negative numbers go back and positive ones forward. Taps beyond the first or last page do
// nothing, so a large number is a sure way to reach an end.
void turn(int pages) {
    for (int i = 0; i < std::abs(pages); i++) tapAt(pages < 0 ? 320 : 528, 400);
}

class SeasonContinuousRewardTest : public PracticeTest {
protected:
    static void open() {
        enterSeasonRewards();
        passTime(500);
    }
    static void close() {
        tapAt(1092, 32);
        passTime(200);
    }
    // The court's own record of the player. Tests write through the returned value to change what
    // the court believes.
    static Value standing() { return court().state("Season")["ConstantRole"]; }
};
using SeasonContinuousRewardRowsTest = ClientTest;
}

TEST_F(SeasonContinuousRewardTest, TheAwardOfTheOwnDanIsClaimedOnce) {
    enter();
    const std::int64_t gold = roleMod().getResource("Golds");
    open();
    picture("season_dan_awards");
    EXPECT_TRUE(shows("Marquis"));
    EXPECT_TRUE(shows("Seasons held: 2/3"));
    // Goes away and back twice, as the button must belong to the page of the own dan and survive
    // the turning.
    for (int times = 0; times < 2; times++) {
        turn(-1);
        EXPECT_TRUE(shows("Seasons held: 1/3"));
        EXPECT_FALSE(shows("Claim"));
        turn(1);
    }
    press("Claim");
    EXPECT_EQ(roleMod().getResource("Golds"), gold + 400);
    // The button is still there beneath the award and goes only once that has been confirmed.
    EXPECT_TRUE(shows("Claim"));
    press("OK");
    EXPECT_FALSE(shows("Claim"));

    // The back key leaves this screen open, so it is closed by its own button below.
    stackPopup().closeTopPopup();
    EXPECT_TRUE(shows("Marquis"));
    close();
    open();
    EXPECT_FALSE(shows("Claim"));
}

TEST_F(SeasonContinuousRewardTest, ARefusedClaimLeavesItsButton) {
    enter();
    open();
    // Changed behind the open screen: the player still sees an unclaimed award, while the court
    // takes it for claimed and refuses.
    standing().set("ConstantAwardStat", Value::list({1}));
    press("Claim");
    EXPECT_FALSE(shows("OK"));
    standing().set("ConstantAwardStat", Value::table());
    press("Claim");
    EXPECT_TRUE(shows("OK"));
}

TEST_F(SeasonContinuousRewardTest, EachTabTurnsItsOwnPagesAndStopsAtTheEnds) {
    enter();
    open();
    // More turns than there are pages left, which ends on the last dan. Its award counts stars and
    // not seasons held.
    turn(5);
    EXPECT_TRUE(shows("Sovereign"));
    EXPECT_TRUE(shows("Every 5 stars"));
    EXPECT_FALSE(shows("Seasons held"));
    picture("season_dan_awards_last");

    press("Privileges");
    picture("season_privileges");
    tapAt(1062, 428);
    passTime(300);
    EXPECT_TRUE(shows("Whoever holds Marquis when the season ends can hold the Silver Banquet."));
    stackPopup().closeTopPopup();
    turn(-9);
    EXPECT_TRUE(shows("Scholar"));
    EXPECT_FALSE(shows("Season Banquet"));
    // The other tab was turned to its first page meanwhile, yet this one still stands on its last.
    press("Dan Rewards");
    EXPECT_TRUE(shows("Sovereign"));
}

TEST_F(SeasonContinuousRewardTest, WithoutASettledDanThereIsNothingToClaim) {
    // Dan 1 has been held for a season, but none is settled, so the screen starts on the first
    // page and offers no claim.
    standing().merge({{"SettleSeasonDan", 0}, {"ConstantDanDict", {{"1", 1}}}});
    enter();
    open();
    EXPECT_TRUE(shows("Scholar"));
    EXPECT_FALSE(shows("Claim"));
}

TEST_F(SeasonContinuousRewardTest, WithoutDansItOpensEmptyAndCloses) {
    // Emptied before the login, so the screen has no page at all. Changing the tab and closing
    // must work even then.
    court().tables().set("TcCrossSeasonDan", Value::table());
    enter();
    open();
    press("Privileges");
    close();
    EXPECT_FALSE(shows("Dan Rewards"));
}

TEST_F(SeasonContinuousRewardRowsTest, TheServersAwardsGoBeforeThoseOfTheTable) {
    login();
    setTable("TcCrossSeasonDan", R"([{"DanId":1,"VastDan":1}])");
    setTable("TcCrossSeasonConstantAward",
        R"([{"VastDan":1,"AwardList":[[203,0,111]]},{"VastDan":1,"AwardList":[[203,0,222]]}])");
    seasonConstantMod().getSeasonConstantData();
    // The lists are matched row by row. The first row from the server is empty, so the table's 111
    // stays, while the second replaces 222 with 333.
    answer(19760, Value::parse(R"({"Stat":0,"ConstantAwardCfgList":[{"VastDan":1,"AwardList":[]},
        {"VastDan":1,"AwardList":[[203,0,333]]}]})"));
    showSeasonContinuousReward();
    EXPECT_TRUE(shows("111"));
    EXPECT_FALSE(shows("222"));
    EXPECT_TRUE(shows("333"));
}

TEST_F(SeasonContinuousRewardRowsTest, AClaimOutlastsTheTurningOfPages) {
    login();
    setTable("TcCrossSeasonDan", R"([{"DanId":1,"VastDan":1},{"DanId":2,"VastDan":2}])");
    seasonConstantMod().takeConstantRole({{"SettleSeasonDan", 1}, {"ConstantDanDict", {{"1", 1}}}});
    showSeasonContinuousReward();
    press("Claim");
    // The claim is still unanswered while the pages turn. Its answer must find the page again,
    // show the award and take the button away.
    turn(1);
    turn(-1);
    press("Claim");
    agree(19761, R"({"AwardList":[[203,0,444]],"ConstantRole":{"ConstantAwardStat":{"1":1}}})");
    passTime(300);
    EXPECT_TRUE(shows("444"));
    press("OK");
    EXPECT_FALSE(shows("Claim"));
}

TEST_F(SeasonContinuousRewardRowsTest, ItOpensEvenIfTheAwardsAreRefused) {
    // Level 20 passes the limit of 10 set below, so the refused request is the one thing in the
    // way.
    login({{"TbRole", {{"RoleLv", 20}}}});
    setTable("TcActivityLimitCfg", R"([{"ActivityType":2025,"RoleLvLimit":10}])");
    enterSeasonRewards();
    answer(19760, {{"Stat", 1}});
    passTime(300);
    EXPECT_TRUE(shows("Dan Rewards"));
}

TEST_F(SeasonContinuousRewardTest, NothingIsLeftOfIt) {
    enter();
    eventManager().dispatchEvent("__main_dialog_hide_effect");    // the palace's tips would come and go meanwhile
    expectNothingLeft([] {
        // Takes back the claim of the round before, or there would be no button to press in the
        // next.
        standing().set("ConstantAwardStat", Value::table());
        open();
        for (const char* text : {"Claim", "OK", "Privileges"}) press(text);
        turn(1);
        close();
        // A screen that stayed open would pile up over the rounds, so this stops the round at
        // once.
        ASSERT_FALSE(shows("Dan Rewards"));
    });
}

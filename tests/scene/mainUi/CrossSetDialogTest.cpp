#include "scene/mainUi/CrossSetDialog.h"
#include "WalkTest.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "scene/page/Page.h"
#include "scene/season/crossActivities.h"

using CrossSetDialogTest = WalkTest;

TEST_F(CrossSetDialogTest, ItLeadsIntoAnEventAndBack) {
    visit("Cross-Server");
    look("hub");
    EXPECT_TRUE(sees("Contest of the Realms Running, rank 4"));
    EXPECT_TRUE(sees("Battle of Treasures Sign-up"));
    const int syncs = timesSent(15306);
    EXPECT_EQ(syncs, 1);

    press("Battle of Treasures");
    EXPECT_TRUE(sees("Sign-up Rankings"));
    EXPECT_TRUE(crossSetMod().getCrossEnterTag());
    tapAt(1082, 46);    // its return button
    passTime(300);
    EXPECT_TRUE(sees("Cross-Server Events"));
    EXPECT_EQ(timesSent(15306), syncs);

    eventManager().dispatchEvent("cross_set_dialog_close");
    passTime(300);
    EXPECT_FALSE(sees("Cross-Server Events"));
    expectCleanVisits("Cross-Server");
}

TEST_F(CrossSetDialogTest, EveryEventHasANameAndAWayIn) {
    constexpr int ruins = 2002;    // which no season lists
    enter();
    for (const HubEntry& entry : CrossSetMod::getCrossEntries()) {
        EXPECT_NE(crossEventName(entry.activityType), crossEventName({})) << entry.activityType;
        EXPECT_TRUE(entry.activityType == ruins || crossActivityEntry(entry.activityType)) << entry.activityType;
    }
}

TEST_F(CrossSetDialogTest, AnEventThatEndsGoesFromTheList) {
    court().block("ShowCrossActivity")[1].merge(
        {{"EndTime", "2026-05-01 12:00:10"}, {"AwardEndTime", "2026-05-01 12:00:20"}});
    visit("Cross-Server");
    passTime(10000);
    EXPECT_TRUE(sees("Contest of the Realms Rewards, rank 4"));
    passTime(10000);
    EXPECT_FALSE(sees("Contest of the Realms"));
}

TEST_F(CrossSetDialogTest, AListOpensAtTheLineThatIsAskedFor) {
    enter();
    page::open({.tabs = {{.show = [](page::Sheet& sheet) {
        sheet.openAt(30);
        sheet.numberedRows(50, [](int number) { return page::Row{.title = "Line " + std::to_string(number)}; });
    }}}});
    passTime(100);
    EXPECT_EQ(std::ranges::count(shownTexts(), "Line 31"), 1);
    EXPECT_EQ(std::ranges::count(shownTexts(), "Line 1"), 0);
}

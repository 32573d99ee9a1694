/*
 * Tests the hub of the cross-server events, both on the screen and through the lists that
 * CrossSetMod makes for it. The screen tests enter events, return, and watch a line vanish when
 * its time is over. The others move the clock or spoil the server's blocks and ask what the hub
 * makes of them. The last one uses a page of its own to test how a list scrolls to a line.
 */
#include "scene/mainUi/CrossSetDialog.h"
#include "WalkTest.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/session/data/DataMod.h"
#include "scene/page/Page.h"
#include "tools/time.h"
#include "ui/shown.h"

#include <map>

using CrossSetDialogTest = WalkTest;

TEST_F(CrossSetDialogTest, ItLeadsIntoAnEventAndBack) {
    visit("Cross-Server");
    look("hub");
    EXPECT_TRUE(sees("Contest of the Realms Running, rank 4"));
    EXPECT_TRUE(sees("Battle of Treasures Sign-up"));
    // Kept so that the return from the event can be shown to ask the server no second time.
    const int syncs = timesSent(15306);
    EXPECT_EQ(syncs, 1);

    press("Battle of Treasures");
    EXPECT_TRUE(sees("Sign-up Rankings"));
    EXPECT_TRUE(crossSetMod().getCrossEnterTag());
    tapAt(1082, 46);    // its return button
    passTime(300);
    EXPECT_TRUE(sees("Cross-Server"));
    EXPECT_EQ(timesSent(15306), syncs);

    eventManager().dispatchEvent("cross_set_dialog_close");
    passTime(300);
    EXPECT_TRUE(isAtPalace());
    expectCleanVisits("Cross-Server");
}

TEST_F(CrossSetDialogTest, EveryEventHasANameAndAWayIn) {
    enter();
    for (const HubEntry& entry : CrossSetMod::getCrossEntries()) {
        // An empty type gives the name used for lack of a better one, so an event that falls back
        // on it has no name of its own.
        EXPECT_NE(crossEventName(entry.activityType), crossEventName({})) << entry.activityType;
        EXPECT_TRUE(crossSet::hubEventOfType(entry.activityType).way.go) << entry.activityType;
    }
}

TEST_F(CrossSetDialogTest, EveryEventLeadsBackToIt) {
    visit("Cross-Server");
    for (const HubEntry& entry : CrossSetMod::getCrossEntries()) {
        // The phases test allows these to be absent, so there may be no line to press.
        if (entry.key.text().starts_with("crossRank")) continue;
        SCOPED_TRACE(entry.activityType);
        press(crossEventName(entry.activityType));
        passTime(300);
        EXPECT_FALSE(sees("Cross-Server"));
        // The way back may lead through several boxes. The tag tells when the event is left, and
        // the limit of four keeps a tag that never falls from hanging the test.
        for (int boxes = 0; boxes < 4 && crossSetMod().getCrossEnterTag(); boxes++) back();
        // The next round presses a line of the hub, so going on from anywhere else would be
        // pointless.
        ASSERT_TRUE(sees("Cross-Server"));
    }
}

TEST_F(CrossSetDialogTest, AllEventsPassThroughTheirPhasesInOrder) {
    using Stage = HubEntry::Stage;
    enter();
    std::map<std::string, Stage> reached;
    for (const HubEntry& entry : CrossSetMod::getCrossEntries())
        EXPECT_TRUE(entry.stage != Stage::absent || entry.key.text().starts_with("crossRank")) << entry.activityType;

    // Forty days in steps of five hours make 192 looks. Five does not divide 24, so the looks fall
    // on different hours: five steps are 25 hours, an hour later on the next day.
    for (std::int64_t now = dataMod().getNowTime(), end = now + 40 * oneDay; now < end; now += 5 * 3600) {
        const std::string date = secToDate(now);
        setNow(date.c_str());
        const std::vector<HubEntry> entries = CrossSetMod::getCrossEntries();
        for (const HubEntry& entry : entries) {
            // A key met for the first time gets the stage of value zero. That must not be
            // Stage::absent, or the check below would fail for an event that is present.
            Stage& last = reached[entry.key.text()];
            EXPECT_TRUE(last != Stage::absent || entry.stage == Stage::absent) << entry.activityType << " at " << date;
            // Once in its awards, an event may only stay there or vanish: awards and then absent
            // passes, awards and then running fails.
            EXPECT_TRUE(last != Stage::inAward || entry.stage == last || entry.stage == Stage::absent)
                << entry.activityType << " at " << date;
            last = entry.stage;
        }
        EXPECT_EQ(CrossSetMod::checkCrossSetRedStatus(), std::ranges::any_of(entries, &HubEntry::isRed)) << date;
    }
    EXPECT_FALSE(CrossSetMod::checkCrossSetExistStatus());
    EXPECT_EQ(CrossSetMod::getFirstCrossRank(), 0);
}

TEST_F(CrossSetDialogTest, ItOpensThoughTheEventsBlocksSayNothing) {
    for (const char* nothing : {"null", "{}", "5", R"({"ActivityId": 3, "RuinsId": 3, "ActivityData": {}})"}) {
        SCOPED_TRACE(nothing);
        // The same value is put into the account and into what is written for 10053 and 15306, so
        // the client meets it by whichever way the block comes.
        for (const char* name : {"CrossPatrolActivity", "CrossTowerActivity", "CrossSiegelordActivity",
                 "CrossCeladonActivity", "CrossIslandActivity", "CrossContendActivity", "CrossNaadamActivity",
                 "CrossChessActivity", "CrossRuinsData", "CrossSiegeActivityData", "CrossClearanceActivity",
                 "ShowCrossActivity", "CrossFishActivity", "CrossSoccerActivity", "CrossQueenActivity", "CrossMonopoly",
                 "CrossRehearseActivity", "CrossBanquetActivity"})
            for (const Value& blocks : {court().account(), court().written(10053), court().written(15306)})
                if (blocks) blocks.set(name, Value::parse(nothing));
        enter();
        crossSetMod().openCrossSetDialog({}, true);
        passTime(600);
        EXPECT_TRUE(sees("No event is being held"));
    }
}

TEST_F(CrossSetDialogTest, AnEventThatEndsGoesFromTheList) {
    // The clock stands at noon when the walk begins: after ten seconds the event passes to its
    // rewards, and after ten more its line is gone.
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
    EXPECT_EQ(timesShown("Line 31"), 1);
    EXPECT_EQ(timesShown("Line 1"), 0);
}

/*
 * Plays the inside screen against the practice court, which answers by itself, from the walk
 * through the hub to the way back. Tests compare the number of items held before and after, since
 * a use is paid for in items. Times passed between steps matter, because panels and automatic uses
 * follow the clock.
 */
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "event/EventManager.h"
#include "modules/player/guide/GuideMod.h"
#include "scene/activity/reusable/HubFixture.h"
#include "ui/widgets/StackPopup.h"

namespace {
class InsidePracticeTest : public HubFixture {
protected:
    static constexpr Point wayBack{1080, 52}, besideThePanel{20, 20};

    void walkToTheHub(int theme, const std::string& language = "en") {
        visit(theme, language);
        // Ten taps at most, so a guide that does not end fails the test later instead of hanging
        // it.
        for (int taps = 0; taps < 10 && guideMod().isRunning(); taps++) pressAt({568, 320});
        // This box does not come on every visit. A width of 1000 puts the closing tap at x = 568 +
        // 500 - 16 = 1052.
        if (shows(cfgManager().contents("NAME_TXT_CFG")["TITLE_TXT"][24].text())) closeBox(1000);
    }
    // The label is read from the configuration, so this works in every language that walkToTheHub
    // is given.
    static void goInside() {
        press(cfgManager().contents("REUSABLE_ACTIVITY")["HUB"]["ENTER"].text());
        passTime(200);
    }
    static void attack(int theme) { tapAt(568, theme == 5 ? 440 : 330); }
    // Gives up after 5000 ms in steps of 50. The failed expectation does not stop the test, so the
    // steps after it still run.
    static void waitForPanel() {
        for (int ms = 0; ms < 5000 && !shows("You Receive"); ms += 50) passTime(50);
        EXPECT_TRUE(shows("You Receive"));
    }
};
}

TEST_F(InsidePracticeTest, EveryThemeIsPlayedOnceTenAtATimeAndAutomatically) {
    for (const int theme : {1, 2, 3, 4, 5, 6, cross}) {
        SCOPED_TRACE(theme);
        walkToTheHub(theme);
        goInside();
        const Value item = mod().getChooseItem();
        // held is fixed when the lambda is made, so spent counts everything used since then: 1
        // after the first use, 11 after the ten.
        const auto spent = [&, held = mod().getItemNum(item)] { return held - mod().getItemNum(item); };

        attack(theme);
        waitForPanel();
        passTime(300);
        if (theme == 1) picture("boss_award_once");
        passTime(800);
        EXPECT_EQ(spent(), 1);

        press("Use 10");
        attack(theme);
        passTime(theme == 5 ? 900 : 620);
        picture("boss_theme_" + std::to_string(theme));
        waitForPanel();
        passTime(800);
        if (theme == 1) picture("boss_award_ten");
        pressAt(besideThePanel);
        EXPECT_EQ(spent(), 11);

        // The second press switches back to one item at a time, so the automatic uses below cost
        // one each.
        press("Use 10");
        tapText("Auto");
        for (int use = 0; use < 2 && theme != 5; use++) {
            waitForPanel();
            passTime(1050);
        }
        passTime(250);    // the third use has been sent
        press("Stop");
        passTime(5000);
        // Two panels were awaited and the third use was already under way at Stop, which gives 11
        // + 3 = 14. In theme 5 nothing had been sent by then, so it stays at 11.
        EXPECT_EQ(spent(), theme == 5 ? 11 : 14);
        pressAt(wayBack);
        EXPECT_FALSE(shows("Use 10"));
    }
}

TEST_F(InsidePracticeTest, AnItemChosenInTheBagIsUsedNextAndTheBoxesOpen) {
    walkToTheHub(cross);
    goInside();
    pressAt({568, 570});
    press("Choose", 2);
    if (shows("Storehouse")) stackPopup().closeTopPopup();
    EXPECT_EQ(count("20"), 1);
    attack(cross);
    passTime(2500);
    // The attack takes from the newly chosen item 2, of which there were 20.
    EXPECT_EQ(mod().getItemNum(2), 19);
    press("Rewards");
    EXPECT_TRUE(shows("Defeat enemy 1 to reach level 2"));
}

TEST_F(InsidePracticeTest, LeavingWithItemsOnTheLastDayAcrossServersIsWarnedOf) {
    court().block("CrossReusableActivity").set("EndTime", "2026-05-01 22:00:00");
    walkToTheHub(cross);
    goInside();
    pressAt(wayBack);
    // Seeing the toggle along with the warning proves that the tap back has not closed the screen
    // yet.
    EXPECT_TRUE(shows(cfgManager().contents("REUSABLE_ACTIVITY")["UNUSED_ITEM_TIP"].text()) && shows("Use 10"));
    stackPopup().closeTopPopup();
    passTime(100);
    EXPECT_FALSE(shows("Use 10"));
}

TEST_F(InsidePracticeTest, AVisitThatEndsInTheMiddleOfAUseLeavesNothing) {
    constexpr int ornament = 21;
    setup().set("Drops", Value::parse("[[200, 0, 5000]]"));    // a new kind of item would stay in the bag
    setup()["Activity"].merge({{"EndTime", "2026-05-30 22:00:00"}, {"AwardEndTime", "2026-05-31 22:00:00"}});
    court().give(Value::list({Value::list({ITEMTYPE::REUSABLE_ACTIVITY_ITEM, ornament, 100})}));
    walkToTheHub(6);
    eventManager().dispatchEvent("__main_dialog_hide_effect");    // the map would start timers of its own
    // Each round starts and ends in the open hub, so that what is compared is the same state. It
    // spends one of the 100 ornaments and leaves 300 ms after the attack.
    expectNothingLeft([this] {
        goInside();
        attack(6);
        passTime(300);
        pressAt(wayBack);
        leaveHub();    // whose ticker would gather the hits faster than it tells of them
        openHub();
    });
}

TEST_F(InsidePracticeTest, ItSpeaksThaiVietnameseAndRussian) {
    for (const auto& [language, theme, toggle] :
        {std::tuple{"th-la", 1, "ใช้ 10 ครั้ง"}, {"vi-vn", 6, "Dùng 10"}, {"ru-ru", 3, "Сразу 10"}}) {
        walkToTheHub(theme, language);
        goInside();
        EXPECT_TRUE(shows(toggle));
        picture(std::string("boss_inside_") + language);
    }
}

/*
 * Drives the activity's hub screen from the player's side and checks what is shown, told in toasts
 * or held by the player's modules. A test usually changes the court's data first, then visits a
 * theme, and after that moves the clock or presses buttons, because the visit is what brings the
 * prepared data to the screen. The untouched clock stands just after noon on 2026-05-01, and the
 * hours and countdowns expected here are reckoned from that. Several tests repeat their steps for
 * theme 1 and for cross, whose items, end and entrance are kept apart.
 */
#include "configs/CfgManager.h"
#include "engine/DeviceClock.h"
#include "engine/files.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/activity/reusable/BossEntrance.h"
#include "scene/activity/reusable/HubFixture.h"
#include "ui/GameUi.h"
#include "ui/shown.h"
#include "ui/widgets/StackPopup.h"

namespace {
class ReusableHubTest : public HubFixture {
protected:
    // Pressed by its place and not by a text, so it can be hit in whatever language the hub
    // speaks.
    static constexpr Point rulesButton{56, 48};
    // Has to run before visit() in these tests. Opening at 12:30 leaves the hub waiting, as the
    // clock stands just after 12:00, while 10:00 has it open.
    static void setHours(const char* opening, const char* closing) {
        setup().set("Hours", Value::list({opening, closing}));
    }
    // Hands the event straight to the listeners with a parsed payload, so a test picks the moment
    // and the order in which news arrives.
    static void tell(const char* event, const char* json) { eventManager().dispatchEvent(event, Value::parse(json)); }
};
}

// The titles are indexed by theme number, so their order matters. Theme 6 goes first and apart
// from the loop, as it needs hours that have not begun.
TEST_F(ReusableHubTest, EveryThemeHasItsHub) {
    const char* titles[]{"Beast Raid", "Bandit Hunt", "Festival Pot", "Down with Tyrants", "Guard the Park",
        "Night of Fireworks", "Winter Tree"};
    setHours("12:30:00", "22:00:00");    // before the tree's story
    visit(6);
    passTime(2400);
    EXPECT_TRUE(shows(titles[6]));
    picture("boss_hub_6");
    setHours("10:00:00", "22:00:00");
    for (int theme = cross; theme < 6; ++theme) {
        visit(theme);
        passTime(4000);
        EXPECT_TRUE(shows(titles[theme]) && shows("10:00:00-22:00:00") && count("120") == 1) << theme;
        picture("boss_hub_" + std::to_string(theme));
    }
}

TEST_F(ReusableHubTest, ABackgroundOfAnotherShapeIsCroppedAndNotSqueezed) {
    const std::string art = "assets/unpack/bg/reusable_activity_outside_bg_2.jpg";
    // Stored under the background's own path before the visit, so that the hub finds this picture
    // in place of its usual one.
    files::write(Folder::documents, art, *files::read(Folder::resources, "skin/1x/mark_chest.png"));    // a square
    visit(2);
    const auto images = shownImages(art);
    ASSERT_EQ(images.size(), 1u);
    // The part is the piece cut out of the picture. Taking the whole square would give a ratio of
    // 1, so a ratio equal to that of the content proves that the picture was cropped and kept its
    // proportions.
    const Bounds part = images[0]->picture().part;
    EXPECT_NEAR(part.width() / part.height(), contentWidth / contentHeight, 0.01);
}

TEST_F(ReusableHubTest, SpeaksOtherLanguages) {
    setHours("12:30:00", "22:00:00");
    for (const auto& [language, enter] : {std::pair{"th-la", "เข้าร่วม"}, {"vi-vn", "Tham gia"}, {"ru-ru", "Войти"}}) {
        visit(1, language);
        passTime(4000);
        EXPECT_TRUE(shows(enter));
        picture(std::string("boss_hub_") + language);
        // Read after the visit, which sets the language. The buttons further down are then found
        // by their translated labels.
        const Value words = cfgManager().contents("REUSABLE_ACTIVITY");
        pressAt(rulesButton);
        // An English text here would mean a label that went past the translation.
        EXPECT_FALSE(shows("Event Info") || shows("Rare rewards") || shows("Item Odds")) << language;
        closeBox(1000);
        press(words["HUB"]["SHOP"].text());
        picture(std::string("boss_store_") + language);
        press(cfgManager().contents("BUTTON")["BUY"].text());
        EXPECT_FALSE(shows("Storehouse") || shows("Price") || shows("Amount") || shows("OK")) << language;
    }
}

TEST_F(ReusableHubTest, ThePhaseFollowsTheClockAndRestsOnceTheDayIsOver) {
    setHours("12:30:00", "22:00:00");
    visit(1);
    // Sets the clock and lets one second run, so that the hub can notice the change. The text is
    // thus looked for one second after the given time, at 12:30:01 for the first call.
    const auto showsAt = [this](const char* secondBefore, const char* text) {
        setNow(secondBefore);
        passTime(1000);
        return count(text) == 1;
    };
    // The seconds are left out, as they depend on how long the visit took. From just after 12:00
    // to 12:30 there are 29 full minutes left.
    EXPECT_TRUE(shows("Opens in: 00:29:"));
    EXPECT_TRUE(showsAt("2026-05-01 12:30:00", "Open now"));
    EXPECT_EQ(mod().getReusableActivityStatus(), ReusablePhase::open);
    EXPECT_TRUE(showsAt("2026-05-01 22:00:00", "Closed for today"));
    // More than a week later the hub still rests and does not count down to another opening.
    EXPECT_TRUE(showsAt("2026-05-09 00:00:00", "Closed for today"));
}

TEST_F(ReusableHubTest, TheEndIsToldAnewOnceItHasMoved) {
    visit(1);
    EXPECT_FALSE(shows("02/05/2026"));
    // Changes the data the module already holds and sends no event, so the hub has to notice the
    // new end by itself within the next second. The date is shown with the day first: 02/05 is the
    // second of May.
    mod().getReusableActivity().set("EndTime", "2026-05-02 22:00:00");
    passTime(1000);
    EXPECT_TRUE(shows("02/05/2026"));
}

TEST_F(ReusableHubTest, WhoeverStaysOverMidnightPlaysOn) {
    for (const int theme : {1, cross}) {
        visit(theme);
        // Two seconds before midnight plus the three that pass make 00:00:01 of the next day, with
        // the hub open all the while.
        setNow("2026-05-01 23:59:58");
        passTime(3000);
        EXPECT_TRUE(shows("Open now")) << theme;
    }
}

TEST_F(ReusableHubTest, CountsDownToTheStartThoughTheHoursHaveBegun) {
    // The start lies two hours ahead while the daily hours have already begun. The countdown must
    // go to the later of the two, hence 01:59 and some seconds.
    setup()["Activity"].set("StartTime", "2026-05-01 14:00:00");
    visit(1);
    EXPECT_TRUE(shows("Opens in: 01:59:"));
}

TEST_F(ReusableHubTest, AfterTheEndTheShopRefusesAndTheRankAwardIsClaimed) {
    // An hour before the clock's noon, so the activity is over when the hub opens, yet the hub
    // itself can still be visited.
    setup()["Activity"].set("EndTime", "2026-05-01 11:00:00");
    visit(1);
    press("Shop");
    EXPECT_EQ(toasts().back(), "Event Over");
    EXPECT_FALSE(shows("Storehouse"));
    press("Rankings");
    press("Claim");
    // Type 203 is gold. Comparing the player's purse with the court's own count shows that the
    // award was booked alike on both sides.
    EXPECT_EQ(roleMod().getResource("Golds"), court().count(203, 0));
    EXPECT_EQ(mod().getRoleReusableActivity()["HasPersonalAward"], 1);
}

TEST_F(ReusableHubTest, TheTickerBeginsWithTheLastKillAndPutsOwnHitsFirst) {
    setup()["Rivals"][2].set("NickName", "Practice");    // the first news
    visit(2);
    EXPECT_TRUE(shows("The pot is full! Level 2 reached!"));
    passTime(9400);
    // Makes sure that the news was asked for twice before the events below are told, as the
    // expected order depends on that moment.
    EXPECT_EQ(setup()["Normal"]["News"], 2);
    // The fall of boss 4 is told as reaching level 5, just as the line above spoke of level 2.
    tell("reusable_kill_boss", R"({"BossId": 4, "noticeType": 1})");
    tell("reusable_defeat_boss_get_award", R"({"NickName": "#Ann#", "UseItem": {"ItemType": 9050, "ItemId": 6},
        "Awards": [{"ItemType": 200, "ItemId": 0}, {"ItemType": 201, "ItemId": 0}]})");
    std::vector<std::string> lines;
    // Looks once a second for half a minute. A line that stands for several seconds is noted once,
    // but one that returns after another would be noted again and break the comparison.
    for (int second = 0; second < 30; ++second, passTime(1000))
        for (const char* line :
            {"#Ann# used Date Charm and got Silver, Grain!", "Practice used", "Lady Min used", "Level 5"})
            if (shows(line) && (lines.empty() || lines.back() != line)) lines.push_back(line);
    // The kill was told before Ann's hit, yet the hit comes first. Lady Min's line still goes
    // ahead of both, and the line of Practice must not come back.
    EXPECT_EQ(
        lines, (std::vector<std::string>{"Lady Min used", "#Ann# used Date Charm and got Silver, Grain!", "Level 5"}));
}

TEST_F(ReusableHubTest, TheTickerDropsTheOldestHitsWhenTheyComeFasterThanItShowsThem) {
    setHours("12:30:00", "22:00:00");    // no news of others
    visit(1);
    tell("reusable_defeat_boss_get_award", R"({"NickName": "Oldest"})");
    // With the oldest hit, 41 lines are waiting, more than the ticker keeps, so the first one has
    // to go.
    for (int hit = 0; hit < 40; ++hit) tell("reusable_defeat_boss_get_award", R"({"NickName": "Ann"})");
    bool showedAnn = false, showedOldest = false;
    // Ten minutes, looked at every two seconds, give the ticker time to work through what it kept.
    for (int second = 0; second < 600; second += 2, passTime(2000)) {
        showedAnn = showedAnn || shows("Ann hit");
        showedOldest = showedOldest || shows("Oldest hit");
    }
    // Without this the next check would also pass for a ticker that showed nothing.
    EXPECT_TRUE(showedAnn);
    EXPECT_FALSE(showedOldest);
}

TEST_F(ReusableHubTest, TheRulesTellTheThemeAndOpenByThemselvesOnceAfterTheStory) {
    setHours("09:05:00", "22:00:00");
    visit(1);
    // No story progress is stored yet, so the rules do not open by themselves.
    EXPECT_FALSE(shows("Event Info"));
    pressAt(rulesButton);
    EXPECT_TRUE(shows("Bandits hold the roads") && shows("Time: 09:05:00-22:00:00") && shows("Other rewards"));
    picture("boss_rules");
    // Drags the text upwards by 460 to bring its end into view. The pause after it lets the
    // scrolling come to rest before the picture is taken.
    drag({568, 560}, {568, 100});
    passTime(1500);
    picture("boss_rules_end");
    stackPopup().closeTopPopup();
    EXPECT_FALSE(shows("Event Info"));
    // Even an empty progress counts as a story that has been told. That the rules were read by
    // hand before does not use up their one opening.
    guideMod().updateSceneGuide(Value("{}"), "reusableActivityGuide");
    passTime(100);
    // The first return to the hub opens the rules and the second does not. The box is closed in
    // between, or it would cover the hub.
    for (const bool opens : {true, false}) {
        leaveHub();
        openHub();
        EXPECT_EQ(shows("Event Info"), opens);
        if (opens) closeBox(1000);
    }
}

TEST_F(ReusableHubTest, PointsBuyGoods) {
    for (const int theme : {1, cross}) {
        visit(theme);
        // Read anew for each theme, since the goods of one round may still be held in the next.
        const std::int64_t before = itemMod().getItemNum(3, 141);
        // This press opens the exchange from the hub. The same label inside it then makes the
        // purchase.
        press("Exchange");
        if (theme == cross) picture("boss_exchange");
        press("Exchange");
        EXPECT_EQ(itemMod().getItemNum(3, 141), before + 4) << "as many as the points pay for";
        stackPopup().closeTopPopup();
        // The four pieces use up the points, so the hub below must show the new score after the
        // exchange has closed.
        EXPECT_EQ(count("0"), 1) << "the hub's score";
    }
}

TEST_F(ReusableHubTest, TheExchangeTellsItsLimitAndOffersNoMore) {
    // Lists are counted from 1, so this limits the first of the goods to 3, one fewer than the
    // points would buy.
    setup()["Activity"]["MaxNumList"].set(1, 3);
    for (const int theme : {1, cross}) {
        visit(theme);
        const std::int64_t before = itemMod().getItemNum(3, 141);
        press("Exchange");
        EXPECT_TRUE(shows("Limit: 3"));
        press("Exchange");
        EXPECT_EQ(itemMod().getItemNum(3, 141), before + 3) << "though the points pay for 4";
        EXPECT_TRUE(shows("Sold"));
    }
}

TEST_F(ReusableHubTest, OnTheLastDayAcrossServersLeavingWarnsOfUnspentPoints) {
    // Ends the activity on the very day of the visit, which is what makes leaving ask about
    // unspent points.
    court().block("CrossReusableActivity").set("EndTime", "2026-05-01 22:00:00");
    visit(cross);
    leaveHub();
    picture("boss_warning");
    // Confirming does not leave but goes to the exchange, while Cancel below leaves the hub.
    press("Confirm");
    EXPECT_TRUE(shows("Levy Edict"));
    // The first call closes the exchange and the second the hub itself, this time without a
    // question.
    stackPopup().closeTopPopup();
    stackPopup().closeTopPopup();
    EXPECT_EQ(count("Enter") + count("Reminder"), 0) << "the back key does not ask";

    openHub();
    leaveHub();
    // The choice is kept although the box is answered with Cancel: the next time the hub closes
    // without a word.
    press("Hide this prompt today");
    press("Cancel");
    EXPECT_EQ(count("Enter"), 0);
    openHub();
    leaveHub();
    EXPECT_EQ(count("Enter") + count("Reminder"), 0);
}

TEST_F(ReusableHubTest, TheEntranceFollowsTheSyncAndTheHub) {
    visit(1);
    tell("ui_update_punish_corrupt_btn_point", "{}");
    // The choice lasts only as long as the visit: after leaving, item 1 is chosen again.
    mod().setChooseItem(2);
    leaveHub();
    EXPECT_TRUE(bossEntrance().hasNews()) << "a box waits";
    EXPECT_EQ(mod().getChooseItem(), 1);
    picture("boss_entrances");
    // Tells the change without any data. Afterwards no Festival may be shown, while the entrance
    // across servers stays.
    tell("ui_update_punish_corrupt_btn_visible", "{}");
    EXPECT_EQ(count("Festival"), 0);
    EXPECT_EQ(count("Beast Raid"), 1);
}

TEST_F(ReusableHubTest, WithNothingLeftToTakeTheEntrancesStayDark) {
    // With no silver item left to buy and the box taken below, neither entrance has a reason to
    // draw attention.
    for (const bool acrossServers : {false, true}) itemRow(1, acrossServers).set("MaxNum", 0);
    for (const int theme : {1, cross}) {
        visit(theme);
        mod().getBossAwardBox(1, {});
        passTime(100);
        leaveHub();
        // Keeps the function and not its result, so each check asks for the entrance anew, even
        // after the login.
        const auto entrance = theme == cross ? crossBossEntrance : bossEntrance;
        // Two and a half minutes, long enough for syncs to come in, none of which may light the
        // entrance again.
        passTime(150000);
        EXPECT_TRUE(entrance().isShown() && !entrance().hasNews()) << "after the syncs";
        enter();
        EXPECT_TRUE(entrance().isShown() && !entrance().hasNews()) << "after a login";
    }
}

TEST_F(ReusableHubTest, TwoTapsOpenOneScreenAndNoneOnceTheHubIsGone) {
    visit(1);
    tapText("Enter");
    // The second tap comes before the first has opened its screen. Two screens would show Use 10
    // twice.
    tapText("Enter");
    passTime(1000);
    EXPECT_EQ(count("Use 10"), 1);
    stackPopup().closeTopPopup();
    tapText("Enter");
    // Closes the hub while the tap is still waiting to take effect. The screen must not open
    // afterwards over nothing.
    stackPopup().closeTopPopup();
    passTime(1000);
    EXPECT_EQ(count("Use 10") + count("Enter"), 0);
}

TEST_F(ReusableHubTest, AHundredVisitsLeaveNothing) {
    // The end on the same day brings up the question that the steps below answer once with Confirm
    // and once with Cancel.
    court().block("CrossReusableActivity").set("EndTime", "2026-05-01 22:00:00");
    // High limits and a price of 1 silver keep the repeated purchases from being refused midway.
    itemRow(1, true).merge({{"MaxNum", 1000}, {"BuyLimitNum", 1000}, {"SilverCost", 1}});
    visit(cross);
    eventManager().dispatchEvent("__main_dialog_hide_effect");
    for (int remembered = 0; remembered < 100; ++remembered)    // the last award effects are kept
        gameUi().showNewGettAwardEffect({.itemList = Value::parse(R"([{"ItemType": 200, "Count": 1}])")});
    // The moment is captured once and returned from then on, so the device's clock stands still
    // during the rounds.
    process<DeviceClock>().seconds = [now = deviceSeconds()] { return now; };    // else others come with their news
    // The steps must end where they began, with the hub open and nothing above it, because the
    // next round starts from there.
    expectNothingLeft([this] {
        pressAt(rulesButton);
        closeBox(1000);
        press("Shop");
        press("Buy", 1);
        press("OK");
        press("Bag");
        press("Choose", 1);
        press("Enter");
        press("Rewards");
        closeBox(800);
        stackPopup().closeTopPopup();
        leaveHub();
        press("Confirm");
        stackPopup().closeTopPopup();
        leaveHub();
        press("Cancel");
        openHub();
    });
    // Each round buys one piece. A count this high shows that the rounds really bought and did not
    // just press in vain.
    EXPECT_GE(mod().getItemNum(1), 160);
}

TEST_F(ReusableHubTest, TheTreeTellsItsStoryAndThenItsRulesAndLeavesNoFireworksBehind) {
    visit(6);
    // The number of taps is bounded, so a story that never ends fails the check below and does not
    // hang the test.
    for (int line = 0; line < 10 && !shows("Event Info"); ++line) pressAt({568, 540});
    EXPECT_TRUE(shows("A great tree waits"));
    closeBox(1000);
    eventManager().dispatchEvent("__main_dialog_hide_effect");
    expectNothingLeft([this] {
        press("Rankings");
        closeBox(856);
        leaveHub();
        openHub();
        // The hub must be there once and the rules must stay away, as they have already opened by
        // themselves.
        EXPECT_EQ(count("Enter") - count("Event Info"), 1);
    });
}

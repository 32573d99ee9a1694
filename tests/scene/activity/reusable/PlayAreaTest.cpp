#include "scene/activity/reusable/InsideFixture.h"
#include "ui/widgets/StackPopup.h"

namespace {
class PlayAreaTest : public InsideFixture {
protected:
    static constexpr std::array allThemes{1, 2, 3, 4, 5, 6, cross};
    static constexpr std::array automaticThemes{1, 2, 3, 4, 6, cross};
    static constexpr const char* silver = R"({"AddScore": 7, "AwardList": [[200, 0, 1500]]})";

    // Gives the time that it took, or 0 if none came.
    static int waitForPanel() {
        for (int ms = 50; ms <= 4000; ms += 50)
            if (passTime(50); shows("You Receive")) return ms;
        return 0;
    }
};
}

TEST_F(PlayAreaTest, EveryThemeShowsItsPanelWhateverWasWonAndIsThenFreeAgain) {
    for (const int shown : allThemes)
        for (const char* won : {silver, "{}", R"({"AwardList": [[200, 0, 0], [203, 0, 20000]]})"}) {
            SCOPED_TRACE(std::to_string(shown) + won);
            open({shown});
            attack();
            EXPECT_EQ(reply(won)["ItemCount"], 1);
            EXPECT_NE(waitForPanel(), 0);
            passTime(1050);
            attack();
            EXPECT_EQ(openRequests(), 1);
            refuse();
        }
}

TEST_F(PlayAreaTest, TooFewItemsSendNothingAndAreToldOfOnce) {
    for (const int shown : allThemes)
        for (const int items : {0, 9}) {
            SCOPED_TRACE(shown);
            open({shown, items});
            if (items > 0) tapText("Use 10");
            const std::size_t before = toasts().size();
            attack();
            EXPECT_EQ(openRequests(), 0);
            ASSERT_EQ(toasts().size(), before + 1);
            EXPECT_EQ(toasts().back(), "Insufficient items");
        }
}

TEST_F(PlayAreaTest, ARefusedOrLostUseFreesTheArea) {
    for (const int shown : allThemes) {
        SCOPED_TRACE(shown);
        open({shown});
        attack();
        refuse();
        attack();
        answer(shown == cross ? 21603 : 14303);
        attack();
        EXPECT_EQ(openRequests(), 1);
        refuse();
    }
}

TEST_F(PlayAreaTest, AUseKeepsTheNumberThatItWasSentWith) {
    open({6});
    attack();
    tapText("Use 10");
    reply(silver);
    waitForPanel();
    EXPECT_TRUE(shows("Points +7"));
    EXPECT_EQ(count("mark_ornament"), 2);    // on the button and on the tree
    EXPECT_TRUE(shows("29"));
}

TEST_F(PlayAreaTest, StopAndStartDuringAUseLeaveOneChainWhichEndsWithTheItems) {
    for (const int shown : automaticThemes) {
        SCOPED_TRACE(shown);
        open({shown, 3});
        tapText("Auto");
        for (int left = 2; left >= 0; left--) {
            passTime(510);
            tapText("Stop");
            passTime(20);
            tapText("Auto");
            passTime(510);
            ASSERT_EQ(openRequests(), 1);
            reply(Value{{"LeftItem", left}}.json().c_str());
            waitForPanel();
            passTime(1000);
        }
        passTime(1000);
        EXPECT_EQ(openRequests(), 0);
        EXPECT_EQ(toasts().back(), "Insufficient items");
        EXPECT_TRUE(shows("Auto"));
        tapText("Auto");
        EXPECT_TRUE(shows("Auto")) << "there is nothing to use";
    }
}

TEST_F(PlayAreaTest, TheLauncherRestsWhileUseIsAutomatic) {
    open({5});
    tapText("Auto");
    attack();
    EXPECT_EQ(openRequests(), 0);
}

TEST_F(PlayAreaTest, TenAtATimeGoOnWhileThePlayerClosesThePanelsAndAcrossServersWaitForTheTap) {
    open({4, 100});
    tapText("Use 10");
    tapText("Auto");
    for (int use = 0; use < 3; use++) {
        EXPECT_EQ(reply(silver)["ItemCount"], 10);
        passTime(1200);
        tapAt(20, 20);
    }
    for (int use = 0; use < 2; use++) {    // nobody closes the first panel
        EXPECT_EQ(openRequests(), 1);
        reply(silver);
        passTime(3000);
    }
    EXPECT_EQ(openRequests(), 0);
    tapAt(20, 20);
    EXPECT_TRUE(shows("Auto"));
    tapText("Use 10");
    passTime(1000);
    EXPECT_EQ(openRequests(), 0);

    open({cross, 100});
    tapText("Use 10");
    tapText("Auto");
    reply(silver);
    passTime(3000);
    EXPECT_EQ(openRequests(), 0);
    tapAt(568, 320);
    EXPECT_EQ(openRequests(), 1);
    reply(silver);
    passTime(3000);
    tapAt(1044, 570);
    tapAt(568, 320);
    passTime(100);
    EXPECT_EQ(openRequests(), 0);
    EXPECT_TRUE(shows("Auto"));
}

TEST_F(PlayAreaTest, NothingOfAUseOutlivesTheScreen) {
    for (const int shown : automaticThemes)
        for (const int ms : {0, 150, 700, 1200}) {    // 0: before the reply
            SCOPED_TRACE(std::to_string(shown) + " after " + std::to_string(ms));
            open({shown});
            tapText("Auto");
            passTime(510);
            if (ms > 0) reply(silver);
            passTime(ms);
            stackPopup().closeTopPopup();
            if (ms == 0) reply(silver);
            passTime(2500);
            EXPECT_EQ(openRequests(), 0);
            EXPECT_TRUE(shownTexts().empty());
        }
}

TEST_F(PlayAreaTest, ThePanelOfTenStaysAfterTheScreenButStartsNoUse) {
    open({cross});
    tapText("Use 10");
    tapText("Auto");
    reply(silver);
    waitForPanel();
    stackPopup().closeTopPopup();
    EXPECT_TRUE(shows("You Receive"));
    tapAt(20, 20);
    EXPECT_FALSE(shows("You Receive"));
    EXPECT_EQ(openRequests(), 0);
}

TEST_F(PlayAreaTest, AwardsBecomePiecesByTheRuleOfTheTheme) {
    const struct {
        int theme;
        const char *awards, *picture;
        int pieces;
    } cases[] = {{1, "[[200, 0, 1500]]", "reusable_silver", 2}, {2, "[[200, 0, 120000]]", "reusable_silver", 50},
        {3, "[[200, 0, 4001]]", "reusable_silver", 3}, {3, "[[203, 0, 20000]]", "mark_gold", 50},
        {5, "[[203, 0, 25]]", "mark_gold", 10}, {6, "[[6, 192, 2]]", "mark_chest", 2},
        {6, "[[6, 191, 2]]", "mark_chest", 0},
        {cross, R"([{"ItemType": 203, "ItemId": 0, "Count": 3}])", "mark_gold", 3}};
    for (const auto& [shown, awards, picture, pieces] : cases) {
        SCOPED_TRACE(awards);
        open({shown});
        attack();
        reply(Value{{"AwardList", Value::parse(awards)}}.json().c_str());
        passTime(4000);
        EXPECT_EQ(count(picture), pieces);
        for (const auto& piece : shownImages(picture)) EXPECT_GT(piece->localToContent({}).y, 460);
    }
}

TEST_F(PlayAreaTest, ThePanelHasRoomForTheScoreAndFiveAwards) {
    open({4});
    attack();
    reply(R"({"AddScore": 12, "AwardList": [[200, 0, 9], [201, 0, 9], [202, 0, 9], [203, 0, 9], [6, 143, 1]]})");
    ASSERT_NE(waitForPanel(), 0);
    passTime(250);
    picture("boss_five_awards");
    const auto score = shownImages("small_drill_fight_point");
    ASSERT_EQ(score.size(), 1u);
    EXPECT_GT(score[0]->contentBounds().xMin, 280);
}

TEST_F(PlayAreaTest, AFullFloorMakesRoomForNewPieces) {
    const struct {
        int theme;
        const char *won, *picture;
        int most;
    } cases[] = {{4, R"({"AwardList": [[200, 0, 50000]]})", "reusable_silver", 302},
        {4, R"({"AwardList": [[203, 0, 50]]})", "mark_gold", 300},
        {3, R"({"AwardList": [[203, 0, 50]]})", "mark_gold", 300}};
    for (const auto& [shown, won, picture, most] : cases) {
        open({shown});
        for (int use = 0; use < 8; use++) {
            attack();
            reply(won);
            passTime(3500);
        }
        EXPECT_EQ(count(picture), most) << shown << picture;
    }
}

TEST_F(PlayAreaTest, TheFifthTouchGetsThroughAShowButNeverAcrossServers) {
    for (const auto& [shown, touches] : {std::pair{3, 6}, {4, 6}, {5, 6}, {6, 5}, {cross, 0}}) {
        SCOPED_TRACE(shown);
        open({shown});
        attack();
        reply(silver);
        int sentBy = 0;
        for (int touch = 1; touch <= 10 && sentBy == 0; touch++)
            if (attack(); openRequests() > 0) sentBy = touch;
        EXPECT_EQ(sentBy, touches);
        if (sentBy > 0) refuse();
    }
}

TEST_F(PlayAreaTest, TwoUsesBeforeAReplyFlyWithAPictureEachAndTheMaskHoldsOffAThird) {
    for (const int shown : {1, 2}) {
        open({shown});
        attack();
        attack();
        reply(silver);
        reply(silver);
        EXPECT_EQ(count("mark_ornament"), 3);
        attack();
        EXPECT_EQ(openRequests(), 0);
        waitForPanel();
        EXPECT_EQ(count("mark_ornament"), 1);
    }
}

TEST_F(PlayAreaTest, AHeldTouchStrikesWhereverItEndsButTheTreeWantsItsShapeAndItsBox) {
    const struct {
        int theme;
        Point from, to;
        int sent;
    } cases[] = {{1, onTheHighBoss, {1000, 400}, 1}, {6, onTheHighBoss, {1000, 400}, 0},
        {6, onTheHighBoss, {370, 100}, 1}, {6, {370, 100}, onTheHighBoss, 0}};
    for (const auto& [shown, from, to, sent] : cases) {
        open({shown});
        drag(from, to);
        EXPECT_EQ(openRequests(), sent);
        if (sent > 0) refuse();
    }
}

TEST_F(PlayAreaTest, TenOrnamentsLandOnTheTreeAndTheOldestMakeRoom) {
    open({6, 200});
    tapText("Use 10");
    for (int use = 1; use <= 16; use++) {
        attack();
        reply(silver);    // fewer awards than throws
        ASSERT_NE(waitForPanel(), 0);
        tapAt(20, 20);
    }
    auto ornaments = shownImages("mark_ornament");
    ornaments.pop_back();    // on the button
    EXPECT_EQ(ornaments.size(), 149u);
    for (const auto& ornament : ornaments) {
        EXPECT_LE(ornament->y, 500);
        EXPECT_GT(ornament->y + 1.01f, 120 + 1.9f * std::abs(ornament->x - 560));
    }
}

TEST_F(PlayAreaTest, TheTreeLightsUpAsBossesFallAndItsTopAfterAPause) {
    const auto bulbs = [] {
        return std::ranges::count_if(shownImages("spark"), [](const auto& spark) { return spark->width() == 34; });
    };
    open({6});
    EXPECT_EQ(bulbs(), 0);
    showState(R"({"ActivityCfg": {"BossId": 2, "KilledBossList": [1]}})");
    const auto firstRow = bulbs();
    EXPECT_GT(firstRow, 0);
    showState(R"({"ActivityCfg": {"BossId": 0, "KilledBossList": [1, 2, 3]}, "BossHp": 0})");
    EXPECT_TRUE(shows("Progress\n100%"));
    const auto beforeTheTop = bulbs();
    EXPECT_GT(beforeTheTop, firstRow);
    passTime(1000);
    EXPECT_EQ(bulbs(), beforeTheTop);
    passTime(1000);
    const auto all = bulbs();
    EXPECT_GT(all, beforeTheTop);
    open({.theme = 6, .activity = R"({"BossId": 0, "KilledBossList": [1, 2, 3]})"});
    EXPECT_EQ(bulbs(), all);
}

TEST_F(PlayAreaTest, AnInstrumentFliesToTheTapAndAChainKeepsToThatPoint) {
    const auto flying = [] { return shownImages("mark_gong").back()->localToContent({}); };
    Heard heard({"nien_beast_animation"});
    open({.theme = cross, .itemId = 2});
    tapAt(900, 200);
    tapText("Auto");
    for (int use = 0; use < 2; use++) {
        reply();
        passTime(310);
        EXPECT_EQ(flying(), (Point{900, 200}));
        passTime(1010);
    }
    EXPECT_EQ(heard.take().size(), 2u);
    refuse();
    tapText("Stop");
    tapText("Auto");
    reply();
    passTime(310);
    EXPECT_EQ(flying(), (Point{568, 300}));

    open({.theme = cross, .itemId = 5});
    attack();
    reply(silver);
    EXPECT_NE(waitForPanel(), 0);
}

TEST_F(PlayAreaTest, ATapThatLackedItemsLeavesNoTargetBehind) {
    open({.theme = cross, .items = 9, .itemId = 2});
    tapText("Use 10");
    tapAt(900, 200);
    tapText("Use 10");
    tapText("Auto");
    reply();
    passTime(310);
    EXPECT_EQ(shownImages("mark_gong").back()->localToContent({}), (Point{568, 300}));
}

TEST_F(PlayAreaTest, AUseThatTheBoxOfAnEndedEventSendsAgainIsCountedOnce) {
    const Value ended{{"Stat", 2}, {"ActivityClass", 1}, {"ActivityType", 100}, {"Info", "Over"}};
    for (const bool isAgreed : {true, false}) {
        SCOPED_TRACE(isAgreed);
        open({cross});
        attack();
        answer(21603, ended.copy());
        passTime(300);
        tapText("OK");
        passTime(300);
        if (isAgreed) reply(silver);
        else refuse();
        EXPECT_EQ(waitForPanel() > 0, isAgreed);
        passTime(1050);
        attack();
        attack();
        EXPECT_EQ(openRequests(), 1);
    }
}

TEST_F(PlayAreaTest, ALogoutInTheMiddleOfAUseLeavesNothingOfIt) {
    for (const int shown : allThemes)
        for (const int ms : {0, 400, 2200}) {    // 0: before the reply
            SCOPED_TRACE(std::to_string(shown) + " after " + std::to_string(ms));
            open({shown});
            tapText("Use 10");
            attack();
            tapText("Auto");
            if (ms > 0) reply(silver);
            passTime(ms);
            logout();
            const int sent = openRequests();
            passTime(2500);
            EXPECT_EQ(openRequests(), sent);
            EXPECT_FALSE(shows("You Receive") || shows("Use 10"));
        }
}

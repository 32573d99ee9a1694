/*
 * Follows a use of items in the play area from the tap to the panel with the awards, in single,
 * tenfold and automatic play. The tests decide when the server replies and count the requests for
 * a use that are open, which shows whether the area is free, busy or running on by itself. Many
 * run through all themes, because each has its own show. Interruptions such as a refusal, a closed
 * screen or a logout must leave neither a blocked area nor a later request.
 */
#include "scene/activity/reusable/InsideFixture.h"
#include "ui/widgets/StackPopup.h"

using PlayAreaTest = InsideFixture;

TEST_F(PlayAreaTest, EveryThemeShowsItsPanelWhateverWasWonAndIsThenFreeAgain) {
    for (const int shown : allThemes)
        for (const char* won : {silver, "{}", R"({"AwardList": [[200, 0, 0], [203, 0, 20000]]})"}) {
            SCOPED_TRACE(std::to_string(shown) + won);
            open({shown});
            attack();
            EXPECT_EQ(reply(won)["ItemCount"], 1);
            EXPECT_NE(waitForPanel(), 0);
            // The area is not free as soon as the panel appears, so the second attack waits for
            // the show to end.
            passTime(1050);
            attack();
            EXPECT_EQ(openRequests(), 1);
            refuse();
        }
}

TEST_F(PlayAreaTest, TooFewItemsSendNothingAndAreToldOfOnce) {
    // No items fail for a single use, and 9 fail for ten at a time.
    for (const int shown : allThemes)
        for (const int items : {0, 9}) {
            SCOPED_TRACE(shown);
            open({shown, items});
            if (items > 0) tapText("Use 10");
            const std::size_t before = toasts().size();
            attack();
            EXPECT_EQ(openRequests(), 0);
            // before is read after the toggle was tapped, so exactly one toast must come from the
            // attack.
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
        // An answer without content stands for a lost reply; 14303 is 14300 + 3, the use. If this
        // or the refusal kept the area busy, the third attack would send nothing.
        answer(shown == cross ? 21603 : 14303);
        attack();
        EXPECT_EQ(openRequests(), 1);
        refuse();
    }
}

// The toggle is tapped while the use is open. The use still counts as one: 30 items become 29, and
// a single ornament hangs on the tree.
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

// With three items the replies leave 2, 1 and 0. Stopping and starting again in each round must
// not begin a second chain, which would show as two open requests.
TEST_F(PlayAreaTest, StopAndStartDuringAUseLeaveOneChainWhichEndsWithTheItems) {
    for (const int shown : automaticThemes) {
        SCOPED_TRACE(shown);
        open({shown, 3});
        tapText("Auto");
        for (int left = 2; left >= 0; left--) {
            passTime(510);
            tapText("Stop");
            passTime(300);
            tapText("Auto");
            passTime(510);
            ASSERT_EQ(openRequests(), 1);
            reply(Value{{"LeftItem", left}}.json().c_str());
            waitForPanel();
            passTime(1000);
        }
        passTime(1000);
        // The chain ends by itself at 0, tells of it and puts the button back to Auto.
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
    // The first panel left open does not hold up the next use, but the second does: after its
    // reply nothing more is sent, and closing it shows that automatic use has ended.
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
    // Across servers not even one use goes on by itself; the tap that closes the panel sends the
    // next.
    passTime(3000);
    EXPECT_EQ(openRequests(), 0);
    tapAt(568, 320);
    EXPECT_EQ(openRequests(), 1);
    reply(silver);
    passTime(3000);
    // Ends automatic use while the panel is open. The tap on the panel, which sent a use above,
    // now only closes it.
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
            // Here the reply reaches a screen that is already closed, and it must bring up no
            // panel.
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
    // Closes the screen beneath, while the panel of ten stays. The tap that closes it would send
    // the next use if the screen were still open.
    stackPopup().closeTopPopup();
    EXPECT_TRUE(shows("You Receive"));
    tapAt(20, 20);
    EXPECT_FALSE(shows("You Receive"));
    EXPECT_EQ(openRequests(), 0);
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

// No time passes between the touches, so it is their number that cuts the show short. The values
// are the touch that sends the next use; 0 means that ten touches did not.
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
        // One picture on the button and one for each of the two uses in flight. Once the panel is
        // there only the button's is left.
        EXPECT_EQ(count("mark_ornament"), 3);
        attack();
        EXPECT_EQ(openRequests(), 0);
        waitForPanel();
        EXPECT_EQ(count("mark_ornament"), 1);
    }
}

TEST_F(PlayAreaTest, AUseThatTheBoxOfAnEndedEventSendsAgainIsCountedOnce) {
    const Value ended{{"Stat", 2}, {"ActivityClass", 1}, {"ActivityType", 100}, {"Info", "Over"}};
    for (const bool isAgreed : {true, false}) {
        SCOPED_TRACE(isAgreed);
        open({cross});
        attack();
        // Both rounds answer with the same value, so each hands over a copy of its own.
        answer(21603, ended.copy());
        passTime(300);
        tapText("Do It Anyway");
        passTime(300);
        if (isAgreed) reply(silver);
        else refuse();
        EXPECT_EQ(waitForPanel() > 0, isAgreed);
        passTime(1050);
        attack();
        attack();
        // Two attacks must leave one request: none would mean that the area still waits for the
        // earlier use, two that it no longer waits for a reply.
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
            // A use sent before the logout may still be open, so the number is compared with
            // itself and not with 0.
            const int sent = openRequests();
            passTime(2500);
            EXPECT_EQ(openRequests(), sent);
            EXPECT_FALSE(shows("You Receive") || shows("Use 10"));
        }
}

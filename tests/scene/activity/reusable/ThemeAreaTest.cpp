// What the player sees of a use in some themes only.
#include "scene/activity/reusable/InsideFixture.h"
#include "ui/Face.h"

using ThemeAreaTest = InsideFixture;

// The number of pieces follows from theme, kind and amount together, so the same silver gives
// different counts. An award without a rule of its own gives none, as the sixth theme's item 191
// shows.
TEST_F(ThemeAreaTest, AwardsBecomePiecesByTheRuleOfTheTheme) {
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
        // Gives the pieces time to land, as their resting places are checked below.
        passTime(4000);
        EXPECT_EQ(count(picture), pieces);
        for (const auto& piece : shownImages(picture)) EXPECT_GT(piece->localToContent({}).y, 460);
    }
}

TEST_F(ThemeAreaTest, EachBossHasAFaceOfHisOwn) {
    const auto isThere = [](const char* name) { return count(faceOfFoe(name).figure()) == 1; };
    for (const int shown : {1, 3, 4}) {
        open({shown});
        EXPECT_TRUE(isThere("Grey Wolf") && !isThere("Old Bear")) << shown;
        // The new state arrives while the scene is open, so the face has to change without opening
        // it again.
        showState(R"({"ActivityCfg": {"BossId": 3, "KilledBossList": [1, 2]}})");
        EXPECT_TRUE(isThere("Old Bear") && !isThere("Grey Wolf")) << shown;
    }
}

TEST_F(ThemeAreaTest, AFullFloorMakesRoomForNewPieces) {
    const struct {
        int theme;
        const char *won, *picture;
        // The exact number expected once the floor is full, and not merely an upper bound.
        int most;
    } cases[] = {{4, R"({"AwardList": [[200, 0, 50000]]})", "reusable_silver", 302},
        {4, R"({"AwardList": [[203, 0, 50]]})", "mark_gold", 300},
        {3, R"({"AwardList": [[203, 0, 50]]})", "mark_gold", 300}};
    for (const auto& [shown, won, picture, most] : cases) {
        open({shown});
        // Eight uses bring more than fits, so old pieces have to go while new ones land.
        for (int use = 0; use < 8; use++) {
            attack();
            reply(won);
            passTime(3500);
        }
        EXPECT_EQ(count(picture), most) << shown << picture;
    }
}

// In theme 1 a touch that began on the boss counts wherever it ends. The tree asks for a start on
// its shape and an end within its box: the point 370, 100 lies beside the shape but in the box, so
// it serves as an end and not as a start.
TEST_F(ThemeAreaTest, AHeldTouchStrikesWhereverItEndsButTheTreeWantsItsShapeAndItsBox) {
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
        // Answers the open request, so that it does not reach into the next case.
        if (sent > 0) refuse();
    }
}

TEST_F(ThemeAreaTest, TenOrnamentsLandOnTheTreeAndTheOldestMakeRoom) {
    open({6, 200});
    tapText("Use 10");
    // Sixteen rounds of ten make 160 throws, more than the 149 ornaments that may remain.
    for (int use = 1; use <= 16; use++) {
        attack();
        reply(silver);    // fewer awards than throws
        // Stops the test if no panel comes, since the tap below is meant to close one.
        ASSERT_NE(waitForPanel(), 0);
        tapAt(20, 20);
    }
    auto ornaments = shownImages("mark_ornament");
    ornaments.pop_back();    // on the button
    EXPECT_EQ(ornaments.size(), 149u);
    for (const auto& ornament : ornaments) {
        EXPECT_LE(ornament->y, 500);
        // The tree is a triangle with its top at 560, 120. At x 660 an ornament must lie below 120
        // + 190 = 310, and at the lower edge of 500 the tree reaches 200 to either side. The small
        // addition allows for rounding.
        EXPECT_GT(ornament->y + 1.01f, 120 + 1.9f * std::abs(ornament->x - 560));
    }
}

TEST_F(ThemeAreaTest, TheTreeLightsUpAsBossesFallAndItsTopAfterAPause) {
    const auto bulbs = [] {
        // Sparks are used for other things too, so the bulbs are told apart by their width.
        return std::ranges::count_if(shownImages("spark"), [](const auto& spark) { return spark->width() == 34; });
    };
    open({6});
    EXPECT_EQ(bulbs(), 0);
    showState(R"({"ActivityCfg": {"BossId": 2, "KilledBossList": [1]}})");
    const auto firstRow = bulbs();
    EXPECT_GT(firstRow, 0);
    showState(R"({"ActivityCfg": {"BossId": 0, "KilledBossList": [1, 2, 3]}, "BossHp": 0})");
    EXPECT_TRUE(shows("Progress\n100%"));
    // Counted at once, before any time passes, to catch the tree with its top still dark.
    const auto beforeTheTop = bulbs();
    EXPECT_GT(beforeTheTop, firstRow);
    passTime(1000);
    // After one second the top is still dark; it lights up before the second one is over.
    EXPECT_EQ(bulbs(), beforeTheTop);
    passTime(1000);
    const auto all = bulbs();
    EXPECT_GT(all, beforeTheTop);
    // Whoever comes after the last boss has fallen sees the whole tree lit at once, without the
    // pause.
    open({.theme = 6, .activity = R"({"BossId": 0, "KilledBossList": [1, 2, 3]})"});
    EXPECT_EQ(bulbs(), all);
}

TEST_F(ThemeAreaTest, AnInstrumentFliesToTheTapAndAChainKeepsToThatPoint) {
    const auto flying = [] { return shownImages("mark_gong").back()->localToContent({}); };
    Heard heard({"nien_beast_animation"});
    open({.theme = cross, .itemId = 2});
    // This tap sets the point that the chain started by Auto then keeps for both of its uses.
    tapAt(900, 200);
    tapText("Auto");
    for (int use = 0; use < 2; use++) {
        reply();
        // By now the gong has reached its target and is still shown, so its place can be compared.
        passTime(310);
        EXPECT_EQ(flying(), (Point{900, 200}));
        passTime(1010);
    }
    EXPECT_EQ(heard.take().size(), 2u);
    refuse();
    tapText("Stop");
    passTime(300);
    tapText("Auto");
    reply();
    passTime(310);
    // After the chain was stopped a new one starts without a tap and goes to the usual point
    // again.
    EXPECT_EQ(flying(), (Point{568, 300}));

    open({.theme = cross, .itemId = 5});
    attack();
    reply(silver);
    EXPECT_NE(waitForPanel(), 0);
}

TEST_F(ThemeAreaTest, ATapThatLackedItemsLeavesNoTargetBehind) {
    // Nine items are too few for ten, so the tap after this sends nothing. Its point must be
    // forgotten when the count goes back to one and Auto starts.
    open({.theme = cross, .items = 9, .itemId = 2});
    tapText("Use 10");
    tapAt(900, 200);
    tapText("Use 10");
    tapText("Auto");
    reply();
    passTime(310);
    EXPECT_EQ(shownImages("mark_gong").back()->localToContent({}), (Point{568, 300}));
}

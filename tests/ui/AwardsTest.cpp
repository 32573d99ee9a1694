/*
 * Checks how awards are shown: flying in as a grid, listed in a box that scrolls, and summed up on
 * a minister's card. The tests open each on the stage, let time pass by hand and then read
 * positions, texts and what is left on the root.
 */
#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "enum/ITEMTYPE.h"
#include "ui/GameUi.h"
#include "ui/shown.h"

namespace {
class AwardsTest : public ClientTest {
protected:
    AwardsTest() { login(); }

    // 1 silver, 2, 3 ...
    static Value awards(int kinds) {
        Value list = Value::table();
        // Each amount occurs once, so its text finds exactly one award.
        for (int i = 1; i <= kinds; i++) list.push(Value::list({ITEMTYPE::SILVER, 0, i}));
        return list;
    }

    const GroupPtr root = stage().root();
};
}

TEST_F(AwardsTest, TheyFlyInAroundTheMiddleOfTheScreenEightInARow) {
    constexpr float side = 84, apart = 94;
    const struct { int kinds, inRow, rows; } cases[] = {{1, 1, 1}, {3, 3, 1}, {8, 8, 1}, {9, 8, 2}, {40, 8, 5}};
    for (const auto& [kinds, inRow, rows] : cases) {
        SCOPED_TRACE(kinds);
        gameUi().showNewGettAwardEffect({.itemList = awards(kinds)});
        // The wait grows with the number of awards: 360 ms for one, 2700 ms for 40.
        passTime(300 + 60 * kinds);
        const Bounds seen = root->children().back()->contentBounds();
        // Both edges together are twice the middle, so a tolerance of 4 lets the middle be off by
        // 2.
        EXPECT_NEAR(seen.xMin + seen.xMax, 2 * 568, 4);
        EXPECT_NEAR(seen.yMin + seen.yMax, 2 * 320, 4);
        // Eight in a row take 84 + 94 * 7 = 742, and five rows 84 + 94 * 4 = 460.
        EXPECT_NEAR(seen.xMax - seen.xMin, side + apart * float(inRow - 1), 4);
        EXPECT_NEAR(seen.yMax - seen.yMin, side + apart * float(rows - 1), 4);
        // They have to be gone by then, or the next round would find leftovers on the root.
        passTime(2000);
        EXPECT_TRUE(root->children().empty());
    }
}

TEST_F(AwardsTest, ABoxHasThemAllWithinReachAndWithoutAnyDoesNotOpen) {
    setTable("TcItemType", R"([{"ItemType": 200, "TypeName": "Silver"}])");
    int closed = 0;
    const auto show = [&](int kinds) {
        gameUi().rechargeAwardBox(GameUi::Recharge::plain, awards(kinds), [&] { closed++; });
        passTime(300);
    };
    show(0);
    EXPECT_TRUE(root->children().empty());
    EXPECT_EQ(closed, 1) << "what follows the box follows at once";
    for (const int kinds : {1, 7, 18, 100}) {
        SCOPED_TRACE(kinds);
        closed = 0;
        show(kinds);
        // One drag for every ten kinds: none for 7, one for 18, ten for 100. The pause afterwards
        // lets the list come to rest.
        for (int i = 0; i < kinds / 10; i++) drag({568, 380}, {568, 180});
        passTime(2000);
        // The last award has the amount kinds, so this tap works only if the end of the list can
        // be reached.
        tapText(std::to_string(kinds));
        passTime(300);
        EXPECT_TRUE(isShown("Silver")) << "the last one tells what it is";
        // What the tap opened lies above the box and has to go before OK can be tapped.
        stackPopup().closeTopPopup();
        tapText("OK");
        passTime(300);
        EXPECT_EQ(closed, 1);
        EXPECT_TRUE(root->children().empty());
    }
}

TEST_F(AwardsTest, AMinistersCardTellsTheSumOfHisGains) {
    // All four numbers of Growth are added, 1 + 20 + 0 + 1300 = 1321; the minister without gains
    // shows +0.
    gameUi().ministerAwardPopup(
        Value::parse(R"([{"CfgId": 1, "SkillPoint": 5}, {"CfgId": 2, "Growth": [1, 20, 0, 1300]}, {"CfgId": 3}])"), 3);
    passTime(300);
    for (const char* gain : {"+5", "+1,321", "+0"}) EXPECT_EQ(timesShown(gain), 1) << gain;
}

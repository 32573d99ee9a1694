/*
 * Checks when themes, backgrounds and main screen skins may be used, and what a server reply
 * changes in the role and the items. Requests are answered by hand, and answer gives back the
 * request that was sent, so one line can check both directions.
 */
#include "modules/player/role/DecorationMod.h"
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"

using DecorationModTest = ClientTest;

TEST_F(DecorationModTest, ThemesOpenWithALevelOrComeAsItems) {
    setTable("TcItemAmbience", R"([{"ItemId":7},{"ItemId":8}])");
    login({{"TbItem", Value::list({{{"ItemType", ITEMTYPE::ITEM_AMBIENCE}, {"ItemId", 8}, {"Count", 1}}})}});
    struct Case {
        int level;
        Value theme;
        bool canChange, isItem;
    };
    // Theme 1 is open at level 0, theme 2 from level 3 and theme 3 from level 4. Themes 7 and 8
    // have rows in TcItemAmbience, so they count as items and ask for possession: only 8 is held.
    // Theme 9 and an empty theme are neither.
    for (const auto& [level, theme, canChange, isItem] : {Case{0, 1, true, false}, Case{2, 2, false, false},
             Case{3, 2, true, false}, Case{3, 3, false, false}, Case{4, 3, true, false}, Case{4, 7, false, true},
             Case{4, 8, true, true}, Case{4, 9, false, false}, Case{4, {}, false, false}}) {
        roleMod().updateRoleInfo("RoleLv", level);
        const auto ambience = decorationMod().getAmbienceChangeStatus(theme);
        EXPECT_EQ(ambience.canChange, canChange) << level << " " << theme.text();
        EXPECT_EQ(ambience.isItem, isItem) << level << " " << theme.text();
    }
}

TEST_F(DecorationModTest, ABackgroundIsWornOnceItIsPaidFor) {
    login();
    int done = 0;
    // The triple is the price and travels as ItemType 3, ItemId 50 and ItemNum 2.
    decorationMod().unlockBackground(4, {3, 50, 2}, [&] { ++done; });
    EXPECT_TRUE(same(answer(10119, Value::parse(R"({"Stat":0,"AwardList":[[11,5,1]]})")),
        R"({"ActionId":10119,"BackgroundId":4,"ItemType":3,"ItemId":50,"ItemNum":2})"));
    EXPECT_EQ(roleMod().getBackgroundId(), 4);
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::CLOTHES, 5), 1);
    EXPECT_EQ(toasts().back(), "Background unlocked");
    decorationMod().changeBackground(5, [&] { ++done; });
    // A refusal keeps background 4 and does not run the callback, so done stays at 1 from the
    // unlock.
    answer(10120, {{"Stat", 1}, {"Info", "locked"}});
    EXPECT_EQ(roleMod().getBackgroundId(), 4);
    EXPECT_EQ(done, 1);
}

TEST_F(DecorationModTest, ASkinOfTheMainScreenIsUsedUp) {
    login({{"TbItem", Value::list({{{"ItemType", 3}, {"ItemId", 60}, {"Count", 2}}})}});
    // Item 60 of type 3 pays for theme 8. The reply leaves one of the two items, and the theme is
    // both added to the items and put on.
    decorationMod().changeMainUiSkin(3, 60, 8);
    EXPECT_TRUE(
        same(answer(11106, {{"Stat", 0}, {"remain_count", 1}}), R"({"ActionId":11106,"itemtype":3,"itemid":60})"));
    EXPECT_EQ(itemMod().getItemNum(3, 60), 1);
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::ITEM_AMBIENCE, 8), 1);
    EXPECT_EQ(roleMod().getThemeId(), 8);
}

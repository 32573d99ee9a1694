/*
 * Drives the hunt shop by taps, drags and waits, and checks what it shows against what the
 * practice court holds. A test logs in with enter() before open() can tap the entrance, whose
 * caption comes from the client's own text table.
 */
#include "PracticeTest.h"
#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "scene/SceneManager.h"
#include "ui/shown.h"

namespace {
class HuntShopTest : public PracticeTest {
protected:
    static void open() {
        tapText(cfgManager().contents("ENTRANCES")["HUNT_SHOP"].text());
        passTime(200);
    }
};
}

TEST_F(HuntShopTest, PointsBuyGoodsAtRisingPrices) {
    enter();
    open();
    drag({300, 500}, {300, 300});
    passTime(2000);
    EXPECT_TRUE(isShown("Levy Edict")) << "a drag selects nothing";
    tapText("6,000");
    tapText("Exchange");
    EXPECT_EQ(toasts().back(), "Insufficient points");

    tapText("1,200");
    // The second piece costs more than the first: 1,200 + 1,320 = 2,520 for two. The drag then
    // brings the number down to one, so 1,320 is the next price once that one is bought.
    EXPECT_TRUE(isShown("/2") && isShown("2,520"));
    drag({1020, 429}, {830, 429});
    tapText("Exchange");
    passTime(3000);
    EXPECT_EQ(itemMod().getItemNum(9021, 143), 1);
    EXPECT_EQ(court().count(9021, 143), 1);
    EXPECT_TRUE(isShown("2,400") && isShown("1,320"));
    EXPECT_FALSE(isShown("1,200"));
}

TEST_F(HuntShopTest, NothingOfItIsLeft) {
    enter();
    expectNothingLeft([] {
        open();
        ASSERT_TRUE(isShown("Exchange"));
        tapAt(1092, 32);
        passTime(100);
        ASSERT_EQ(sceneManager().current(), "scene.placeMap.placeMapScene");
    });
}

TEST_F(HuntShopTest, ItSpeaksThePlayersLanguage) {
    for (const auto& [language, title] :
        {std::pair{"en", "Hunt Shop"}, {"th-la", "ร้านค้าล่าสัตว์"}, {"vi-vn", "Cửa hàng săn bắn"}}) {
        enter(language);
        open();
        EXPECT_TRUE(isShown(title));
        picture(std::string("shop_") + language);
    }
}

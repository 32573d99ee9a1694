/*
 * Drives the island shop through taps and visible texts, and checks the request a purchase sends
 * as well as the reasons given for a refusal. open() logs in with an event, hands the island
 * module a reply with the player's record and four offers, and then opens the view, which needs
 * both. The tests tap, let time pass and play the server with answer(), which returns the request
 * it replies to.
 */
#include "classes/shop/IslandShop.h"

#include "ClientTest.h"
#include "modules/expeditions/island/IslandMod.h"
#include "modules/player/role/RoleMod.h"
#include "ui/Finger.h"
#include "ui/shown.h"

namespace {
struct Shop : IslandShop {
    Shop() { createBox({.title = "Island Shop", .needArrow = true}); }
    DisplayPtr curScore() override { return std::make_shared<Text>("Points: 500"); }
};

class IslandShopTest : public ClientTest {
protected:
    std::shared_ptr<Shop> open(bool isOnRoster = true) {
        const Value event = Value::parse(R"({"ActivityId": 31, "StartTime": "2026-05-01 00:00:00",
            "EndTime": "2026-05-04 00:00:00", "AwardEndTime": "2026-05-05 00:00:00", "OpenTime": ["10:00:00", "22:00:00"]})");
        event.set("IsOnRoster", isOnRoster);
        login({{"CrossIslandActivity", event}, {"TbResources", {{"Silvers", 0}}}});
        setTable("TcItemType", R"([{"ItemType": 200, "CfgTable": "", "TypeName": "Silver",
            "EffectDesc": "Pays for the training of your ministers.", "FromDesc": "Levies, the campaign"}])");
        // The record makes the offers differ. With 1200 gems and 500 points, offer 1 can be
        // bought, offer 2 costs too much at 5000, offer 3 has used up its 2 of 2, and offer 4
        // wants 12000 points.
        islandMod().takeIslandReply(Value::parse(R"({
            "IslandRoleRecord": {"Gem": 1200, "Score": 500, "ShopBuyStat": {"3": 2}},
            "ActivityTbCfg": {"ShopCfg": [
                {"ShopId": 4, "Score": 12000, "CostNum": 10, "BuyLimit": 1, "Award": [203, 0, 1]},
                {"ShopId": 3, "Score": 500, "CostNum": 10, "BuyLimit": 2, "Award": [202, 0, 1]},
                {"ShopId": 2, "Score": 0, "CostNum": 5000, "BuyLimit": 9, "Award": [201, 0, 1], "Discount": 10},
                {"ShopId": 1, "Score": 0, "CostNum": 40, "BuyLimit": 5, "Award": [200, 0, 1], "Discount": 8}]}})"));
        return openView<Shop>();
    }
    static void exchange() {
        tapText("Exchange");
        passTime(300);
    }
};
}

TEST_F(IslandShopTest, AConfirmedPurchaseIsSentAndShown) {
    open();
    // The discount of 8 on offer 1 shows as -20%, while the 10 on offer 2 is the full price and
    // must show no mark.
    for (const char* text : {"1,200", "-20%", "5/5", "Reach 12,000 points"}) EXPECT_TRUE(isShown(text)) << text;
    EXPECT_FALSE(isShown("-0%"));
    passTime(200);
    picture("island_shop");

    exchange();
    tapText("Cancel");
    passTime(300);
    exchange();
    tapText("OK");
    passTime(300);
    answer(19349, {{"Stat", 1}, {"Info", "Too late"}});
    EXPECT_TRUE(isShown("5/5"));

    exchange();
    tapText("OK");
    passTime(300);
    // No cell was tapped, so this is offer 1 with all 5 that are left: 5 times 40 gems takes 1200
    // down to 1000.
    const Value sent =
        answer(19349, Value::parse(R"({"Stat": 0, "AwardList": [{"ItemType": 200, "ItemId": 0, "Count": 5}],
        "IslandRoleInfo": {"Gem": 1000, "ShopBuyStat": {"1": 5}}})"));
    EXPECT_TRUE(same(sent, R"({"ActionId": 19349, "ActivityId": 31, "ShopId": 1, "ItemList": "[200,0,5]"})"));
    EXPECT_EQ(roleMod().getResource("Silvers"), 5);
    EXPECT_TRUE(isShown("1,000"));
    EXPECT_FALSE(isShown("5/5"));
}

TEST_F(IslandShopTest, ItTellsWhyItDoesNotSell) {
    // Where two reasons apply, the order of the checks decides: the first case breaks both the
    // hours and the roster and hears of the hours, the second lacks both roster and points and
    // hears of the roster.
    const struct {
        const char* now;
        bool isOnRoster;
        Point cell;
        const char* toast;
    } cases[] = {{"2026-05-01 09:30:00", false, {129, 160}, "The shop opens when the event begins."},
        {"2026-05-01 12:00:00", false, {129, 440}, "Only players on the roster can buy here."},
        {"2026-05-01 12:00:00", true, {129, 440}, "Not unlocked yet"},
        {"2026-05-01 12:00:00", true, {292, 160}, "Insufficient Gems"},
        {"2026-05-01 12:00:00", true, {129, 300}, "Purchase limit reached"}};
    for (const auto& [now, isOnRoster, cell, toast] : cases) {
        const auto shop = open(isOnRoster);
        // The clock is set with the shop already open, so the refusal must follow the time of the
        // tap.
        setNow(now);
        tapAt(cell.x, cell.y);
        exchange();
        EXPECT_EQ(toasts().back(), toast);
        EXPECT_FALSE(isShown("OK"));
        shop->close();
        logout();
    }
}

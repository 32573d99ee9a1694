/*
 * Delivers purchases for the two daily events as messages from the server and checks that each
 * reaches the right one. The Stat of a message leads to its handler: 25 to the tower's gifts, 22
 * to celadon's, and 5 to a pass, whose UnlockId decides the event. Both events are logged in
 * together, so a mix-up would show.
 */
#include "PayTest.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/TowerGiftMod.h"
#include "modules/player/item/ItemMod.h"
#include "ui/Finger.h"

namespace {
class DailyEventSalesTest : public PayTest {
protected:
    DailyEventSalesTest() {
        login({{"CrossTowerActivity", {{"ActivityId", 31}}}, {"CrossCeladonActivity", {{"ActivityId", 32}}}});
    }
};
using Names = std::vector<std::string>;
}

TEST_F(DailyEventSalesTest, APassUnlocksItsOwnEvent) {
    deliver(R"({"Stat": 5, "RechargeUnlock": {"UnlockId": 21}})");
    deliver(R"({"Stat": 5, "RechargeUnlock": {"UnlockId": 17}})");
    EXPECT_EQ(crossTowerMod().getCrossTowerRoleData()["RechargeUnlockType"], 21);
    EXPECT_EQ(crossCeladonMod().getCrossCeladonRoleDate()["RechargeUnlockType"], 17);
}

TEST_F(DailyEventSalesTest, ATowerGiftCountsAsBought) {
    towerGiftMod().addNewCrossTowerLimitGiftData({{"AffairId", "a"}});
    Heard heard{"update_limit_gift_status"};
    deliver(R"({"Stat": 25, "AffairId": "a", "AwardList": [[3, 1, 2]]})");
    EXPECT_EQ(towerGiftMod().getCrossTowerLimitGift({}, "a")["BuyCount"], 1);
    EXPECT_EQ(heard.take().size(), 1u);
}

// An item in list form carries no event and takes that of the seller, 31 for the tower and 32 for
// celadon. The tower's 5 and the 1 that names 31 itself make 6.
TEST_F(DailyEventSalesTest, AGiftsItemsThatNameNoEventAreThoseOfTheSeller) {
    deliver(
        R"({"Stat": 25, "AwardList": [[37, 14, 5], {"ItemType": 37, "ItemId": 14, "Count": 1, "ActivityId": 31}]})");
    deliver(R"({"Stat": 22, "AwardList": [[37, 14, 2]]})");
    EXPECT_EQ(itemMod().getItemNum(37, 14, 31), 6);
    EXPECT_EQ(itemMod().getItemNum(37, 14, 32), 2);
}

TEST_F(DailyEventSalesTest, ACeladonGiftIsTakenAlsoBeforeTheFirstEntry) {
    Heard heard{"close_gift_view_for_recharge", "update_celadon_vit", "play_allies_gift_effect"};
    deliver(R"({"Stat": 22, "Lv": 4, "UnlockLv": 4, "Score": 70, "AlliesAwardVit": 3, "AwardList": [[3, 1, 2]]})");
    EXPECT_EQ(crossCeladonMod().getCrossCeladonRoleDate()["Score"], 70);
    EXPECT_EQ(heard.take(), (Names{"close_gift_view_for_recharge", "update_celadon_vit"}));
    // The alliance effect waits for the reward window to be confirmed, so it is not among the
    // first notices.
    passTime(500);
    tapText("OK");
    EXPECT_EQ(heard.take(), Names{"play_allies_gift_effect"});
}

/*
 * Checks what a delivered purchase does to the board event. `deliver` hands in a push whose Stat
 * tells the kind of purchase, and the tests then read the role record, the items, the unlocked
 * images and the events heard. A push that names another event must leave the current role record
 * alone.
 */
#include "PayTest.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyShopMod.h"
#include "modules/player/imageGuide/ImageGuideMod.h"
#include "modules/player/item/ItemMod.h"
#include "ui/Finger.h"
#include "ui/widgets/StackPopup.h"

using MonopolyDeliveryTest = PayTest;

TEST_F(MonopolyDeliveryTest, EachPurchaseReachesItsRecordOnce) {
    login({{"CrossMonopoly", {{"ActivityData", {{"ActivityId", 31}}}}}});
    // Holds the live record and not a snapshot: the checks below see what later deliveries write
    // into it.
    const Value own = crossMonopolyMod().role();
    // The amounts add up, 5 + 5 = 10, while the record of gift 1 is replaced and so stays a single
    // entry.
    for (int bought = 0; bought < 2; bought++)
        deliver(
            R"({"Stat":13,"AwardList":[{"ItemType":9057,"Count":5}],"ActivityCashGiftRoleRecord":{"CashGiftId":1,"DailyPurchaseTimes":2}})");
    EXPECT_EQ(own["Vit"]["Remaining"], 10);
    EXPECT_EQ(own["ActivityCashGiftRecords"].size(), 1);
    setTable("TcItemCharacter", R"([{"ItemId":8,"FigureId":4,"CharacterType":1}])");
    deliver(R"({"Stat":13,"AwardList":[{"ItemType":9056,"ItemId":8,"Count":1}]})");
    EXPECT_TRUE(monopolyShopMod().getMonopolyImageUnlocked(4));
    deliver(R"({"Stat":14})");
    deliver(R"({"Stat":5,"RechargeUnlock":{"UnlockId":14}})");
    EXPECT_TRUE(own["IsUnlockAwardPool"] == 1 && own["RechargeUnlockType"] == 14);
    deliver(R"({"Stat":17,"Laps":2,"AwardList":[{"ItemType":200,"ItemId":0,"Count":70}]})");
    EXPECT_EQ(itemMod().getItemNum(200, 0), 70);

    // The cell becomes the end of the event's name, hence the 7 in the name listened for.
    crossMonopolyMod().updateOwnToken({{"OldGridId", 7}});
    Heard heard{"get_vit_play_effect_with_push_3104_7"};
    deliver(R"({"Stat":18,"AllianceAwardVit":3,"AwardList":[{"ItemType":37,"ItemId":6,"Count":1}]})");
    EXPECT_EQ(itemMod().getItemNum(37, 6, 31), 1);
    EXPECT_TRUE(heard.take().empty());
    // The effect waits for the popup to close and for a delay after that; right after the delivery
    // nothing may be heard.
    stackPopup().closeTopPopup();
    passTime(300);
    EXPECT_EQ(heard.take().size(), 1u);
}

TEST_F(MonopolyDeliveryTest, AGiftReachesTheEventThatSoldItHoweverLate) {
    setTable("TcItemCharacter", R"([{"ItemId":8,"FigureId":4,"CharacterType":1}])");
    login({{"CrossMonopoly", {{"ActivityData", {{"ActivityId", 31}}}}}});
    const Value own = crossMonopolyMod().role();
    // The middle number of the ProductId is the event that sold the gift. The image goes to event
    // 77, not to the current 31.
    deliver(R"({"Stat":13,"ProductId":"13_77_3","AwardList":[{"ItemType":9056,"ItemId":8,"Count":1}],
        "ActivityCashGiftRoleRecord":{"CashGiftId":3}})");
    EXPECT_FALSE(monopolyShopMod().getMonopolyImageUnlocked(4));
    EXPECT_TRUE(imageGuideMod().getImageGuideUnlockList(77)[4]);
    deliver(R"({"Stat":13,"ProductId":"13_30_1","AwardList":[{"ItemType":9057,"Count":5}]})");
    deliver(R"({"Stat":5,"RechargeUnlock":{"UnlockId":14,"ActivityId":30}})");
    EXPECT_FALSE(own["Vit"] || own["ActivityCashGiftRecords"] || own["RechargeUnlockType"]) << "of the last event";
    // The same gift sold by event 31 does count.
    deliver(R"({"Stat":13,"ProductId":"13_31_1","AwardList":[{"ItemType":9057,"Count":5}]})");
    EXPECT_EQ(own["Vit"]["Remaining"], 5);
}

/*
 * Covers the time window, a purchase and the red icon of a charity event that arrives with the
 * login data. A purchase reply updates gold, items and gift counts together, so all of them are
 * read back after one answer. A login without the event must leave none of its gift counts behind.
 */
#include "modules/festivals/charity/CharityMod.h"

#include "ClientTest.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"

using CharityModTest = ClientTest;

namespace {
// Subscripts reach into the same data instead of copying it, so set works through the const
// variable and the id shows up in what is returned.
Value withCharity(int activityId) {
    const Value data = Value::parse(R"({"TbResources": {"Golds": 100}, "CrossCharity": {
        "CharityActivity": {"StartTime": "2026-05-01 00:00:00", "EndTime": "2026-05-03 00:00:00"},
        "CharityGiftBuyList": [{"GiftId": 1, "BuyCount": 1}, {"GiftId": 2}]}})");
    data["CrossCharity"]["CharityActivity"].set("ActivityId", activityId);
    return data;
}
}

TEST_F(CharityModTest, TheEntranceGoesOneSecondBeforeTheEvent) {
    login();
    EXPECT_FALSE(charityMod().getIsCharityActivityTime());
    login(withCharity(5));
    EXPECT_TRUE(charityMod().getVisibleCharityCondition());
    // The two checks part exactly at EndTime: the entrance is already gone while the activity time
    // still includes that second.
    setNow("2026-05-03 00:00:00");
    EXPECT_FALSE(charityMod().getVisibleCharityCondition());
    EXPECT_TRUE(charityMod().getIsCharityActivityTime());
}

TEST_F(CharityModTest, APurchaseIsPaidStoredAndCounted) {
    login(withCharity(5));
    charityMod().reqCharityBuy(1, {});
    // GameGold replaces the balance, 100 becoming 40. The reply lists gift 1 alone, so gift 2
    // keeps its entry from the login and reads 0 for its absent BuyCount. Gift 3 is in neither
    // list and has no count at all.
    const Value sent = agree(22402, R"({"GameGold": 40, "AwardList": [[3, 8, 2]],
        "CharityGiftBuyList": [{"GiftId": 1, "BuyCount": 2}], "CharityRole": {"GiftInfoDict": {"1": [7, 9]}}})");
    EXPECT_TRUE(same(sent, R"({"ActionId": 22402, "ActivityId": 5, "GiftId": 1})"));
    EXPECT_EQ(roleMod().getResource("Golds"), 40);
    EXPECT_EQ(itemMod().getItemNum(3, 8), 2);
    EXPECT_EQ(charityMod().getCurrentGiftNum(1), 2);
    EXPECT_EQ(charityMod().getCurrentGiftNum(2), 0) << "entries behind a shorter list stay";
    EXPECT_EQ(charityMod().getCurrentGiftNum(3), std::nullopt);
    EXPECT_EQ(charityMod().getGiftIdNum(1), 2);
    login();
    EXPECT_EQ(charityMod().getCurrentGiftNum(1), std::nullopt);
}

TEST_F(CharityModTest, TheIconIsRedOnceForEachEvent) {
    login(withCharity(5));
    charityMod().setCharityIconRedCondition();
    setLanguage("en");    // the marks are read from the device again
    // The mark belongs to an event id: 5 stays dark after it was seen, while 6 is new and lights
    // up.
    login(withCharity(5));
    EXPECT_FALSE(charityMod().getCharityIconRedCondition());
    login(withCharity(6));
    EXPECT_TRUE(charityMod().getCharityIconRedCondition());
}

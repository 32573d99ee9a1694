/*
 * Tests the hub that gathers the gift events under one entry. Its answer is handed on to the
 * modules of the single events, and the scene opens if at least one of them has something to show;
 * otherwise a toast says why not. The red dots are collected from the same modules, and a new
 * login starts them afresh from the server's flags.
 */
#include "modules/store/groupShopPack/GroupShopPackMod.h"

#include "ClientTest.h"
#include "modules/store/groupShopPack/DragonLotteryMod.h"
#include "modules/store/groupShopPack/GroupPurchaseMod.h"

namespace {
class GroupShopPackModTest : public ClientTest {
protected:
    // True if the callback ran by the time the answer was handled.
    bool opens(const char* reply) {
        bool isOpened = false;
        groupShopPackMod().enterGiftMainScene([&](Value) { isOpened = true; });
        agree(20100, reply);
        return isOpened;
    }
};
}

TEST_F(GroupShopPackModTest, TheHubOpensOnlyWithATabToShow) {
    login(Value::parse(R"({"CrossGroupPurchaseActivity": {"AwardEndTime": "2026-05-02 00:00:00"}})"));
    EXPECT_TRUE(opens(R"({"CrossGroupPurchaseData": {"RedDot": true}, "DragonBoatLotteryData": {"ShopCfg": [{}]}})"));
    EXPECT_TRUE(groupShopPackMod().getGroupGiftData());
    // Empty blocks leave no tab, so the hub drops its data, while the two modules keep what the
    // first answer gave them.
    EXPECT_FALSE(opens(R"({"CrossGroupPurchaseData": {}, "FestivalCashData": []})"));
    EXPECT_EQ(toasts().back(), "Nothing is on sale now.");
    EXPECT_FALSE(groupShopPackMod().getGroupGiftData());
    EXPECT_TRUE(groupPurchaseMod().getGroupShopRed() && dragonLotteryMod().isExistShopCFG());

    login(Value::parse(
        R"({"PuzzleActivity": {"ActivityData": {"StartTime": "2026-05-01 00:00:00", "EndTime": "2026-05-02 00:00:00"}}})"));
    EXPECT_TRUE(opens("{}")) << "the jigsaw runs by the login's word";

    // The tab is keyed by its BookmarkId, 6, not by the ActivityId. The three fixed keys are there
    // too, although this login names none of their events.
    login(Value::parse(R"({"CashGiftActivity": {"CashGiftActivityData": [{"ActivityId": 1, "ActivityType": 1}],
        "CashGiftActivityRecordData": [{"ActivityId": 1, "BookmarkId": 6, "StartTime": "2026-05-01 00:00:00", "EndTime": "2026-05-02 00:00:00"}]}})"));
    EXPECT_TRUE(opens("{}"));
    std::string keys;
    for (const auto& [key, isRed] : groupShopPackMod().getRedList()) keys += key + " ";
    EXPECT_EQ(keys, "cash_gift_6 dragon_lottery group_purchase jigsawpuzzle ");
}

TEST_F(GroupShopPackModTest, EachLoginBeginsWithTheServersFlagsAndNoChoices) {
    // In the second case the server's flag is set but AwardEndTime has passed, so the icon stays
    // dark.
    for (const auto& [blocks, isRed] :
        {std::pair(R"({"CrossGroupPurchaseActivity": {"RedDot": true, "AwardEndTime": "2026-05-02 00:00:00"}})", true),
            {R"({"CrossGroupPurchaseActivity": {"RedDot": true, "AwardEndTime": "2026-05-01 00:00:00"}})", false},
            {R"({"DragonBoatLotteryActivity": {"ShowRed": true, "ActivityData": {"EndTime": "2026-05-02 00:00:00"}}})",
                true}}) {
        login(Value::parse(blocks));
        EXPECT_EQ(groupShopPackMod().getGroupShopIconRed(), isRed) << blocks;
        EXPECT_FALSE(groupShopPackMod().getLotterySkipBoxFlag());
        // Set at the end of each round, so that the next login has something to clear.
        groupShopPackMod().setLotterySkipBoxFlag(true);
    }
}

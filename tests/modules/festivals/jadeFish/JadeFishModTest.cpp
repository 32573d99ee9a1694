/*
 * Runs the jade fish event from an opened scene through casting, quests and the shop.
 * Configuration comes with the opening replies; later replies bring records and item totals, from
 * which the red marks are worked out. Several marks are stored values, so the tests call the
 * matching update before reading them.
 */
#include "ClientTest.h"
#include "modules/festivals/jadeFish/JadeFishShopMod.h"
#include "modules/festivals/jadeFish/JadeFishTaskMod.h"
#include "modules/player/item/ItemMod.h"

namespace {
// Every test starts inside the running event, with the scene open and no event items. The
// constructor has to answer both 22500 and 22501 before the callback reports the scene as open.
class JadeFishModTest : public ClientTest {
protected:
    JadeFishModTest() {
        login(Value::parse(R"({"CrossActivityItem": [], "Promotion": {"ActivityData": {"ActivityId": 4, "TemplateId": 2,
            "StartTime": "2026-05-01 00:00:00", "EndTime": "2026-05-03 00:00:00", "AwardEndTime": "2026-05-04 00:00:00"}}})"));
        bool isOpen = false;
        jadeFishMod().enterjadeFishScene([&] { isOpen = true; });
        agree(22500, R"({"TemplateId": 2, "CfgInfo": {
            "TbPromotionShopCfg": {"Ver": "1", "CfgData": [{"Floor": 1, "ProductId": 1, "LimitTimes": 1, "Cost": 5},
                {"Floor": 2, "ProductId": 2, "LimitTimes": 1, "Cost": 1}]},
            "TbPromotionGiftCfg": {"Ver": "1", "CfgData": [{"GiftId": 1, "GiftType": 1, "LimitTimes": 1},
                {"GiftId": 2, "GiftType": 2, "LimitTimes": 1}]},
            "TbPromotionDailyTaskCfg": {"Ver": "1", "CfgData": [{"TaskType": 7, "CountData": [1, 5]}]},
            "TbPromotionAchieveCfg": {"Ver": "1", "CfgData": [{"StageId": 1, "AchieveId": 1, "ProgressValue": 10},
                {"StageId": 1, "AchieveId": 2, "ProgressValue": 20}]}}})");
        agree(22501);
        EXPECT_TRUE(isOpen);
    }
};
}

TEST_F(JadeFishModTest, CastingAndAwardsIncludeTheirLastSecond) {
    // EndTime is still part of casting and AwardEndTime part of the awards; the change comes one
    // second after each. NONE stands for both before the start and after the awards.
    const std::pair<const char*, JADE_FISH::Type> cases[] = {{"2026-04-30 23:59:59", JADE_FISH::NONE},
        {"2026-05-03 00:00:00", JADE_FISH::ONGOING}, {"2026-05-03 00:00:01", JADE_FISH::AWARD},
        {"2026-05-04 00:00:00", JADE_FISH::AWARD}, {"2026-05-04 00:00:01", JADE_FISH::NONE}};
    for (const auto& [now, phase] : cases) {
        setNow(now);
        EXPECT_EQ(jadeFishMod().getActivityTimeStatue(), phase) << now;
    }
    // The clock still stands one second past the awards, so the claim ends in a toast.
    jadeFishTaskMod().getTaskAwards({{"TaskType", 7}}, {});
    EXPECT_EQ(toasts(), std::vector<std::string>{"Event Over"});
}

TEST_F(JadeFishModTest, ACatchIsAlwaysStoredAndShownAsItWasCast) {
    // One reply can play several tags: ten casts give "ten", and a guaranteed catch adds its own.
    // With null there is nothing to show, but the award still has to be stored.
    const struct {
        int casts;
        const char *shown, *tags;
    } cases[] = {{1, R"([{"IsRare": 0}])", "common "}, {1, R"([{"IsRare": 1}])", "highstage "},
        {10, R"([{"IsRare": 1}, {"IsGuarantee": 1}])", "ten guaranteed "}, {1, "null", ""}};
    std::string played;
    const Listener onShow([&](const Value& show) { played += show["tag"].text() + " "; });
    eventManager().addEventListener("jade_fish_play_tag", onShow);
    for (const auto& [casts, shown, tags] : cases) {
        jadeFishMod().setChooseTimes(casts);
        jadeFishMod().usePropsToRaffle({});
        // The choice is changed while the request is under way, 1 to 10 or 10 to 1. The tag must
        // follow the number that was cast, not the one chosen when the reply arrives.
        jadeFishMod().setChooseTimes(11 - casts);
        answer(22502,
            {{"Stat", 0}, {"ShowAwardList", Value::parse(shown)}, {"AwardList", Value::parse("[[37, 32, 2]]")},
                {"RemainItem", Value::parse(R"([{"ItemType": 37, "ItemId": 31, "Count": 1, "ActivityId": 4}])")}});
        EXPECT_EQ(std::exchange(played, {}), tags);
    }
    // Four replies of 2 coins each make 8, including the one that showed nothing.
    EXPECT_EQ(jadeFishMod().getCoinCount(), 8);
    EXPECT_TRUE(jadeFishMod().getShowRed()) << "a creel is left";
}

TEST_F(JadeFishModTest, QuestsAreRedWhileSomethingCanBeClaimed) {
    // The achievements need 10 and 20 casts. So 9 is too few, 10 is enough, and 19 is again too
    // few once the first is claimed. With both claimed, the stage award lights the mark until it
    // is taken. A daily task lights it with status 1 and not with 2.
    const struct {
        const char *role, *daily;
        bool isRed;
    } cases[] = {{R"({"LotteryTimes": 9})", "[]", false}, {R"({"LotteryTimes": 10})", "[]", true},
        {R"({"LotteryTimes": 19, "AchieveAwardStatus": [1]})", "[]", false},
        {R"({"AchieveAwardStatus": [1, 2], "IsGetStageAward": 0})", "[]", true},
        {R"({"AchieveAwardStatus": [1, 2], "IsGetStageAward": 1})", "[]", false},
        {"{}", R"([{"TaskType": 7, "TaskStatus": 1, "AchieveData": 5}])", true},
        {"{}", R"([{"TaskType": 7, "TaskStatus": 2, "AchieveData": 5}])", false}};
    for (const auto& [record, daily, isRed] : cases) {
        jadeFishTaskMod().enterJadeFishTask(1, {});
        answer(22503, {{"Stat", 0}, {"PromotionRole", Value::parse(record)}, {"DailyTaskList", Value::parse(daily)}});
        jadeFishTaskMod().updateTaskRed();
        EXPECT_EQ(bool(jadeFishMod().getRedDictByKey("TaskRed")), isRed) << record << daily;
    }
    // Type 8 is not in the last list received, so the update is ignored and its status reads 0.
    jadeFishTaskMod().updateDailyTaskList({{"TaskType", 8}, {"TaskStatus", 1}});
    EXPECT_EQ(jadeFishTaskMod().getSubTaskStatus(8), 0) << "a claim brings no new quest";
}

TEST_F(JadeFishModTest, WhatIsBoughtOrLockedLightsNoShop) {
    JadeFishShopMod& shop = jadeFishShopMod();
    // The 20 coins are stored under event id 4, the one from the login, and cover product 1 at a
    // cost of 5.
    itemMod().saveAwardList(Value::parse("[[37, 32, 20]]"), 4);
    EXPECT_TRUE(shop.updateShopRed());
    shop.jadeFishShopBuyItem({{"ProductId", 1}, {"Count", 1}}, {});
    // AwardList and BuyAwardList name the same item, and it must be stored once. ItemLeft is the
    // new total, 20 - 5 = 15.
    agree(22507,
        R"({"RoleShopRecord": {"ProductId": 1, "BuyNum": 1}, "AwardList": [[3, 8, 1]], "BuyAwardList": [[3, 8, 1]],
        "ItemLeft": [{"ItemType": 37, "ItemId": 32, "Count": 15, "ActivityId": 4}]})");
    EXPECT_EQ(itemMod().getItemNum(3, 8), 1);
    EXPECT_EQ(jadeFishMod().getCoinCount(), 15);
    // Product 1 has reached its limit. Product 2 costs just 1 but lies on floor 2, so 15 coins do
    // not light the shop.
    EXPECT_FALSE(shop.updateShopRed());

    // Gift 1 lights the scene until it is bought up to its limit of 1; gift 2, of another type,
    // does not. The second, identical reply updates the same record, so the list keeps one entry.
    for (const bool isLeft : {true, false}) {
        shop.updateGiftRed();
        jadeFishMod().updateMianSceneRed();
        EXPECT_EQ(jadeFishMod().getShowRed(), isLeft);
        shop.jadeFishBuyGiftpack(1, {});
        agree(22509, R"({"GiftData": {"GiftId": 1, "BuyCount": 1}})");
    }
    EXPECT_EQ(shop.getRoleGiftDataList().size(), 1);
}

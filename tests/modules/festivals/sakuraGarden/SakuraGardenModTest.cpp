/*
 * Takes a garden event from its login data through planting, ripening and gaining, and through
 * daily tasks and the shop. The garden module holds the land, the items and the red marks, while
 * the configuration and supply modules supply goods, tasks and purchase records around it. Replies
 * are applied to the land piece by piece, so the tests check both what changed and what had to
 * stay. One test logs in a second time to see what the device has kept.
 */
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/festivals/sakuraGarden/SakuraGardenCfgMod.h"
#include "modules/festivals/sakuraGarden/SakuraGardenSupplyMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
class SakuraGardenModTest : public ClientTest {
protected:
    // Without CrossActivityItem the garden would have no stock list from the login; here it starts
    // empty and the tests add what they need under event id 4.
    void loginWithGarden() {
        login(Value::parse(R"({"TbRole": {"RoleLv": 13}, "TbResources": {"Golds": 50}, "CrossActivityItem": [],
            "GardenActivity": {"ActivityData": {"ActivityId": 4, "TemplateId": 2, "ThemeId": 3,
                "StartTime": "2026-05-01 00:00:00", "EndTime": "2026-05-03 00:00:00"}}})"));
    }
    // Builds the nested list of type, id and count that awards and remaining items share.
    static Value items(int id, int count) {
        return Value::list({Value::list({ITEMTYPE::SAKURA_GARDEN_ITEM, id, count})});
    }
    // Fetches the data anew at each call, so a check after a reply sees the land as that reply
    // left it.
    static Value land() { return sakuraGardenMod().getSakuraGardenData(); }
};
}

TEST_F(SakuraGardenModTest, ItShowsFromItsStartUntilBeforeItsEnd) {
    login();
    // Without an event there is no theme, and progress is a plain 0.
    EXPECT_FALSE(sakuraGardenMod().showIconStatus());
    EXPECT_FALSE(sakuraGardenCfgMod().getSakuraGardenThemeId());
    EXPECT_EQ(sakuraGardenCfgMod().getGardenProgress(), 0);
    loginWithGarden();
    // A garden item in stock is what lights the icon. At EndTime the light goes out together with
    // the entrance, although the item is still there.
    itemMod().saveAwardList(items(5, 1), 4);
    for (const auto& [now, isShown] : {std::pair{"2026-05-01 00:00:00", true}, {"2026-05-03 00:00:00", false}}) {
        setNow(now);
        EXPECT_EQ(sakuraGardenMod().checkShowSakoraBoxFlag(), isShown) << now;
        EXPECT_EQ(sakuraGardenMod().getIconRedStatus(), isShown) << now;
    }
}

TEST_F(SakuraGardenModTest, ASeedIsPlantedRipenedAndGained) {
    loginWithGarden();
    // Seed 1 exists in theme 3 and in theme 9. Just the two seeds of the current theme count, so
    // one unlocked seed is half the progress.
    setTable(
        "TcGardenSeed", R"([{"SeedId": 1, "ThemeId": 3}, {"SeedId": 2, "ThemeId": 3}, {"SeedId": 1, "ThemeId": 9}])");
    SakuraGardenMod& garden = sakuraGardenMod();
    garden.plantSakuraGarden(1, {});
    agree(22202, R"({"SeedId": 1, "StageId": 1, "RealGrowNeedTime": [60, 90], "UnlockSeed": [1]})");

    int failures = 0;
    // A count of 0 fails at once, with a toast and the failure callback, before any reply is
    // given.
    garden.useCheatItem(4, 0, {}, [&] { failures++; });
    EXPECT_EQ(failures, 1);
    EXPECT_EQ(toasts().size(), 1u);
    itemMod().saveAwardList(items(4, 3), 4);
    garden.useCheatItem(4, 2, {});
    // The remaining count replaces the stock: of 3 items 2 are used and 1 is left.
    answer(22206,
        {{"Stat", 0}, {"StageId", 2}, {"RealGrowNeedTime", Value::list({0, 10})}, {"RemainItemList", items(4, 1)}});
    EXPECT_EQ(garden.countOf(4), 1);
    EXPECT_EQ(land()["StageId"], 2);

    // On a refusal the callback runs before the toast. Inside it there is still the one toast from
    // before, and afterwards there are two.
    garden.gainSakuraGarden({}, [&] { EXPECT_EQ(toasts().size(), 1u) << "the screen hears of it first"; });
    answer(22204, {{"Stat", 1}, {"Info", "Not ripe"}});
    EXPECT_EQ(toasts().size(), 2u);
    garden.gainSakuraGarden({});
    agree(22204, R"({"UnlockPiece": [7], "TargetAwardStatus": 1, "AwardList": [[3, 8, 1]]})");
    // Gaining clears the seed on the land but keeps the list of unlocked seeds, on which the
    // progress rests.
    EXPECT_FALSE(land()["SeedId"]);
    EXPECT_EQ(land()["UnlockSeed"].size(), 1);
    EXPECT_EQ(sakuraGardenCfgMod().getGardenProgress(), 0.5);
    EXPECT_EQ(itemMod().getItemNum(3, 8), 1);
    EXPECT_TRUE(garden.getRedData()["TargetAwardRed"]);

    setLanguage("en");    // all is read from the device again
    loginWithGarden();
    // These are the times from the planting reply, not the [0, 10] that came when the item was
    // used.
    EXPECT_TRUE(same(sakuraGardenMod().getRealGrowNeedTime(), "[60, 90]"));
}

TEST_F(SakuraGardenModTest, TheDaysTasksAreClaimedStepByStep) {
    loginWithGarden();
    sakuraGardenMod().enterSakuraGardenScene({});
    // The event runs on template 2, so the row of template 1 with task 8 must not count.
    agree(22200, R"({"TemplateId": 2, "CfgInfo": {"TbGardenDailyTaskCfg": {"Ver": "1", "CfgData": [
        {"TemplateId": 2, "DayId": 1, "TaskType": 7, "CountData": [1, 5]},
        {"TemplateId": 1, "DayId": 1, "TaskType": 8, "CountData": [0]}]}}})");
    agree(22201);
    SakuraGardenSupplyMod& supply = sakuraGardenSupplyMod();
    supply.enterDailyTask({});
    // Two rows share task type 7, and the one for day 2 with no progress comes first. Day 1 has
    // reached 5, which meets the second step, and step 1 is already claimed, so one step is open.
    agree(22207, R"({"DailyAwardStatus": {"7": 1},
        "DailyTaskList": [{"TaskType": 7, "DayId": 2, "AchieveData": 0}, {"TaskType": 7, "DayId": 1, "AchieveData": 5}]})");
    supply.setAchievementTaskRed(1);
    EXPECT_TRUE(sakuraGardenMod().getRedData()["TaskRed"]);

    Heard heard{"create_btn_show"};
    // Item 6 is remembered as the wanted item before any is owned. Its arrival with the award
    // raises the event once.
    sakuraGardenMod().setSaveUseItem(ITEMTYPE::SAKURA_GARDEN_ITEM, 6);
    supply.getDailyTaskAward(7, 2, {});
    answer(22208, {{"Stat", 0}, {"DailyAwardStatus", {{"7", 2}}}, {"AwardList", items(6, 2)}});
    supply.setAchievementTaskRed(1);
    EXPECT_FALSE(sakuraGardenMod().getRedData()["TaskRed"]);
    EXPECT_TRUE(sakuraGardenMod().getRedData()["ItemRed"]);
    EXPECT_EQ(sakuraGardenMod().countOf(6), 2);
    EXPECT_EQ(heard.take().size(), 1u);
}

TEST_F(SakuraGardenModTest, TheShopSellsForGoldAndLeavesItsTableAsItIs) {
    loginWithGarden();
    setTable("TcItemGarden", R"([{"ItemId": 5, "Name": "Dew"}, {"ItemId": 6}])");
    setTable("TcGardenShop", R"([{"ProductId": 1, "AwardList": [[9052, 5, 1]]}])");
    sakuraGardenSupplyMod().buyShopItem(1, 2, {});
    // The gold comes inside RemainItemList, not at the top of the reply, and replaces the balance
    // of 50. The award mixes garden and ordinary items, and both kinds have to reach the stock.
    answer(22210, {{"Stat", 0}, {"AwardList", joined({items(5, 2), Value::parse("[[3, 8, 1]]")})},
                      {"RemainItemList", Value::parse(R"([{"GameGold": 30}])")},
                      {"RoleShopRecord", {{"ProductId", 1}, {"BuyNum", 2}}}});
    EXPECT_EQ(roleMod().getResource("Golds"), 30);
    EXPECT_EQ(itemMod().getItemNum(3, 8), 1) << "what is no garden item is not lost";
    EXPECT_EQ(sakuraGardenSupplyMod().getShopRoleRecord(1)["BuyNum"], 2);
    // Item 6 is not owned, so the choice falls back to 5, which was just bought.
    sakuraGardenMod().setChooseItem(6);
    EXPECT_EQ(sakuraGardenMod().getChooseItem(), 5);
    EXPECT_EQ(sakuraGardenMod().getSakuraGardenUseItem(), 1);
    const auto [goods, owned] = sakuraGardenCfgMod().getItemGardenCfg();
    EXPECT_EQ(goods[1]["Name"], "Dew");
    EXPECT_EQ(owned.size(), 1);
    // The name belongs to the item table and is joined to the goods that are handed out. The
    // shared shop table must not gain it.
    EXPECT_FALSE(dataMod().getTcData("TcGardenShop")[1]["Name"]);
}

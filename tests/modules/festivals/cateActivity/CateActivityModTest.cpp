/*
 * Logs in with a chosen event id, asks for the main data and lets a canned 16401 reply fill the
 * module before anything is read from it. Stage times, the free purchase and the rank all come out
 * of that reply. Later replies then change purchases and stock, and the effects are read back
 * through the role and item modules as well.
 */
#include "modules/festivals/cateActivity/CateActivityMod.h"

#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"

using CateActivityModTest = ClientTest;

namespace {
Value withEvent(int id) { return {{"CrossCateActivity", {{"ActivityId", id}}}}; }

constexpr const char* mainData = R"({"FreeBuy": 1, "CateRole": {"Vit": 3, "AchieveStatus": 1}, "RankData": {"Rank": 2},
    "Activity": {"ActivityId": 4, "EndTime": "2026-05-03 00:00:00", "AwardEndTime": "2026-05-04 00:00:00"}})";
}

TEST_F(CateActivityModTest, TheDayHasFourPartsUntilTheAwards) {
    login(withEvent(4));
    setTable("ConfigEnvSet", R"({"CateTime": ["06:00:00", "10:00:00", "18:00:00", "22:00:00"]})");
    cateActivityMod().getMainActivityData({});
    agree(16401, mainData);
    // The cases are ordered by time. Midnight is already stage 0 and counts to 10:00, not to the
    // first CateTime entry at 06:00. Stage 3 begins at 22:00 and counts 8 hours across midnight to
    // 06:00. From EndTime on, stage 4 has nothing left to count.
    const struct {
        const char* now;
        int stage, hoursLeft;
    } cases[] = {{"2026-05-01 00:00:00", 0, 10}, {"2026-05-01 10:00:00", 1, 8}, {"2026-05-01 18:00:00", 2, 4},
        {"2026-05-01 22:00:00", 3, 8}, {"2026-05-03 00:00:00", 4, 0}};
    for (const auto& [now, stage, hoursLeft] : cases) {
        setNow(now);
        const Phase phase = cateActivityMod().getCurrentActivityState().value();
        EXPECT_EQ(phase.stage, stage) << now;
        EXPECT_EQ(phase.left, hoursLeft * 3600) << now;
    }
    // Listening begins just before the last query, so the single event belongs to the moment
    // AwardEndTime is reached, when the state becomes empty.
    Heard heard{"cate_activity_end"};
    setNow("2026-05-04 00:00:00");
    EXPECT_FALSE(cateActivityMod().getCurrentActivityState());
    EXPECT_EQ(heard.take().size(), 1u);
}

TEST_F(CateActivityModTest, TheFreePurchaseIsUsedOnceAndADishCostsMaterial) {
    login(withEvent(4));
    cateActivityMod().getMainActivityData({});
    agree(16401, mainData);
    Heard heard{"cate_activity_update_free_buy"};
    // FreeBuy starts at 1, so the first purchase uses it up and raises the event, while the second
    // raises none. GameGold is a balance and not a gain: two replies of 30 leave 30. The material
    // does add up, 5 + 5 = 10.
    for (const std::size_t events : {1u, 0u}) {
        cateActivityMod().buyMaterial({});
        answer(16404, {{"Stat", 0}, {"GameGold", 30},
                          {"Award", Value::list({Value::list({ITEMTYPE::CATE_MATERIAL_ITEM, 1, 5})})}});
        EXPECT_EQ(heard.take().size(), events);
    }
    EXPECT_EQ(roleMod().getResource("Golds"), 30);
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::CATE_MATERIAL_ITEM, 1), 10);
    // The request names the food but not the material, and LeftItem is a bare number. The module
    // has to remember that material 1 was used to set its stock from 10 to 7.
    cateActivityMod().makeCate(6, 1, {});
    EXPECT_TRUE(same(agree(16403, R"({"LeftItem": 7})"), R"({"ActionId": 16403, "ActivityId": 4, "FoodCfgId": 6})"));
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::CATE_MATERIAL_ITEM, 1), 7);
}

TEST_F(CateActivityModTest, ItsRecordsOutliveOnlyALoginOfTheSamePlayerInTheSameEvent) {
    const struct { int player, event, rank; } cases[] = {{7, 4, 2}, {8, 4, 0}, {7, 5, 0}};
    for (const auto& [player, event, rank] : cases) {
        role = 7;
        login(withEvent(4));
        cateActivityMod().getMainActivityData({});
        agree(16401, mainData);
        role = player;
        login(withEvent(event));
        EXPECT_EQ(cateActivityMod().getRankAwardData()["activityCfg"][1][1]["Rank"], rank) << player << event;
        EXPECT_EQ(bool(cateActivityMod().getFreeBuy()), rank > 0);
    }
}

/*
 * Checks how outfit colours are chosen, bought, saved, priced and listed. A colour appears in two
 * forms, as an item id such as 23 or as a condition of head, place and colour such as [8, 2, 3],
 * and the mod translates between them through the colour table. The fixture logs in with head 8
 * and fills small tables, to which tests add stock or a default suit.
 */
#include "modules/family/clothes/ClothesMod.h"

#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/family/clothes/wardrobe.h"
#include "modules/player/item/ItemMod.h"

namespace {
class ClothesModTest : public ClientTest {
protected:
    ClothesModTest() {
        login({{"TbRole", {{"HeadId", 8}}}});
        setTable("TcItemType", R"([{"ItemType": 11, "CfgTable": "TcItemClothes", "KeyName": "ItemId"},
            {"ItemType": 9028, "CfgTable": "TcItemClothesColorCost", "KeyName": "ItemId"}])");
        setTable("TcItemClothes",
            R"([{"ItemId": 8, "IsColor": 1, "ColorId": 2, "TypeId": 3, "TypeName": "Silk"}, {"ItemId": 9}])");
        // The rows are out of order on purpose, so that sorting shows. Item 99 belongs to head 7
        // and must not leak into the results for head 8.
        setTable("TcItemClothesColor", R"([
            {"ItemId": 23, "HeadId": 8, "ItemPositionId": 2, "ColorId": 3, "CostType": 2, "Cost": 4},
            {"ItemId": 20, "HeadId": 8, "ItemPositionId": 2, "ColorId": 0},
            {"ItemId": 15, "HeadId": 8, "ItemPositionId": 1, "ColorId": 5, "CostType": 9028, "Cost": 6},
            {"ItemId": 99, "HeadId": 7, "ItemPositionId": 1, "ColorId": 9}])");
        setTable("TcItemClothesColorCost", R"([{"ItemId": 2, "Name": "Jade"}, {"ItemId": 1, "Name": "Rose"}])");
    }
    ClothesMod& clothes = clothesMod();
};
}

TEST_F(ClothesModTest, TheDefaultSuitCountsOnlyWhenAllItsColoursAreKnown) {
    // Item 77 has no row, so the whole suit is dropped, including the valid 23: place 2 falls back
    // from colour 3 to 0. Place 1 has a single colour and gets 5 either way.
    const std::pair<const char*, const char*> cases[] = {
        {"[23, 15]", "[[8, 1, 5], [8, 2, 3]]"}, {"[23, 77]", "[[8, 1, 5], [8, 2, 0]]"}};
    for (const auto& [suit, colouring] : cases) {
        setTable("TcClothesDefaultColor",
            (R"([{"HeadId": 8, "ID": 2, "DefaultColor": )" + std::string(suit) + "}]").c_str());
        EXPECT_TRUE(same(clothes.getClotheBaseCondition(8), colouring)) << suit;
    }
    // The default suit is still the unusable one, so place 1 gets its 5 from the fallback and
    // place 2 its 3 from the list. Item 99 is another head's and place 6 does not exist; both are
    // skipped.
    EXPECT_TRUE(same(clothes.getSpineSkinNameList(8, Value::parse("[99, [8, 2, 3], [8, 6, 1]]")).names,
        R"(["place1_5", "place2_3"])"));
    EXPECT_EQ(clothes.getSpineSkinNameList(9).names.size(), 0);
}

TEST_F(ClothesModTest, AColourIsBoughtAndSavedWithoutUnlockingTheScreen) {
    const Value colour = Value::list({8, 2, 3});
    EXPECT_FALSE(clothes.isUnlockColorByCondition(colour));
    clothes.requestExchangeColorPlace(Value::list({23}), {});
    // CostItem tells how many are left, not how many were spent: the stock becomes 1.
    agree(10130, R"({"AwardList": [[9027, 23, 1]], "CostItem": [{"ItemType": 9028, "ItemId": 2, "Count": 1}]})");
    EXPECT_TRUE(clothes.isUnlockColorByCondition(colour));
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::CLOTHES_COLOR_COST, 2), 1);
    clothes.requestSaveClothColor(8, Value::list({23}), {});
    // The request carries the list as text, not as an array.
    EXPECT_EQ(agree(10131, R"({"HeadId": 8, "ClothesColor": [23]})")["ClothesColor"], "[23]");
    EXPECT_TRUE(same(clothes.getCurrentColorItemIdList(), "[23]"));
    // Just 23 was saved; place 1 is filled with its fallback, item 15, before the comparison,
    // which accepts conditions against item ids.
    EXPECT_TRUE(clothes.compareTwoColorList(clothes.getSelfClotheConditionList(8), Value::list({23, 15})));
    EXPECT_FALSE(clothes.isUnlockNewClothesScene());
}

TEST_F(ClothesModTest, OnlyTheSkinsThatDifferAreChanged) {
    // An empty previous list puts on the new skin, but a null one changes nothing. Nor does going
    // from one name to two, although b is new.
    const struct {
        const char *previous, *next, *takeOff, *putOn;
    } cases[] = {{R"(["a", "b"])", R"(["a", "c"])", R"(["b"])", R"(["c"])"}, {"[]", R"(["a"])", "[]", R"(["a"])"},
        {R"(["a"])", R"(["a", "b"])", "[]", "[]"}, {"null", R"(["a"])", "[]", "[]"}};
    for (const auto& [previous, next, takeOff, putOn] : cases) {
        const auto change = ClothesMod::getNeedDealSkinNameListData(Value::parse(previous), Value::parse(next));
        EXPECT_TRUE(same(change.takeOff, takeOff)) << previous;
        EXPECT_TRUE(same(change.putOn, putOn)) << previous;
    }
}

TEST_F(ClothesModTest, ABillNamesTheCostsUpToTheFirstShortage) {
    // A bill has a row for each cost item, with 0 where nothing is due. Row 23 with CostType 2
    // charges item 2, and row 15 with CostType 9028 charges item 1.
    EXPECT_TRUE(same(clothes.getPlaceColorCostItemByCondition(Value::list({8, 2, 3})), "[[9028, 1, 0], [9028, 2, 4]]"));
    EXPECT_TRUE(same(clothes.getPlaceColorCostItemByCondition(Value::list({8, 1, 5})), "[[9028, 1, 6], [9028, 2, 0]]"));
    // Six is exactly the price in item 1, so Rose is affordable and Jade, of which there is none,
    // is the shortage.
    itemMod().addItemNum(ITEMTYPE::CLOTHES_COLOR_COST, 1, 6);
    const auto bill = clothes.getColorCostEnoughResult(Value::parse("[[9028, 1, 6], [9028, 2, 4]]"));
    EXPECT_FALSE(bill.isEnough);
    EXPECT_EQ(bill.costs + "|" + bill.shortages, "Rosex6|Jade");
}

TEST_F(ClothesModTest, TheWardrobeIsListedByClassAndFiltered) {
    EXPECT_TRUE(same(
        wardrobe::getClothesClassList(), R"([{"TypeId": 0, "TypeName": "All"}, {"TypeId": 3, "TypeName": "Silk"}])"));
    const Value rows = Value::parse(R"([{"TypeId": 3, "IsColor": 1}, {"AlreadyGet": true}])");
    // An empty filter matches nothing, while typeId 0 matches all rows. Conditions are joined by
    // "and", so no row passes the last filter.
    for (const auto& [filter, count] : {std::pair{"{}", 0}, {R"({"typeId": 0})", 2}, {R"({"typeId": 3})", 1},
             {R"({"isColor": true, "alreadyGet": true})", 0}})
        EXPECT_EQ(wardrobe::getClothesListByFilter(Value::parse(filter), rows).size(), count) << filter;
    const wardrobe::ColorTool tool = wardrobe::getChangeClothesColorTool(8);
    // Lists count from 1, and both places and colours come sorted: place 1 leads although the
    // table starts with place 2, and item 20 with colour 0 precedes 23.
    EXPECT_EQ(tool.getItemPositionIdList()[1]["ItemPositionId"], 1);
    EXPECT_EQ(tool.getColorCfgByItemPositionId(2)[1]["ItemId"], 20);
}

/*
 * Checks what the client derives from the item tables: descriptions, names, use, recipes, the
 * wardrobe, panel lists and the contents of collection boxes. TcItemType leads from an item type
 * to the table and key column that hold its rows, and the fixture fills it for three types before
 * each test. Tests add the tables and owned items they need, then compare ids, flags or texts.
 * Order matters in the list tests, so ids() turns a list into text that shows it.
 */
#include "modules/player/item/ItemCatalogue.h"
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"

namespace {
class ItemCatalogueTest : public ClientTest {
protected:
    ItemCatalogueTest() {
        // Type 3 has a table of its own, type 4 has none, and type 11 says nothing about CanUse;
        // the tests rely on these differences.
        setTable("TcItemType", R"([{"ItemType":3,"CfgTable":"TcItemSpecial","KeyName":"SpecialId","CanUse":1},
            {"ItemType":4,"CfgTable":"","CanUse":0,"TypeName":"Material"},
            {"ItemType":11,"CfgTable":"TcItemClothes","KeyName":"ItemId"}])");
        setTable("TcItemSpecial", R"([{"SpecialId":1,"Name":"Seal","GiftName":"Gift","CanUse":0},
            {"SpecialId":2,"GiftName":"Gift","CanUse":1}, {"SpecialId":3}])");
    }
    static std::string ids(const Value& list) {
        std::string text;
        for (Value item : list.items()) text += item["ItemId"].text() + " ";
        return text;
    }
};
}

TEST_F(ItemCatalogueTest, AnItemIsDescribedByItsRowOrElseByItsType) {
    struct Case {
        Value type, id;
        const char *field, *value;
    };
    // Id 9 has no row in TcItemSpecial, so the type's row is returned. Type 4 has no table, so its
    // type row serves with or without an id. Type 8 is unknown and still gives an empty name.
    for (const auto& [type, id, field, value] : {Case{3, 1, "Name", "Seal"}, Case{3, 9, "CfgTable", "TcItemSpecial"},
             Case{4, 9, "TypeName", "Material"}, Case{4, {}, "TypeName", "Material"}, Case{8, 1, "Name", ""}})
        EXPECT_EQ(itemMod().getItemCfg(type, id)[field].text(), value) << type.text() << " " << id.text();
    EXPECT_EQ(itemMod().getItemCfg(3).size(), 3) << "the whole table";
    // A single row is handed out as a copy, so changing it must leave the name "Seal" in the
    // table.
    itemMod().getItemCfg(3, 1).set("Name", "changed");
    EXPECT_EQ(itemMod().getItemName(3, 1), "Seal") << "the table keeps its rows";
}

TEST_F(ItemCatalogueTest, NamesItemsAndTheirCounts) {
    EXPECT_EQ(itemMod().getItemName(3, 2), "Gift");
    EXPECT_EQ(itemMod().getItemNumDescStr(Value::list({3, 1, 5})), "Seal x5");
    // Item 3 has neither Name nor GiftName, so nothing stands before the separator.
    EXPECT_EQ(itemMod().getItemNumDescStr({{"ItemType", 3}, {"ItemId", 3}, {"Count", 2}}, "*"), " *2");
    EXPECT_EQ(itemMod().getItemNumDescStr({}), "");
}

TEST_F(ItemCatalogueTest, KnowsWhatCanBeUsed) {
    setTable("TcItem", R"({"_6_2":{"TypeTags":1}})");
    struct Case {
        Value type, id;
        bool canUse;
    };
    // The item's row goes before its type: (3,1) has 0 although type 3 has 1. Without an id type 3
    // is not usable, while type 11 is usable without any CanUse value.
    for (const auto& [type, id, canUse] : {Case{3, 1, false}, Case{3, 2, true}, Case{3, {}, false}, Case{4, 1, false},
             Case{11, 1, true}, Case{6, 2, false}})
        EXPECT_EQ(itemMod().ifItemCanUse(type, id), canUse) << type.text() << " " << id.text();
}

TEST_F(ItemCatalogueTest, ComposesWhatAllNeedsAreThereFor) {
    setTable("TcItemComposeCfg", R"([{"ShowTabId":2,"ItemType":3,"ItemId":7,"NeedList":[[3,1,1]]},
        {"ShowTabId":1,"ItemType":3,"ItemId":8,"NeedList":[[3,1,2],[203,0,100]]}])");
    // Both recipes need item (3,1), but the first is on tab 2 and is passed over for the one that
    // makes item 8.
    const Value row = itemMod().getQualityItem(3, 1);
    EXPECT_EQ(row["ItemId"], 8) << "only of the quality tabs";
    EXPECT_TRUE(itemMod().ifComposeMaterial(203, 0));
    EXPECT_FALSE(itemMod().ifComposeMaterial(3, 8));
    struct Case {
        int seals, gold;
        bool can;
    };
    // The recipe needs 2 seals and 100 gold, so one gold or one seal less is enough to fail. A
    // login empties the bag; otherwise the last case would hold 2 + 2 + 1 seals.
    for (const auto& [seals, gold, can] : {Case{2, 100, true}, Case{2, 99, false}, Case{1, 100, false}}) {
        login({{"TbResources", {{"Golds", gold}}}});
        itemMod().addItemNum(3, 1, seals);
        EXPECT_EQ(itemMod().ifCanCompose(row), can) << seals << " " << gold;
        // Item 7 needs a single seal and could be made in all three cases. The answer is still
        // false in two, because its tab does not count here either.
        EXPECT_EQ(itemMod().ifHaveCanCompose(), can);
    }
}

TEST_F(ItemCatalogueTest, TheWardrobeShowsOwnedThenFreeThenPaidClothes) {
    setTable("TcItemClothes",
        R"([{"ItemId":1,"Sex":1,"ActivityType":5,"GoldSilkCost":9}, {"ItemId":2,"Sex":1,"ActivityType":5},
        {"ItemId":3,"Sex":1,"ActivityType":0}, {"ItemId":4,"Sex":1,"ActivityType":0}, {"ItemId":5,"Sex":0,"ActivityType":5},
        {"ItemId":6,"Sex":1,"ActivityType":5,"GoldSilkCost":9}, {"ItemId":7,"Sex":1,"ActivityType":5},
        {"ItemId":8,"Sex":1,"ActivityType":5}, {"ItemId":13,"Sex":2}, {"ItemId":30,"Sex":2}, {"ItemId":1029,"Sex":0,"ActivityType":5}])");
    Value shown = Value::table();
    for (int id : {1, 2, 3, 4, 5, 6, 7, 13, 30, 1029})
        shown.push({{"ItemId", id}, {"AllCanSee", Value::list({"*default"})}});
    dataMod().getTcData().set("TcShowClothes", shown);
    login(Value::parse(R"({"TbRole":{"Sex":1}, "TbItem":[{"ItemType":11,"ItemId":6,"Count":1},
        {"ItemType":11,"ItemId":4,"Count":1,"IsTimeLimit":1,"ExpireTime":"2026-05-01 12:00:00"}]})"));
    // 3 is not owned, 5 is a woman's, 8 is not shown in this channel, 13 waits for a saint.
    EXPECT_EQ(ids(itemMod().getClothesCfgWithSex()), "4 6 2 7 30 1029 1 ");
    setNow("2026-05-01 12:00:01");
    // Item 4 stays in the list and moves among the free clothes, between 2 and 7. Item 3, also of
    // ActivityType 0, was never in the bag and stays hidden.
    EXPECT_EQ(ids(itemMod().getClothesCfgWithSex()), "6 2 4 7 30 1029 1 ") << "what has expired is not owned";
    switches().i18n.set("ADD_NEW_EMPEROR_IDS", Value::parse("[[5],[7,1]]"));
    // Item 7 moves to the front, even before the owned 6. Item 5 is named in the switch as well
    // but stays hidden from a man.
    EXPECT_EQ(ids(itemMod().getClothesCfgWithSex()), "7 6 2 4 30 1029 1 ");
    EXPECT_EQ(itemMod().getClothesCfgWithActivityType(5, 0)["ItemId"], 5);
}

TEST_F(ItemCatalogueTest, PanelsListTheOwnedItemsOfTheirKinds) {
    setTable("TcQualityFruit", R"([{"Id":9},{"Id":2}])");
    setTable("ConfigEnvSet", R"({"CrossRankParagonTreasureIdList":[4]})");
    login();
    for (auto [type, id] : {std::pair{5, 4}, {3, 9}, {5, 6}, {3, 2}, {3, 115}, {3, 33}})
        itemMod().addItemNum(type, id, 1);
    // The fruits come by rising id, 2 before 9, not in table order. Of the type 5 items, only 4 is
    // in the configured list, so 6 is left out here but appears in the next panel.
    EXPECT_EQ(ids(itemMod().getTalentPowerMinisterUpItemList()), "2 9 4 ");
    EXPECT_EQ(ids(itemMod().getStrengthenMinisterItemList()), "33 115 4 6 ");
}

TEST_F(ItemCatalogueTest, ACollectionBoxTellsWhatItHolds) {
    login(Value::parse(R"({"ItemBagDict":{
        "BagResult":[{"ItemId":1,"NameId":5,"OpenAward":[[3,1,2]]}],
        "RandomBagResult":[{"ItemId":1,"NameId":6,"OpenAward":[[[3,1,1],[3,2,1]],[[3,1,3],[601,1,1]]]}],
        "ChooseBagResult":[{"ItemId":1,"OptionNum":2,"OptionsList":[[3,1,1],[3,2,4]]}],
        "BagNameResult":[{"NameId":6,"en":"Old"},{"NameId":6,"en":"Lucky bag"}]}})"));
    using namespace ITEMTYPE;
    struct Case {
        int type, awards;
        const char *name, *description;
    };
    // The three boxes share ItemId 1 and differ by type, each read from its own list. The random
    // box's two groups are joined, 2 + 2 = 4 awards, and the later entry for NameId 6 gives its
    // name. NameId 5 has no entry, so that box stays without a name.
    for (const auto& [type, awards, name, description] :
        {Case{ALL_COLLECTION_BOX, 1, "", "Open it to get all of these: SealX2"},
            Case{RANDOM_COLLECTION_BOX, 4, "Lucky bag",
                "Open it to get one of these at random: SealX1、GiftX1、SealX3、Lucky bagX1"},
            Case{M_CHOOSE_N_COLLECTION_BOX, 2, "", "Open it to choose 2 of these: SealX1、GiftX4"}}) {
        const Value cfg = itemMod().getItemCfg(type, 1);
        EXPECT_EQ(cfg["OptionsList"].size(), awards);
        EXPECT_EQ(cfg["Name"], name);
        EXPECT_EQ(cfg["EffectDesc"], description);
    }
}

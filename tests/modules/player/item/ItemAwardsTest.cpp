/*
 * Follows awards from the server's lists into the place where each kind is kept: role resources,
 * the bag, the items of an event or the module for a minister or consort. saveAwardList() takes a
 * list and saveAward() a single award, and both add to what is there. takeLeft() works the other
 * way round and sets the amount that remains. An event's id may come with the call or inside the
 * award, and it decides under which event the item is counted.
 */
#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "sdkManager/SdkManager.h"

namespace {
class ItemAwardsTest : public ClientTest {
protected:
    // Starting values differ from zero so that adding can be told from replacing.
    ItemAwardsTest() { login({{"TbRole", {{"RoleExp", 5}, {"RoleLv", 1}}}, {"TbResources", {{"Golds", 70}}}}); }

    static Value award(int type, int id, int count, Value extra = {}) {
        return {{"ItemType", type}, {"ItemId", id}, {"Count", count}, {"Extra", extra}};
    }
};
}

TEST_F(ItemAwardsTest, AwardsAreKeptWhereTheirKindBelongs) {
    Heard heard{"item_save"};
    // Positional and keyed awards may stand in the same list. Type 203 adds to the gold, 70 + 5 =
    // 75, and the positional awards carry type, id and count in that order.
    const Value awards = Value::parse(R"([[200,0,50],{"ItemType":203,"ItemId":0,"Count":5},[3,1,2,100]])");
    itemMod().saveAwardList(awards);
    EXPECT_EQ(roleMod().getResource("Silvers"), 50);
    EXPECT_EQ(roleMod().getResource("Golds"), 75);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 2);
    // The caller's own list is rewritten: its first entry was [200,0,50] and now has named fields.
    EXPECT_EQ(awards[1]["ItemType"], 200) << "the effect that follows reads the keyed form";
    EXPECT_EQ(heard.take().size(), 4u) << "each award and then the list";
    itemMod().saveAwardList(Value::table());
    itemMod().saveAwardList({});
    EXPECT_TRUE(heard.take().empty());
}

TEST_F(ItemAwardsTest, ANewLevelIsToldToThePublisher) {
    std::vector<std::string> told;
    sdkManager().sendEvent = [&](const std::string& name, const Value&) { told.push_back(name); };
    Heard heard{"role_lv_up"};
    itemMod().saveAward(award(ITEMTYPE::EXP, 0, 3));
    EXPECT_EQ(roleMod().getRoleInfo("RoleExp"), 8);
    EXPECT_TRUE(heard.take().empty());
    // RoleExp in Extra is the new total and wins over Count: the result is 10, not 8 + 3 = 11.
    itemMod().saveAward(award(ITEMTYPE::EXP, 0, 3, {{"RoleExp", 10}}));
    EXPECT_EQ(roleMod().getRoleInfo("RoleExp"), 10);
    EXPECT_TRUE(told.empty());
    itemMod().saveAward(award(ITEMTYPE::EXP, 0, 3, {{"RoleLv", 2}}));
    EXPECT_EQ(told, std::vector<std::string>{"roleLevelUp"});
    // Nothing was taken after the award with RoleExp 10, so this number covers both awards that
    // came with details.
    EXPECT_EQ(heard.take().size(), 2u);
}

TEST_F(ItemAwardsTest, ItemsOfAnEventAreCountedUnderIt) {
    const Value everyEvent = Value::parse("[[37,31,2]]");
    Heard heard{"update_jade_fish_tokens_num_37_31", "update_jade_fish_btn_red_point", "bliss_update_scroll_resource"};
    itemMod().saveAwardList(everyEvent, 900);
    EXPECT_EQ(heard.take().size(), 2u);
    itemMod().saveAwardList(everyEvent, 901);
    // The award's own ActivityId 900 goes before the 901 of the call, so event 900 has 2 + 4 = 6.
    // If the first call had written 900 into the shared list, the second would have counted there
    // as well, giving 8 and 0.
    itemMod().saveAwardList(Value::parse(R"([{"ItemType":37,"ItemId":31,"Count":4,"ActivityId":900}])"), 901);
    EXPECT_EQ(itemMod().getItemNum(37, 31, 900), 6);
    EXPECT_EQ(itemMod().getItemNum(37, 31, 901), 2) << "a table's awards serve one event after the other";
    heard.take();
    // A count of zero announces nothing, not even to the listeners of its type.
    itemMod().saveAwardList(Value::parse("[[37,18,0]]"), 900);
    EXPECT_TRUE(heard.take().empty());
}

TEST_F(ItemAwardsTest, AnImageIsKeptForItsEventOrForGood) {
    setTable("TcItemCharacter", R"([{"ItemId":1,"CharacterType":1},{"ItemId":2,"CharacterType":2}])");
    const int type = ITEMTYPE::MONOPOLY_IMAGE_ITEM;
    // Both images arrive with event 31, but CharacterType decides: 1 is kept under the event, 2
    // among the lasting items.
    itemMod().saveAwardList(Value::list({award(type, 1, 1), award(type, 2, 1)}), 31);
    EXPECT_EQ(itemMod().getCrossItemActivityWithType(31, type).size(), 1);
    EXPECT_EQ(itemMod().getItemInfo(type, 2)["Count"], 1);
}

TEST_F(ItemAwardsTest, AwardsWithoutTheirDetailsChangeNothing) {
    Heard heard{"item_save"};
    using namespace ITEMTYPE;
    // These kinds need data from Extra, which is empty here. The award is still announced, yet no
    // item may appear.
    const std::initializer_list<int> types = {
        INTIMATE, PERCEPTION_EXP, EQUIP, PALACE_FURNITURE, ALLIANCE_CONTRIBUTION, SIEGE_LORD_ITEM, ITEM_ACTIVITY};
    for (int type : types) itemMod().saveAward(award(type, 1, 1));
    EXPECT_EQ(heard.take().size(), types.size());
    EXPECT_EQ(itemMod().getTbItemData().size(), 0);
    itemMod().saveAward(award(SPECIAL_ITEM, 1, 1), true);
    EXPECT_TRUE(heard.take().empty()) << "saved silently";
}

TEST_F(ItemAwardsTest, NewcomersAreIntroduced) {
    Heard heard{"minister_after_get_new"};
    itemMod().saveAward(award(ITEMTYPE::MINISTER, 3, 1, {{"Id", 3}}));
    EXPECT_EQ(heard.take().size(), 1u);
    const std::size_t shown = stage().root()->children().size();
    itemMod().saveAward(award(ITEMTYPE::CONCUBINE, 4, 1, {{"CfgId", 4}}));
    EXPECT_EQ(stage().root()->children().size(), shown + 1) << "the story of how they met";
}

TEST_F(ItemAwardsTest, WhatIsLeftIsATotal) {
    itemMod().addItemNum(3, 1, 9);
    // The counts are what remains: silver becomes 70, item (3,1) falls from 9 to 0 and is removed,
    // and item (3,2) becomes 4.
    itemMod().takeLeft(Value::parse(R"([[200,1,70],{"ItemType":3,"ItemId":1,"Count":0},[3,2,4]])"));
    itemMod().takeLeft({{"GameGold", 900}});
    // A single positional award works without an outer list. Event items are kept apart, so it
    // does not add to the one entry left in the bag.
    itemMod().takeLeft(Value::list({37, 8, 3}), 31);
    EXPECT_EQ(roleMod().getResource("Silvers"), 70);
    EXPECT_EQ(roleMod().getResource("Golds"), 900);
    EXPECT_EQ(itemMod().getItemNum(37, 8, 31), 3);
    EXPECT_EQ(itemMod().getTbItemData().size(), 1) << "an item that is used up goes";
    itemMod().updateItemNum(ITEMTYPE::SILVER, 0, 20);
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::SILVER, 0), 20) << "silver is never an item";
}

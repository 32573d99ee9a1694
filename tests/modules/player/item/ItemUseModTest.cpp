/*
 * Plays the server's side of using, selling, composing, resolving and giving away items. A test
 * logs in with one kind of item, calls itemUseMod(), answers the request by its action number and
 * then looks at the bag, the resources, the ministers and the events. Replies differ in whether a
 * number is a new total or an amount to add, and most expected values are chosen so that a mix-up
 * of the two would show.
 */
#include "modules/player/item/ItemUseMod.h"
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "ui/GameUi.h"

namespace {
using namespace ITEMTYPE;

class ItemUseTest : public ClientTest {
protected:
    // Sums in the tests start from these values: 50 silver, 70 gold, and minister 3 with 10 skill
    // points and a growth of 1 in each of four places.
    void loginWith(int type, int id, int count) {
        login({{"TbItem", Value::list({item(type, id, count)})}, {"TbResources", {{"Silvers", 50}, {"Golds", 70}}},
            {"TbMinister", Value::parse(R"([{"Id":3,"SkillPoint":10,"GrowPoint":[1,1,1,1]}])")}});
    }
    static Value item(int type, int id, int count) {
        return {{"ItemType", type}, {"ItemId", id}, {"Count", count}, {"IsTimeLimit", 0}};
    }
    static Value use(int type, int id) { return {{"ItemType", type}, {"ItemId", id}, {"ItemNum", 1}}; }
    static std::size_t effects() { return gameUi().shownAwardEffects().size(); }

    int done = 0;
    // Counts its calls, so a test can tell an action that succeeded from one that was refused or
    // never sent.
    Reply finished{[this](Value) { ++done; }};
};
}

TEST_F(ItemUseTest, WhatThePlayerLacksIsNotAskedFor) {
    loginWith(3, 1, 1);
    // Only item 1 is held. The lack is noticed before a request is made, and the callback must not
    // run.
    itemUseMod().useItem(use(3, 2), finished);
    EXPECT_EQ(toasts(), std::vector<std::string>{"Insufficient items"});
    EXPECT_EQ(done, 0);
}

TEST_F(ItemUseTest, PackagesAndOtherItemsAreToldApart) {
    struct Case {
        int type, id;
        const char* event;
        bool isShown;
    };
    // The type decides which event is sent, but not alone whether the award is shown: packages 211
    // and 213 share a type and an event, and only 211 shows its award.
    for (const auto& [type, id, event, isShown] : {Case{SPECIAL_ITEM, 1, "use_single", true},
             Case{PACKAGE_ITEM, 211, "item_use", true}, Case{PACKAGE_ITEM, 213, "item_use", false},
             Case{CHOOSE_PACKAGE, 1, "item_use", false}, Case{VOUCHER_FRAME, 1, "use_single", false}}) {
        loginWith(type, id, 2);
        Heard heard{"item_use", "use_single"};
        // Effects are compared with the number before the use, so those of earlier cases do not
        // count.
        const std::size_t shown = effects();
        itemUseMod().useItem(use(type, id), finished);
        // Count is what remains of the 2 pieces, not what was used. The award of 5 must reach the
        // bag in every case, shown or not.
        answer(11102, Value::parse(R"({"Stat":0,"Count":1,"UpdateFields":{"AwardList":[[3,70,5]]}})"));
        EXPECT_EQ(heard.take(), std::vector<std::string>{event}) << type << " " << id;
        EXPECT_EQ(effects() - shown, isShown ? 1u : 0u) << type << " " << id;
        EXPECT_EQ(itemMod().getItemNum(type, id), 1) << type << " " << id;
        EXPECT_EQ(itemMod().getItemNum(3, 70), 5) << type << " " << id;
    }
    EXPECT_EQ(done, 5);
}

TEST_F(ItemUseTest, TheLastOneStaysOnlyIfItIsKept) {
    for (bool keep : {false, true}) {
        loginWith(3, 1, 1);
        Value last = use(3, 1);
        // The mark concerns only this side: the request expected below does not contain it. With
        // it the emptied record stays in the bag.
        if (keep) last.set("notDelete", true);
        itemUseMod().useItem(last);
        EXPECT_TRUE(same(
            answer(11102, {{"Stat", 0}, {"Count", 0}}), R"({"ActionId":11102,"ItemType":3,"ItemId":1,"ItemNum":1})"));
        EXPECT_EQ(bool(itemMod().getItemInfo(3, 1)), keep);
    }
}

TEST_F(ItemUseTest, SomeItemsStrengthenTheRoleOrItsMinisters) {
    loginWith(3, 12, 9);
    // This item has its own action, 11406. The request's Count of 1 is the number used, while the
    // 8 in the reply is what is left. AddNum is added to the silver: 50 + 30 = 80.
    itemUseMod().useItem(use(3, 12));
    EXPECT_TRUE(same(answer(11406, Value::parse(R"({"Stat":0,"Count":8,"UpdateFields":{"AddType":200,"AddNum":30}})")),
        R"({"ActionId":11406,"Count":1})"));
    EXPECT_EQ(roleMod().getResource("Silvers"), 80);
    EXPECT_EQ(itemMod().getItemNum(3, 12), 8);

    loginWith(3, 13, 9);
    // Both replies bring amounts to add. Skill points become 10 + 5 = 15, and growth is added
    // place by place, so the second goes from 1 to 3.
    for (const char* fields : {R"({"MinisterAddSkillPoint":[{"CfgId":3,"SkillPoint":5}]})",
             R"({"MinisterAddGrowPoint":[{"CfgId":3,"Growth":[0,2,0,0]}]})"}) {
        itemUseMod().useItem(use(3, 13));
        answer(11102, {{"Stat", 0}, {"UpdateFields", Value::parse(fields)}});
    }
    EXPECT_TRUE(same(ministerMod().getMinisterInfo(3)["GrowPoint"], "[1,3,1,1]"));
    EXPECT_EQ(ministerMod().getMinisterSkillPoint(3), 15);
}

TEST_F(ItemUseTest, AFeastGiftTellsAllThatIsLeft) {
    loginWith(LOVE_FEAST_GIFT_TYPE, 1, 3);
    itemUseMod().useItem(use(LOVE_FEAST_GIFT_TYPE, 1), finished);
    // Awards and remaining items are both triples of type, id and count, but the first are added
    // to the bag and the second replace what it holds.
    answer(22027, {{"Stat", 0}, {"AwardList", Value::parse("[[3,70,5]]")},
                      {"RemainItemList", Value::list({Value::list({LOVE_FEAST_GIFT_TYPE, 1, 2})})}});
    EXPECT_EQ(itemMod().getItemNum(3, 70), 5);
    EXPECT_EQ(itemMod().getItemNum(LOVE_FEAST_GIFT_TYPE, 1), 2);
    EXPECT_EQ(done, 1);
}

TEST_F(ItemUseTest, ASaleAddsSilverAndSetsGold) {
    loginWith(3, 1, 5);
    itemUseMod().sellItem(use(3, 1), finished);
    // Silver is what the sale brought, 50 + 300 = 350, whereas gold is the new total and replaces
    // the 70.
    answer(11103, {{"Stat", 0}, {"Silvers", 300}, {"GameGold", 60}, {"RemainCount", 4}});
    EXPECT_EQ(roleMod().getResource("Silvers"), 350);
    EXPECT_EQ(roleMod().getResource("Golds"), 60);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 4);
    itemUseMod().sellItem(use(3, 1), finished);
    // The refusal carries a RemainCount of 0, which must not empty the bag.
    answer(11103, {{"Stat", 1}, {"Info", "no"}, {"RemainCount", 0}});
    EXPECT_EQ(itemMod().getItemNum(3, 1), 4);
    EXPECT_EQ(done, 1);
}

TEST_F(ItemUseTest, ComposingTakesTheMaterialsOfEveryPiece) {
    struct Case {
        const char* needs;
        int left;
        bool stays;
    };
    // Two pieces are composed and each takes 10, so 20 go and left remains. At 0 the record stays
    // only where a type 4 item is the sole material; with a second material, or with type 3, it is
    // removed.
    for (const auto& [needs, left, stays] : {Case{"[[4,1,10]]", 5, true}, Case{"[[4,1,10]]", 0, true},
             Case{"[[4,1,10],[4,2,1]]", 0, false}, Case{"[[3,1,10]]", 0, false}}) {
        // Takes the type of the first material, as lists begin at 1.
        const Value list = Value::parse(needs), type = list[1][1];
        loginWith(int(type.integer()), 1, 20 + left);
        Heard heard{"item_make", "costume_item_make"};
        // With ShowTabId 4 only the costume event is expected; both are listened for to prove that
        // item_make is not sent as well.
        itemUseMod().composeItem({{"ItemType", 3}, {"ItemId", 70}, {"NeedList", list}, {"ShowTabId", 4}}, {}, 2);
        answer(11104, Value::parse(R"({"Stat":0,"Award":{"ItemType":3,"ItemId":70,"Count":2}})"));
        EXPECT_EQ(itemMod().getItemNum(type, 1), left) << needs;
        EXPECT_EQ(bool(itemMod().getItemInfo(type, 1)), stays) << needs;
        EXPECT_EQ(itemMod().getItemNum(3, 70), 2) << needs;
        EXPECT_EQ(heard.take(), std::vector<std::string>{"costume_item_make"});
    }
}

TEST_F(ItemUseTest, APeerageIsResolvedIntoWhatIsLeft) {
    loginWith(PEERAGE_ITEM, 2, 5);
    itemUseMod().composeOrResolvePeerage({{"ItemId", 2}, {"DoType", 1}, {"Num", 3}}, finished);
    // What is left is taken from the reply: the item is set to 1, although 5 - 3 would be 2, and
    // gold is set to 9 in place of 70. The request also gains a MonthlyPrivilege of 0 that the
    // caller did not give.
    EXPECT_TRUE(
        same(answer(11105, {{"Stat", 0}, {"LeftItem", Value::list({item(PEERAGE_ITEM, 2, 1), {{"GameGold", 9}}})},
                               {"Award", item(3, 70, 4)}}),
            R"({"ActionId":11105,"ItemId":2,"DoType":1,"Num":3,"MonthlyPrivilege":0})"));
    EXPECT_EQ(itemMod().getItemNum(PEERAGE_ITEM, 2), 1);
    EXPECT_EQ(itemMod().getItemNum(3, 70), 4);
    EXPECT_EQ(roleMod().getResource("Golds"), 9);
    EXPECT_EQ(done, 1);
}

TEST_F(ItemUseTest, SomebodyCanBeBlessedWhileThereIsABlessing) {
    struct Case {
        int blessings;
        const char* players;
        bool isRed;
    };
    // A status of 0 means the player can still be blessed, and one such player in either list is
    // enough. Without a blessing in the bag the answer is false whoever is listed.
    for (const auto& [blessings, players, isRed] : {Case{1, R"({"FriendList":[{"friend_status":0}]})", true},
             Case{1, R"({"AllianceMemberList":[{"member_status":1},{"member_status":0}]})", true},
             Case{1, R"({"FriendList":[{"friend_status":1}]})", false},
             Case{0, R"({"FriendList":[{"friend_status":0}]})", false}}) {
        loginWith(ITEM_INTERACTION, 1, blessings);
        Value answered;
        itemUseMod().getBlessBtnRed({{"ItemId", 1}, {"ListType", 2}}, [&](bool red) { answered = red; });
        const Value reply = Value::parse(players);
        reply.set("Stat", 0);
        answer(11107, reply);
        EXPECT_EQ(answered, isRed) << players << blessings;
    }
}

TEST_F(ItemUseTest, PointsForAMinisterAreCountedOnce) {
    loginWith(PEOPLE_NUMERIC_ITEM, 4, 3);
    itemUseMod().useChooseGrowAndSkillPoint(4, 3);
    // SkillPoint is the new total, 14 and not 10 + 14, while Growth is added: the first place goes
    // from 1 to 3.
    answer(11014, Value::parse(R"({"Stat":0,"SkillPoint":14,"Growth":[2,0,0,0],"LeftNum":2})"));
    EXPECT_EQ(ministerMod().getMinisterSkillPoint(3), 14);
    EXPECT_TRUE(same(ministerMod().getMinisterInfo(3)["GrowPoint"], "[3,1,1,1]"));
    EXPECT_EQ(itemMod().getItemNum(PEOPLE_NUMERIC_ITEM, 4), 2);
}

TEST_F(ItemUseTest, AGiftLeavesTheBagAsTheServerCounts) {
    // Without a count in the reply the 3 given are subtracted, 10 - 3 = 7; a count in the reply
    // wins and is what is left. A refusal leaves all 10 and calls only the failure callback.
    for (auto [reply, left] : {std::pair{R"({"Stat":0})", 7}, {R"({"Stat":0,"count":4})", 4}, {R"({"Stat":1})", 10}}) {
        loginWith(3, 1, 10);
        int sent = 0, failed = 0;
        itemUseMod().sendGiftToRole(
            {.itemType = 3, .itemId = 1, .count = 3, .serverId = 2, .rid = 9}, [&] { ++sent; },
            [&](Value) { ++failed; });
        answer(11115, Value::parse(reply));
        EXPECT_EQ(itemMod().getItemNum(3, 1), left) << reply;
        EXPECT_EQ(sent, left < 10) << reply;
        EXPECT_EQ(failed, left == 10) << reply;
    }
}

TEST_F(ItemUseTest, ABlessedHeadIsRestored) {
    loginWith(HEAD_ITEM, 6, 1);
    itemUseMod().reductionItem(6, finished);
    // The reply names no remaining count, so a success by itself has to remove the head item.
    answer(11109, {{"Stat", 0}, {"SmallHeadId", 2}});
    EXPECT_FALSE(itemMod().getItemInfo(HEAD_ITEM, 6));
    EXPECT_EQ(roleMod().getSmallHeadId(), 2);
}

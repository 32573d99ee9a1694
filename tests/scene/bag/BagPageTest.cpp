/*
 * Plays the bag: using, selling, composing and resolving items, gifts between players, and items
 * that are used on the page of a minister or a lady. A test gives the player what it needs, notes
 * the counts it will compare, and then presses its way through the boxes. The requests show what
 * was asked for, and the court's counts show what came of it. Two tests go below the page, to the
 * order of the items and to the room that a long description takes.
 */
#include "WalkTest.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "scene/bag/bagItems.h"
#include "scene/page/words.h"
#include "ui/ItemUi.h"

using BagPageTest = WalkTest;

TEST_F(BagPageTest, ItemsAreUsedSoldAndComposed) {
    // Taken before anything is used, since the sum at the end is compared with it.
    const std::int64_t silver = court().count(200, 0);
    visit("Bag");
    look("bag");
    press("Tribute Chest", "Use");
    press("+");
    look("bag_count");
    press("OK");
    EXPECT_TRUE(same(sent(11102), R"({"ItemType": 6, "ItemId": 101, "ItemNum": 2})"));
    EXPECT_TRUE(sees("20,000"));
    press("OK");

    press("Tribute Chest", "Sell");
    press("OK");
    EXPECT_TRUE(same(sent(11103), R"({"ItemType": 6, "ItemId": 101, "ItemNum": 1})"));
    EXPECT_FALSE(sees("Tribute Chest"));
    // Two chests that were used bring 20,000 silver and the third, which was sold, brings 4,000.
    EXPECT_EQ(court().count(200, 0), silver + 24000);

    press("Compose");
    look("bag_compose");
    press("Art of War", "Make");
    // Making one takes ten pages and leaves four, too few for another, so the second press sends
    // nothing.
    EXPECT_TRUE(sees("Loose Page 4/10"));
    press("Art of War", "Make");
    EXPECT_EQ(timesSent(11104), 1);
    expectOwnsWhatTheServerSays();
    expectCleanVisits("Bag");
}

TEST_F(BagPageTest, GoodsOfTheHuntingShopDoWhatTheyPromise) {
    // Each entry gives the kind of an item, its id and how many of it.
    court().give(Value::parse("[[3, 141, 1], [3, 142, 1], [3, 143, 1], [3, 144, 1], [6, 143, 1]]"));
    const std::int64_t levies = court().state("Taxation")["Silvers"]["Remaining"].integer(),
                       strength = court().block("Emperor")["Hp"]["Remaining"].integer(), tokens = court().count(3, 3),
                       books = court().count(5, 144);
    visit("Bag");
    for (const char* goods : {"Levy Edict", "Council Edict", "Travel Pass", "Sealed Challenge", "Imperial Chest"}) {
        press(goods, "Use");
        // Some of these goods ask first or show what they bring, others do neither, so OK is
        // pressed only where it is there.
        if (sees("OK")) press("OK");
        if (sees("OK")) press("OK");
        EXPECT_FALSE(sees(goods));
    }
    EXPECT_EQ(court().state("Taxation")["Silvers"]["Remaining"], levies + 1);
    EXPECT_EQ(court().block("Emperor")["Hp"]["Remaining"], strength + 1);
    EXPECT_EQ(court().count(3, 3), tokens + 1);
    EXPECT_EQ(court().count(5, 144), books + 3);
    expectOwnsWhatTheServerSays();
}

TEST_F(BagPageTest, OneCouncilEdictSettlesAllAndTheOthersAreKept) {
    court().give(Value::parse("[[3, 142, 3]]"));
    visit("Bag");
    for (const char* toast : {"", "The council has no affair under way."}) {
        // Two are asked for each time. The first round uses just one of the three, as it settles
        // everything; the second finds nothing to settle and uses none, so two are left after
        // both.
        press("Council Edict", "Use");
        press("+");
        press("OK");
        EXPECT_EQ(lastToast(), toast);
        EXPECT_EQ(court().count(3, 142), 2);
    }
    expectOwnsWhatTheServerSays();
}

TEST_F(BagPageTest, APackageTellsWhatItLetsThePlayerChoose) {
    visit("Bag");
    itemUi().showDescription(9030, 1);
    look("bag_package");
    EXPECT_TRUE(sees("choose 1 of these: Art of War ×2"));
    back();
    press("Scholar's Choice", "Use");
    for (const char* tapped : {"Art of War", "OK", "OK"}) press(tapped);
    EXPECT_FALSE(sees("Scholar's Choice"));
    expectOwnsWhatTheServerSays();

    // Pushing onto this list lengthens the module's own one, so the description below is drawn
    // with 80 options. It has to stay within the screen, whose lower edge is at zero.
    const Value options = itemMod().getItemChoosePackage(1)["OptionsList"];
    while (options.size() < 80) options.push(options[1]);
    itemUi().showDescription(9030, 1);
    for (const DisplayPtr& line : thingsToTap()) EXPECT_GE(line->contentBounds().yMin, 0) << "it has left the screen";
}

TEST_F(BagPageTest, WhatHasExpiredLeavesTheBag) {
    const Value chest = findRecord(court().block("TbItem"), {{"ItemType", 6}, {"ItemId", 101}});
    // The chest runs out in 60 seconds while the bag is open, and the page has to drop it by
    // itself.
    chest.merge({{"IsTimeLimit", 1}, {"ExpireTime", Court::timeOf("now+60")}});
    visit("Bag");
    EXPECT_TRUE(sees("Tribute Chest"));
    passTime(62000);
    EXPECT_FALSE(sees("Tribute Chest"));
}

TEST_F(BagPageTest, AMinisterReadsWhatMakesHimStronger) {
    // Both are read before the book is used; afterwards the module and the court must each be 5
    // points higher.
    const Value points = court().block("TbMinister")[1]["SkillPoint"], id = court().block("TbMinister")[1]["Id"];
    visit("Bag");
    press("Master's Notes", "Use");
    press(page::ministerName(id));
    passTime(2000);
    EXPECT_EQ(ministerMod().getMinisterSkillPoint(id), points.integer() + 5);
    EXPECT_EQ(court().block("TbMinister")[1]["SkillPoint"], points.integer() + 5);
    expectOwnsWhatTheServerSays();
}

TEST_F(BagPageTest, ABoxOfOptionsIsOpenedWithThoseThatAreChosen) {
    court().block("ItemBagDict").merge(Value::parse(R"({"ChooseBagResult":
        [{"ItemId": 1, "NameId": 1, "OptionNum": 2, "OptionsList": [[200, 0, 5], [201, 0, 6], [203, 0, 7]]}],
        "BagNameResult": [{"NameId": 1, "en": "Casket"}]})"));
    court().give(Value::parse("[[602, 1, 3]]"));
    visit("Bag");
    press("Casket", "Use");
    // The options are taken in another order than they are listed, each with an OK of its own. The
    // one request goes out after the second, and its list keeps the order of choosing.
    for (const char* tapped : {"Gold", "OK", "Silver", "OK"}) press(tapped);
    EXPECT_EQ(timesSent(11102), 1);
    EXPECT_EQ(sent(11102)["ChooseList"], "[[203,0,7],[200,0,5]]");
}

TEST_F(BagPageTest, AGiftOfAnotherPlayerIsClaimedOnceAndOneIsSentToAStranger) {
    visit("Bag");
    press("Gifts");
    press("A gift of Meilin", "Claim");
    press("OK");
    EXPECT_FALSE(sees("Claim"));
    look("bag_gifts");
    backToPalace();

    visit("Leaders");
    press("Iron Crane");
    EXPECT_TRUE(same(sent(10105), R"({"OtherRid": 2101})"));
    look("player_profile");
    EXPECT_TRUE(sees("66,643"));
    press("Send a Gift");
    press("Tribute Chest");
    press("OK");
    EXPECT_TRUE(same(sent(11115), R"({"ItemType": 6, "ItemId": 101, "ItemNum": 1, "ReceiverRid": 2101})"));
    expectOwnsWhatTheServerSays();
}

TEST_F(BagPageTest, TornLettersMakeAnAppointmentAndTheRestIsResolved) {
    court().give(Value::parse("[[9021, 145, 1]]"));
    // Counted before anything is made or resolved: the letter and the seal resolved below must
    // bring 21 more.
    const std::int64_t letters = court().count(9021, 1);
    visit("Bag");
    press("Compose");
    press("It takes 3 of them.", "Make");
    press("OK");
    look("bag_peerage");
    press("OK");
    EXPECT_TRUE(same(sent(11105), R"({"ItemId": 9, "DoType": 1, "Num": 1, "MonthlyPrivilege": 0})"));
    press("Torn Letter", "Resolve");
    press("OK");
    press("OK");
    EXPECT_FALSE(sees("Torn Letter"));
    press("Duke's Seal", "Resolve");
    press("OK");
    press("OK");
    EXPECT_EQ(court().count(9021, 1), letters + 1 + 20);
    expectOwnsWhatTheServerSays();
}

TEST_F(BagPageTest, SeveralAreMadeAtOnce) {
    court().give(Value::parse("[[4, 101, 20]]"));
    visit("Bag");
    press("Compose");
    press("Art of War", "Make");
    press("+");
    look("bag_make_several");
    press("OK");
    EXPECT_EQ(sent(11104)["ItemNum"], 2);
    // The 20 pages given here join the 14 of the player, and two books take 20 of the 34.
    EXPECT_TRUE(sees("Loose Page 14/10"));
    expectOwnsWhatTheServerSays();
}

TEST_F(BagPageTest, TheBagIsSortedAnewOnlyWhenItemsComeOrGo) {
    enter();
    const Value before = bagItems();
    EXPECT_GT(before.size(), 3);
    // The place is raised before it is read, as lists count from one. The items must stand shelf
    // by shelf, each shelf in the order that the module gives.
    for (int shelf = 1, place = 0; shelf <= 8; shelf++)
        for (const Value& item : itemMod().getSortTbItem(shelf).items()) EXPECT_EQ(before[++place], item);
    before[1].add("Count", 1);
    EXPECT_EQ(bagItems(), before) << "another count changes no order";
    before[1].add("Count", -1);
    // An item that was not there before has to appear in the list, and to leave it again once its
    // empty record is deleted.
    itemMod().addItemNum(3, 900, 1);
    EXPECT_EQ(bagItems().size(), before.size() + 1);
    itemMod().deleteNullItem(3, 900);
    EXPECT_EQ(bagItems().size(), before.size());
}

TEST_F(BagPageTest, WhatSomebodyGetsIsUsedOnHisPage) {
    court().give(Value::parse("[[5, 144, 1]]"));
    visit("Bag");
    press("Book of Songs", "Use");
    look("bag_readers");
    EXPECT_FALSE(sees("Lin Yue")) << "he reads only on business";
    press("Shen Bo");
    EXPECT_TRUE(sees("Growth"));
    // The first use only led to the page of the reader; the book is spent here, and being the only
    // one it is gone from the bag afterwards.
    press("Book of Songs", "Use");
    press("OK");
    EXPECT_EQ(sent(11006)["MinisterId"], 2);
    back();
    EXPECT_FALSE(sees("Book of Songs"));
    press("Jade Hairpin", "Use");
    press("Lady Qiao");
    press("Jade Hairpin", "Give");
    press("OK");
    EXPECT_EQ(sent(13102)["CfgId"], 3);
    back();
    // Each item leads to a choice of those it suits, and the one chosen opens on the page where
    // the item has its button. Nothing is spent in this loop.
    for (const auto& [thing, whose, button] : {std::tuple("Gate Warden", "Xu Wen", "Hire"),
             {"Tablet of Merit", "Bai Jun", "Strengthen"}, {"Pearl of Grace", "Lady Qiao", "Strengthen"}}) {
        press(thing, "Use");
        EXPECT_FALSE(sees("Lin Yue") || sees("Lady Hua")) << thing << " is not for everybody";
        press(whose);
        EXPECT_TRUE(sees(button)) << thing;
        back();
    }
    expectOwnsWhatTheServerSays();
}

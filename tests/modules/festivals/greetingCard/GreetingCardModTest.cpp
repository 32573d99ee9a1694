/*
 * Exercises greeting cards from both ends: claiming those received, singly or together, and
 * sending one from the stock. Card lists, replies and stock are checked after each claim.
 */
#include "modules/festivals/greetingCard/GreetingCardMod.h"

#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"

using GreetingCardModTest = ClientTest;

namespace {
// Cards are plain arrays read by position, so the zeros must stay to hold the later fields in
// place. Each card offers two awards.
Value card(int id, int isReceived, int order) {
    return Value::list({0, id, 0, 0, 0, 0, 0, 0, 0, isReceived, order, Value::parse("[[3, 8, 1], [3, 9, 1]]")});
}

std::string waiting() {
    std::string ids;
    for (const Value& one : greetingCardMod().getCardData().items()) ids += one[GreetingCardMod::cardId].text();
    return ids;
}
}

TEST_F(GreetingCardModTest, CardsAreClaimedSinglyOrAllAtOnce) {
    login();
    GreetingCardMod& cards = greetingCardMod();
    // Card 2 is already received and drops out. The rest are sorted by their order value, 4, 30,
    // 100, and both entries of card 1 are kept, giving "311". Claiming card 1 removes the two
    // together.
    cards.updateCardData(Value::list({card(1, 0, 30), card(2, 1, 1), card(3, 0, 4), card(1, 0, 100)}));
    EXPECT_EQ(waiting(), "311");
    cards.getCardStatus(cards.getCardData());
    cards.getCardAward(1, 2, {});
    agree(11113, R"({"AwardList": [[3, 8, 1]]})");
    EXPECT_EQ(waiting(), "3");
    EXPECT_TRUE(cards.isCanOneKey());
    cards.oneKeygetCardAward({});
    answer(11114, {{"Stat", 0}, {"ReceiveInfo", Value::list({card(3, 1, 4)})}});
    EXPECT_EQ(waiting(), "");
    EXPECT_FALSE(cards.isCanOneKey());
    EXPECT_EQ(itemMod().getItemNum(3, 8), 2);
    EXPECT_EQ(itemMod().getItemNum(3, 9), 0) << "one award for each card";
}

TEST_F(GreetingCardModTest, OnlyACardThatArrivesIsUsedUp) {
    login();
    itemMod().addItemNum(ITEMTYPE::GREETING_CARD, 1, 3);
    int failures = 0;
    // The refused reply carries RemainItem 2 as well, but the stock must stay at 3. The accepted
    // one lowers it to 2.
    for (const auto& [stat, left] : {std::pair{1, 3}, {0, 2}}) {
        greetingCardMod().useGreetingCard(
            1, 42, "Joy", GreetingCardMod::Relation::ofAlly, {}, [&](Value) { failures++; });
        EXPECT_TRUE(same(answer(11112, {{"Stat", stat}, {"RemainItem", 2}}),
            R"({"ActionId": 11112, "ItemId": 1, "ReceiveRid": 42, "Content": "Joy", "Relation": 1})"));
        EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::GREETING_CARD, 1), left);
    }
    EXPECT_EQ(failures, 1);
}

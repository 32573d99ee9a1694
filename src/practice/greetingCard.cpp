/*
 * Hands out the awards of the cards in ChristmasCards, one by its id or those that still wait
 * together; either way receive marks the card before it gives.
 */
#include "modules/festivals/greetingCard/GreetingCardMod.h"
#include "practice/PracticeRule.h"

namespace {
Value receive(const Court& court, const Value& card) {
    card.set(GreetingCardMod::isReceived, 1);
    return court.give(card[GreetingCardMod::awards]);
}

const PracticeRule receiveOne(11113, [](Court& court, const Value& fields) -> Value {
    for (const Value& card : court.block("ChristmasCards").items())
        if (card[GreetingCardMod::cardId] == fields["CardId"] && card[GreetingCardMod::isReceived] == 0)
            return {{"AwardList", receive(court, card)}};
    return Court::refusal("No such card is waiting.");
});

const PracticeRule receiveAll(11114, [](Court& court, const Value&) -> Value {
    const Value received = Value::table();
    for (const Value& card : court.block("ChristmasCards").items()) {
        if (card[GreetingCardMod::isReceived] == 1) continue;
        receive(court, card);
        // Copied after the marking, so the client sees the card as received.
        received.push(card.copy());
    }
    // With nothing waiting this is an empty list, not a refusal.
    return {{"ReceiveInfo", received}};
});
}

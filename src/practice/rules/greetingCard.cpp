/*
 * Lets the player see whom he can send cards to and take the awards of those he got. Both ways to
 * receive go through the same helper, which marks the card and then gives its awards. The mark is
 * what keeps a card from paying twice, and both rules look at it first.
 */
#include "modules/festivals/greetingCard/GreetingCardMod.h"
#include "practice/PracticeRule.h"
#include "practice/alliance.h"
#include "practice/fixedReply.h"

namespace {
Value receive(const Court& court, const Value& card) {
    card.set(GreetingCardMod::isReceived, 1);
    return court.give(card[GreetingCardMod::awards]);
}

const PracticeRule tellRecipients(11111, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 11111, fields), allies = reply.make("AllianceList");
    for (const Value& member : practiceAlliance::membersOf(court, court.block("TbAlliance")).items())
        allies.push({{"Rid", member["RoleGuid"]}, {"NickName", member["NickName"]}});
    return reply;
});

const PracticeRule receiveOne(11113, [](Court& court, const Value& fields) -> Value {
    // The id must match and the mark must still be 0, so a card that was received before ends in
    // the refusal below.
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
        // The copy is taken after the card is marked, so the client gets it as received.
        received.push(card.copy());
    }
    return {{"ReceiveInfo", received}};
});
}

/*
 * Stores the cards of a sync and only then announces the button's number, so listeners find the
 * new list.
 */
#include "modules/festivals/greetingCard/GreetingCardMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock greetingCards(syncReply::entrances, 240, "ChristmasCards", [](const Value& cards, const Value&) {
    greetingCardMod().updateCardData(cards);
    syncReply::tell({"update_greeting_btn_num"});
});
}

/*
 * Lets the player open greeting cards that have come in and send cards to friends and allies. The
 * first tab draws on the cards that greetingCardMod holds, the second on a list fetched when
 * needed. Sending runs through a chain: recipientRow lets the player pick a card, write asks for
 * the message, and then the request goes out. Receiving works for one card or for all at once, and
 * the awards in the reply are shown in a box.
 */
#include "enum/ITEMTYPE.h"
#include "modules/festivals/greetingCard/GreetingCardMod.h"
#include "modules/player/item/ItemMod.h"
#include "scene/page/boxes.h"
#include "scene/page/pickers.h"
#include "scene/placeMap/Entrance.h"
#include "tools/lists.h"

using namespace page;

namespace {
using Relation = GreetingCardMod::Relation;
constexpr const char* cardScene = "scene.greetingCard.greetingCardScene";
// Positions in a received card, which is a plain list without field names. The positions of its id
// and awards come from GreetingCardMod.
enum CardField { itemId = 3, senderName = 5, message = 8 };
constexpr int longestMessage = 60;

std::string text(Key key, const Value& values = {}) { return words("GREETING_CARD", key, values); }
// For keys that hold a list of texts instead of one: picks the text at the given position and then
// fills in its placeholders.
std::string text(Key list, int at, const Value& values = {}) {
    return filled(textsOf("GREETING_CARD")[list][at], values);
}
bool isAnyWaiting() { return greetingCardMod().getCardData().size() > 0; }

// Entries with a count of 0 are dropped, so the size of the result tells whether there is anything
// to send.
Value ownCards() {
    return filter(itemMod().getItemListWithItemType(ITEMTYPE::GREETING_CARD),
        [](const Value& item) { return item["Count"].integer() > 0; });
}

Row receivedRow(const Value& card, int position) {
    const std::string sender = text("RECEIVE_CARD_BOX_TXT", 2, {{"{name}", card[senderName].text(common("NAMELESS"))}});
    const auto receive = [card, position, sender](const Done& done) {
        // The card is named by its id and by its position in the list, so the position given to
        // receivedRow must be the one the card has in the module's data.
        greetingCardMod().getCardAward(card[GreetingCardMod::cardId], position, done.after([=](const Value& reply) {
            awardBox({.title = sender, .text = card[message].text(), .awards = reply["AwardList"]});
        }));
    };
    return {.icon = Icon::item(ITEMTYPE::GREETING_CARD, card[itemId]),
        .title = sender,
        .awards = card[GreetingCardMod::awards],
        .actions = {{text("CARD_LIST_TXT", 6), receive}}};
}

void receiveAll(const Done& done) {
    greetingCardMod().oneKeygetCardAward(done.after([](const Value& reply) {
        const Value gifts = Value::table();
        // Collects the first award of each received card into one list for a single box; a card
        // without awards adds nothing.
        for (const Value& card : reply["ReceiveInfo"].items())
            if (const Value gift = card[GreetingCardMod::awards][1]) gifts.push(gift);
        awardBox({.awards = gifts});
    }));
}

void showReceived(Sheet& sheet) {
    // The rows look up their card by position, so they work on a copy that stays as it is when the
    // module's list changes.
    const Value cards = greetingCardMod().getCardData().copy();
    sheet.whenEmpty(text("CARD_LIST_TXT", 2));
    if (isAnyWaiting()) sheet.paragraph(text("CARD_LIST_TXT", 3));
    sheet.numberedRows(cards.size(), [cards](int position) { return receivedRow(cards[position], position); });
    sheet.button({.label = text("CARD_LIST_TXT", 1),
        .run = receiveAll,
        .refusal = isAnyWaiting() ? "" : text("CARD_LIST_TXT", 2),
        .question = text("ONE_KEY_CONFIRM_TXT", 2),
        .silencedAs = "greetingCards"});
}

void write(const Value& card, const Value& player, Relation relation, const Done& done) {
    const Typing typing{.title = text("RECEIVE_CARD_BOX_TXT", 1, {{"{name}", player["NickName"].text()}}),
        .typed = text("USUAL_WORDS"),
        .mostLetters = longestMessage};
    // Inside this callback, words is the message the player has typed and hides the function of
    // the same name.
    pickText(typing, [=](const std::string& words) {
        greetingCardMod().useGreetingCard(
            card["ItemId"], player["Rid"], words, relation, done.after([] { Module::toast("GREETING_CARD", "SENT"); }));
    });
}

Row recipientRow(const Value& player, Relation relation) {
    // done is handed down through both pickers and goes with the request at the end of the chain.
    // The cards are counted for the refusal when the row is drawn, and looked up again when the
    // button is pressed.
    const auto send = [player, relation](const Done& done) {
        pickOne(
            {.title = text("CHOOSE_CARD"), .among = ownCards()},
            [](const Value& card) {
                return Cell{Icon::item(card), itemName(card)};
            },
            [=](const Value& card) { write(card, player, relation, done); });
    };
    // The relation's number is the position of its text, so the values of Relation and the order
    // of RELATION_TXT must agree.
    return {.icon = Icon::player(player),
        .title = player["NickName"].text(common("NAMELESS")),
        .detail = text("RELATION_TXT", int(relation)),
        .actions = {{.label = common("SEND"), .run = send, .refusal = ownCards().size() > 0 ? "" : text("NO_CARDS")}}};
}

// Friends and allies come in one reply but in separate lists, and which list a player is in
// decides the relation that is sent with the card.
void showRecipients(Sheet& sheet) {
    for (const Value& card : ownCards().items()) sheet.holding(ITEMTYPE::GREETING_CARD, card["ItemId"]);
    sheet.whenEmpty(text("NO_RECIPIENTS"));
    sheet.rows(sheet.fetched["FriendList"], [](const Value& one) { return recipientRow(one, Relation::ofFriend); });
    sheet.rows(sheet.fetched["AllianceList"], [](const Value& one) { return recipientRow(one, Relation::ofAlly); });
}

Page cardPage() {
    // The received cards are already in the module, so that tab has an empty fetch; the other has
    // to ask for the recipients first.
    return {.title = text("ENTRANCE"),
        .tabs = {{text("RECEIVED"), showReceived, {}, isAnyWaiting},
            {text("WRITE"), showRecipients, [](const Done& done) { greetingCardMod().getFriendAllianceList(done); }}},
        .refreshOn = {"update_greeting_btn_num"}};
}

const PageName name(cardScene, cardPage);
// The entrance is there as long as a card waits to be opened or the player has one to send.
const EntranceOf entrance({.way = Entrance::event,
    .label = {"GREETING_CARD", "ENTRANCE"},
    .glyph = "glyph_envelope",
    .order = 310,
    .scene = cardScene,
    .isShown = [] { return isAnyWaiting() || ownCards().size() > 0; },
    .hasRedDot = isAnyWaiting,
    .events = {"update_greeting_btn_num"}});
}

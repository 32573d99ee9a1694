/*
 * Holds the cards that still wait to be claimed and, apart from them, a claimed flag for each card
 * of the list on the screen. A sync replaces the waiting cards; claiming one or all takes them out
 * and sets the flags. getCardStatus must have been given the shown list first, since the flags are
 * addressed by position in it.
 */
#include "modules/festivals/greetingCard/GreetingCardMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

#include <algorithm>

void GreetingCardMod::updateCardData(const Value& cards) {
    login.cards = joined({cards});
    login.cards.removeIf([](const Value& card) { return card[isReceived] == 1; });
}

// Sorts the stored list itself, although the method is const. The pair compares numbers first and
// lets the text decide between equal ones.
Value GreetingCardMod::getCardData() const {
    // A number, or a date-time text
    sortBy(login.cards, [](const Value& card) { return std::pair(card[order].number(), card[order].text()); });
    return login.cards;
}

Value GreetingCardMod::getGreetingCardCfg(const Value& id) const {
    const Value rows = dataMod().getTcData("TcItemCard"), row = findRecord(rows, {{"Id", id}});
    return row ? row : rows;
}

void GreetingCardMod::getCardStatus(const Value& shownCards) {
    login.isClaimed.clear();
    for (const Value& card : shownCards.items()) login.isClaimed.push_back(card[isReceived] == 1);
}

void GreetingCardMod::updateCardStatus(int position) {
    // Positions count from 1 and the vector from 0, so position 3 sets element 2. Position 0 or
    // one past the list changes nothing.
    if (position >= 1 && position <= std::ssize(login.isClaimed)) login.isClaimed[position - 1] = true;
}

bool GreetingCardMod::isCanOneKey() const { return std::ranges::count(login.isClaimed, false) > 0; }

void GreetingCardMod::getFriendAllianceList(Reply done) { send(11111, {}, done); }

void GreetingCardMod::useGreetingCard(const Value& itemId, const Value& receiverRid, const std::string& message,
    Relation relation, Reply done, Reply failed) {
    auto sent = [=](const Value& reply) {
        if (const Value left = reply["RemainItem"]) itemMod().updateItemNum(ITEMTYPE::GREETING_CARD, itemId, left);
        eventManager().dispatchEvent("item_use", {{"ItemType", ITEMTYPE::GREETING_CARD}, {"ItemId", itemId}});
        done(reply);
    };
    send(11112, {{"ItemId", itemId}, {"ReceiveRid", receiverRid}, {"Content", message}, {"Relation", relation}}, sent,
        failed);
}

void GreetingCardMod::getCardAward(const Value& id, int position, Reply done) {
    send(11113, {{"CardId", id}}, [=, this](const Value& reply) {
        itemMod().saveAwardList(reply["AwardList"]);
        login.cards.removeIf([&](const Value& card) { return isSameId(card[cardId], id); });
        updateCardStatus(position);
        eventManager().dispatchEvent("update_greeting_btn_num");
        done(reply);
    });
}

void GreetingCardMod::oneKeygetCardAward(Reply done) {
    send(11114, {}, [=, this](const Value& reply) {
        login.cards = Value::table();
        eventManager().dispatchEvent("update_greeting_btn_num");
        // Keeps the length, one flag per shown card, so that isCanOneKey finds none left.
        login.isClaimed.assign(login.isClaimed.size(), true);
        const Value gifts = Value::table();
        // Of each card's awards the first alone is passed on; a card without one is skipped.
        for (const Value& card : reply["ReceiveInfo"].items())
            if (const Value first = card[awards][1]) gifts.push(ItemMod::getItemInfoDict(first));
        itemMod().saveAwardList(gifts);
        done(reply);
    });
}

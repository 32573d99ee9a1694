#include "modules/player/item/NewcomerQueue.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "value/lists.h"

void NewcomerQueue::init() {
    login = {};
    hear("npc_animation_end", onArrived);
}

void NewcomerQueue::saveAwardList(const Value& awards, Callback<> arrived) {
    const Value ministers = Value::table(), consorts = Value::table(), others = Value::table();
    for (Value entry : awards.items()) {
        const Value award = ItemMod::getItemInfoDict(entry), type = award["ItemType"];
        (type == ITEMTYPE::MINISTER ? ministers : type == ITEMTYPE::CONCUBINE ? consorts : others).push(award);
    }
    const Value newcomers = joined({ministers, consorts});
    for (Value newcomer : newcomers.items()) add(newcomer);
    if (newcomers.size() == 0) arrived();
    else login.afterwards.push_back(arrived);
    itemMod().saveAwardList(others);
}

void NewcomerQueue::add(const Value& award) {
    login.waiting.push_back(award);
    advance();
}

void NewcomerQueue::flush() {
    while (!login.waiting.empty()) storeNext();
}

void NewcomerQueue::endArrival() {
    if (login.arriving > 0) --login.arriving;
    advance();
    if (login.arriving > 0) return;
    for (const Callback<>& arrived : std::exchange(login.afterwards, {})) arrived();
}

void NewcomerQueue::advance() {
    while (login.arriving == 0 && !login.waiting.empty()) storeNext();
}

void NewcomerQueue::storeNext() {
    const Value award = login.waiting.front();
    login.waiting.pop_front();
    itemMod().saveAwardList(Value::list({award}));
}

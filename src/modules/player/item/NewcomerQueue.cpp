/*
 * Splits awards into newcomers, who are stored singly, and the rest, which is stored at once. A
 * counter of running arrivals gates the queue: noteArrival raises it, the end of an animation
 * lowers it, and the next newcomer is stored only at 0.
 */
#include "modules/player/item/NewcomerQueue.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "value/lists.h"

namespace {
struct Awards {
    Value newcomers, others;
};

// Ministers before consorts.
Awards parted(const Value& awards) {
    // Consort A, silver, minister B become newcomers B, A and others silver.
    const Value ministers = Value::table(), consorts = Value::table(), others = Value::table();
    for (Value entry : awards.items()) {
        const Value award = ItemMod::getItemInfoDict(entry), type = award["ItemType"];
        (type == ITEMTYPE::MINISTER ? ministers : type == ITEMTYPE::CONCUBINE ? consorts : others).push(award);
    }
    return {joined({ministers, consorts}), others};
}
}

void NewcomerQueue::init() {
    login = {};
    session.renew();
    hear("npc_animation_end", onArrived);
}

void NewcomerQueue::saveAwardList(const Value& awards, Callback<> arrived) {
    const auto [newcomers, others] = parted(awards);
    for (Value newcomer : newcomers.items()) add(newcomer);
    // The callback waits until the whole queue is at rest, so newcomers from other lists delay it
    // too.
    if (newcomers.size() == 0) arrived();
    else login.afterwards.push_back(arrived);
    itemMod().saveAwardList(others);
}

std::shared_ptr<HeldBack> NewcomerQueue::saveAfterShow(const Value& awards) {
    const auto [newcomers, others] = parted(awards);
    itemMod().saveAwardList(others);
    if (newcomers.size() == 0) return nullptr;
    return std::make_shared<HeldBack>(session.whileAlive([this, newcomers = newcomers] {
        for (Value newcomer : newcomers.items()) add(newcomer);
    }));
}

void NewcomerQueue::add(const Value& award) {
    login.waiting.push_back(award);
    advance();
}

// Ignores running arrivals, so several may then overlap.
void NewcomerQueue::flush() {
    while (!login.waiting.empty()) storeNext();
}

void NewcomerQueue::endArrival() {
    // An animation may end that was not counted; the counter must not fall below 0.
    if (login.arriving > 0) --login.arriving;
    advance();
    if (login.arriving > 0) return;
    // The list is emptied first, so callbacks may queue new ones while it is walked.
    for (const Callback<>& arrived : std::exchange(login.afterwards, {})) arrived();
}

// Loops because a newcomer whose storing starts no arrival must not hold up the next.
void NewcomerQueue::advance() {
    while (login.arriving == 0 && !login.waiting.empty()) storeNext();
}

void NewcomerQueue::storeNext() {
    const Value award = login.waiting.front();
    // Removed before storing, so a nested call cannot store the same one twice.
    login.waiting.pop_front();
    itemMod().saveAwardList(Value::list({award}));
}

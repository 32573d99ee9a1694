/*
 * Gives the patrol's modules their common way of sending and storing. Each request passes through
 * `withEventId`, and `sendAndTake` also puts the reply into the event's records before the
 * caller's callback. The remaining helpers read and store items and gold, with the item calls
 * bound to this event's `itemsId`.
 */
#include "modules/expeditions/crossPatrol/Subject.h"

#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "value/lists.h"

#include <algorithm>

namespace crossPatrol {
// Without `reset` the changes are merged into the record in place. With it a new table takes the
// record's place, so fields missing from `changes` are gone.
void store(Value& record, const Value& changes, bool reset) {
    const Value target = reset ? Value::table() : record;
    target.merge(changes);
    record = target;
}

// While there is no event, most actions are sent with a stand-in for its id.
Value Subject::withEventId(int action, Value fields) const {
    // These actions go out without an `ActivityId` while there is no event; once there is one,
    // they carry its id like the others.
    static constexpr int withoutStandIn[] = {
        22717, 22718, 22719, 22729, 22730, 22731, 22732, 22733, 22735, 22736, 22740, 22741};
    fields = tableOr(fields);
    if (const Value id = eventId()) fields.set("ActivityId", id);
    else if (std::ranges::count(withoutStandIn, action) == 0) fields.set("ActivityId", "111");
    return fields;
}

void Subject::send(int action, Value fields, Agreed agreed, Reply failed) {
    EventModule::send(action, withEventId(action, fields), std::move(agreed), std::move(failed));
}

void Subject::sendAndTake(int action, Value fields, Reply agreed, Reply failed) {
    // The records are updated first, so that `agreed` can read the new state from them.
    const auto take = [agreed](const Value& reply) {
        crossPatrolMod().takeReply(reply);
        agreed(reply);
    };
    send(action, fields, take, std::move(failed));
}

void Subject::sendFailingFirst(int action, Value fields, Reply agreed, Reply failed) {
    // The reply is not taken into the records here; a caller that needs that does it in `agreed`.
    EventModule::sendFailingFirst(action, withEventId(action, fields), std::move(agreed), std::move(failed));
}

void Subject::save(const Value& awards) const { itemMod().saveAwardList(awards, itemsId()); }

void Subject::setHeld(int itemType, const Value& itemId, const Value& count) const {
    if (count && !count.isTable()) takeLeft(Value::list({itemType, itemId, count}));
}

std::int64_t Subject::getCrossPatrolItemActivityCount(const Value& itemId, int itemType) const {
    return itemMod().getItemNum(itemType, itemId, itemsId());
}

void Subject::takeGold(const Value& reply) {
    // A reply that names no gold leaves the known amount alone.
    if (const Value gold = reply["GameGold"]) roleMod().updateResource("Golds", gold);
}
}

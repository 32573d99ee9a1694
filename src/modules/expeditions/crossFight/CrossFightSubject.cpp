/*
 * Builds the requests of the tournament's modules and takes in their replies, with the shared
 * stores brought up to date before a caller's own code runs.
 */
#include "modules/expeditions/crossFight/CrossFightSubject.h"

#include "modules/player/item/ItemMod.h"
#include "modules/session/login/LoginMod.h"
#include "value/lists.h"

// The ids are bits: fightId | serverId is 6 and leaves ActivityId out.
Value CrossFightSubject::withIds(int ids, Value fields) {
    fields = tableOr(fields);
    if (ids & activityId) fields.set("ActivityId", crossFightMod().eventId());
    if (ids & fightId) fields.set("FightId", crossFightMod().itemsId());
    if (ids & serverId) fields.set("ServerId", loginMod().getData("sid"));
    return fields;
}

void CrossFightSubject::ask(int action, const Value& fields, Reply done, Reply after) {
    sendWithoutId(action, fields, [=](const Value& reply) {
        crossFightMod().route(reply);
        after(reply);
        done(reply);
    });
}

void CrossFightSubject::save(const Value& awards) const {
    if (awards) itemMod().saveAwardList(awards, itemsId());
}

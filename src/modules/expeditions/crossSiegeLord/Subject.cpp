/*
 * Gives the conquest's subjects their common ways to send requests and to take the parts that many
 * replies share. send() adds the field's id, and the two other senders build on it: sendAndTake()
 * stores the reply before the caller sees it, and sendClearing() resets a flag on either outcome.
 */
#include "modules/expeditions/crossSiegeLord/Subject.h"

#include "modules/expeditions/crossSiegeLord/tables.h"
#include "modules/player/item/ItemMod.h"
#include "value/lists.h"

namespace siegeLord {
void Subject::tip(int number) { toast(text("TIPS", number).text()); }

void Subject::send(int action, Value fields, Agreed agreed, Reply failed) {
    mergeInto(fields, picked(activity(), {"FieldId"}));
    EventModule::send(action, fields, std::move(agreed), std::move(failed));
}

void Subject::sendAndTake(int action, Value fields, Reply agreed, Reply failed) {
    const auto take = [agreed](const Value& reply) {
        crossSiegeLordMod().takeReply(reply);
        agreed(reply);
    };
    send(action, fields, take, std::move(failed));
}

void Subject::sendClearing(const char* flag, int action, Value fields, Reply agreed) {
    const auto clear = [flag](const Value&) { role().set(flag, false); };
    // No reply will come in a truce, so the flag is cleared at once, and `agreed` is not called.
    if (isTruce()) return clear({});
    const auto take = [clear, agreed](const Value& reply) {
        clear(reply);
        agreed(reply);
    };
    send(action, fields, take, clear);
}

void Subject::save(const Value& awards) const { itemMod().saveAwardList(awards, itemsId()); }

void Subject::takeLeftOfField(const Value& left) const {
    for (const Value& entry : left.items()) takeLeft(ItemMod::getItemInfoList(entry));
}

// The attack team is kept as a list of one. Anything but a table leaves the present team in place.
void Subject::takeAttackTeam(const Value& team) {
    if (team.isTable()) role().set("AtkTeams", Value::list({team}));
}

void Subject::takeSpecialProgress(const Value& reply) {
    // Without progress in the reply the record stays, and no screen is told to redraw.
    if (!reply["PersonSpecialAchieveList"]) return;
    role().merge(picked(reply, {"PersonSpecialAchieveList"}));
    tell("update_siege_lord_special_achieve_info");
    tell("update_cross_siege_lord_special_red_point");
}
}

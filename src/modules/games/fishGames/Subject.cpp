/*
 * Sends the requests of the fishing event and brings replies into the shared records before the
 * caller goes on. It also adds server and map to requests, and stores awards and coins under the
 * event's item id. Both records belong to fishGamesMod, so what one subject applies the others see
 * at once.
 */
#include "modules/games/fishGames/Subject.h"

#include "modules/player/item/ItemMod.h"
#include "modules/session/login/LoginMod.h"
#include "tools/firstOf.h"
#include "value/lists.h"

namespace fishGames {
void Subject::sendAndApply(int action, Value fields, Reply then) {
    send(action, std::move(fields), [then](const Value& reply) {
        apply(reply);
        then(reply);
    });
}

// A finished game drops the request silently, so a caller must not wait for either function to
// run.
void Subject::play(int action, Value fields, Reply agreed, Callback<> failed) {
    if (fishGamesMod().fishGamesGameOver()) return;
    send(action, std::move(fields), std::move(agreed), [failed](const Value&) { failed(); });
}

Value Subject::withServer(Value fields) {
    mergeInto(fields, {{"ServerId", loginMod().getData("sid")}});
    return fields;
}

Value Subject::onMap(Value fields) {
    mergeInto(fields, {{"MapId", activity()["MapId"]}});
    return withServer(fields);
}

// The gains are measured, not read from the reply: power going from 10 to 7 gives -3. Both
// readings must enclose the update.
Subject::Gains Subject::apply(const Value& reply) {
    const auto standing = [] {
        return Gains{
            activity()["CurScore"].integer(), activity()["Power"].integer(), role()["VitData"]["Remaining"].integer()};
    };
    const Gains before = standing();
    fishGamesMod().applyFishGamesReply(reply);
    const Gains after = standing();
    return {after.score - before.score, after.power - before.power, after.vitality - before.vitality};
}

void Subject::save(const Value& awards) const { itemMod().saveAwardList(awards, itemsId()); }

void Subject::saveCoins(const Value& reply) const {
    for (const Value& entry : reply["CoinAwardList"].items()) {
        const Value coins = picked(ItemMod::getItemInfoDict(entry), {"ItemType", "ItemId", "Count"});
        // An entry may name its own activity; otherwise the coins count for this event. Entries
        // without an id or a count are passed over.
        coins.set("ActivityId", firstOf({entry["ActivityId"], itemsId()}));
        if (coins["ItemId"] && coins["Count"]) itemMod().addCrossItemActivity(coins);
    }
}
}

/*
 * Shows what a reply adds to a consort's attributes, then writes the new attributes and title
 * experience into her record. The gains are differences from the old record, so they must be taken
 * before the merge.
 */
#include "modules/family/harem/AttributeGains.h"
#include "ui/GameUi.h"
#include "value/lists.h"

namespace {
Value itemFor(int attributeType, std::int64_t gain) {
    constexpr int beforeFirst = 305;    // the item types that stand for the four attributes follow
    // Attribute 2, for instance, becomes item type 307.
    return {{"ItemType", beforeFirst + attributeType}, {"ItemId", 1}, {"Count", gain}};
}

void showGains(const Value& before, const Value& after, ShownGains shown) {
    const Value items = Value::table();
    for (int type = 1; type <= 4; ++type)
        if (const std::int64_t gain = after[type].integer() - before[type].integer(); gain != 0)
            items.push(itemFor(type, gain));
    if (shown == ShownGains::all && items.size() == 0) return;
    // Outside ShownGains::all one entry is shown even if nothing changed: the first attribute with
    // a gain of 0.
    const Value first = items.size() ? items[1] : itemFor(1, 0);
    gameUi().showNewGettAwardEffect({.itemList = shown == ShownGains::all ? items : Value::list({first})});
}
}

void takeAttributeGains(const Value& concubine, const Value& reply, ShownGains shown) {
    if (const Value after = reply["Attribute"]) showGains(concubine["Attribute"], after, shown);
    const std::int64_t before = concubine["TitleExp"].integer();
    // Going from 120 to 150 gives an AddExp of 30, and a reply without TitleExp gives 0.
    reply.set("AddExp", reply["TitleExp"].integer(before) - before);
    concubine.merge(picked(reply, {"Attribute", "TitleExp"}));
}

/*
 * Finds out whom an item can serve and makes the button that lets the player pick one of them and
 * opens that one's page. usedOnSomebody() goes by the item's type first and searches the upgrade
 * tables last. Every match hands a list of ids to forMinister() or forConsort(), which wrap a
 * picker in an action. An item that matches nothing gets an empty action.
 */
#include "scene/bag/usedOnSomebody.h"

#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/harem/haremPages.h"
#include "scene/imperialAcademy/academy.h"
#include "scene/page/pickers.h"
#include "tools/column.h"
#include "tools/lists.h"

using namespace page;

namespace {
// With an empty list the button is still there, but refuses.
Action serving(const Value& ids, const Deed& choose) {
    return {
        .label = words("BAG", "USE"), .run = choose, .refusal = ids.size() > 0 ? "" : words("BAG", "SERVES_NOBODY")};
}

Action forMinister(const Value& ids, academy::MinisterTab tab) {
    return serving(ids, [=] { pickMinister({.among = ids}, [tab](const Value& id) { academy::open(id, tab); }); });
}

Action forConsort(const Value& ids) {
    return serving(
        ids, [=] { pickConsort({.among = ids}, [](const Value& id) { page::open(haremPages::consort(id)); }); });
}

Value ministers() { return column(ministerMod().getRoster(), "Id"); }
Value consorts() { return column(haremMod().getConcubineList(), "CfgId"); }

Value guardedBy(const Value& guard) {
    return filter(ministers(),
        [&](const Value& id) { return containsId(ministerCfgMod().getTcMinister(id)["GuardIdList"], guard); });
}

bool isFruit(const Value& type, const Value& id) {
    return type == ITEMTYPE::SPECIAL_ITEM && findById(dataMod().getTcData("TcQualityFruit"), "Id", id);
}

// Those of the player's whom the table strengthens with this item. Most items strengthen nobody.
Value strengthened(Value (*own)(), const char* table, Key whose, Key cost, const Value& type, const Value& id) {
    const Value found = Value::table();
    for (const Value& row : dataMod().getTcData(table).items())
        if (row[cost][1] == type && isSameId(row[cost][2], id)) found.push(row[whose]);
    // Most items end here, before the player's own list is fetched.
    if (found.size() == 0) return found;
    // The capture calls own() once, when the lambda is made, and not again for each id.
    return filter(found, [ids = own()](const Value& one) { return containsId(ids, one); });
}
}

Action usedOnSomebody(const Value& type, const Value& id) {
    if (type == ITEMTYPE::TREASURE_ITEM) return forMinister(ministerCfgMod().readersOf(id), academy::training);
    if (type == ITEMTYPE::GUARD_ITEM) return forMinister(guardedBy(id), academy::talents);
    if (type == ITEMTYPE::PRINCESS_ITEM) return forConsort(consorts());
    if (isFruit(type, id)) return forMinister(ministers(), academy::training);
    // An empty result falls through here. An upgrade item for somebody the player doesn't have
    // thus ends without a button, while the types above keep one that refuses.
    if (const Value who = strengthened(ministers, "TcMinisterGroup", "MinisterId", "NeedItem", type, id);
        who.size() > 0)
        return forMinister(who, academy::career);
    if (const Value who = strengthened(consorts, "TcConcubineActivity", "ConcubineId", "UpgradeItem", type, id);
        who.size() > 0)
        return forConsort(who);
    return {};
}

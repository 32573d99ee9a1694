/*
 * Decides whether a minister can take his next break-through, and what may be paid in place of a
 * strengthening item. For the first, the config row of a level is compared with his strengthening
 * and the items in stock. For the second, the way leads from the minister or consort to the item
 * needed, then to the replacements of a conversion rule or to the item's general conversion.
 * Nothing is stored or spent here.
 */
#include "modules/ministers/minister/BreakThroughRules.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/owl/OwlMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/lists.h"
#include "tools/text.h"
#include "value/lists.h"

namespace {
std::int64_t strengthenLvOf(const Value& ministerId) {
    return ministerMod().getStrengthenWithMinisterId(ministerId).integer();
}

// {type, id, count}
Value strengtheningItem(const Value& id, BreakThroughRules::Bound kind) {
    return kind == BreakThroughRules::Bound::minister ? ministerCfgMod().getTcMinisterGroup(id)["NeedItem"]
                                                      : haremMod().getTcConcubineActivity(id)["UpgradeItem"];
}
}

Value BreakThroughRules::getTcMinisterBreakThrough(const Value& ministerId, std::int64_t level) const {
    return findRecord(dataMod().getTcData("TcMinisterBreakThrough"),
        {{"MinisterId", ministerId.integer()}, {"BreakThroughLv", level}});
}

// The level lies in the record of his group, under his id as text.
std::int64_t BreakThroughRules::getMinisterBreakThrough(const Value& ministerId) const {
    return ministerMod().getGroupOf(ministerId)["BreakThroughLv"][ministerId.text()].integer();
}

std::int64_t BreakThroughRules::getMinisterBreakThroughLimit(const Value& ministerId) const {
    return getTcMinisterBreakThrough(ministerId, 1)["BreakThroughLvLimit"].integer();
}

// Looks at the first step only, whatever level he has reached. If 100 is needed, 99 gives {false,
// 100}, while 100 opens it and leaves the number at 0.
BreakThroughRules::Unlock BreakThroughRules::getUnlockBreakThroughBtn(const Value& ministerId) const {
    const std::int64_t needed = getTcMinisterBreakThrough(ministerId, 1)["NeedStrengthenLv"].integer();
    if (strengthenLvOf(ministerId) < needed) return {false, needed};
    return {};
}

BreakThroughRules::Answer BreakThroughRules::checkBreakThroughStatus(const Value& ministerId) const {
    const Value next = getTcMinisterBreakThrough(ministerId, getMinisterBreakThrough(ministerId) + 1);
    // Without a row for the next level there is nothing left to reach: not ready, and no reason
    // given.
    if (!next) return {};
    const Value texts = cfgManager().contents("MINISTER_TALENT"), needed = next["NeedStrengthenLv"];
    // Checked before the items, so a minister who lacks both is told about the level.
    if (strengthenLvOf(ministerId) < needed.integer())
        return {false, extraStringGsub(texts["NOT_GET_STRENGTHEN_LV"], {{"{level}", needed}})};
    for (Value item : next["NeedItem"].items())
        if (itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, item[2]) < item[3].integer())
            return {false, texts["CAN_NOT_BREAK_THROUGH"].text()};
    return {true};
}

// Only ids on the owl's list get an answer. The first rule for the item that has replacements
// wins; rules with an empty list are passed over.
Value BreakThroughRules::checkOwlHasControlHalo(const Value& id, Bound kind) const {
    if (!containsId(owlMod().getOwlList(kind == Bound::minister ? "minister" : "concubine"), id)) return {};
    const Value item = strengtheningItem(id, kind);
    for (Value rule : dataMod().getTcData("TcItemConvertRule").items()) {
        const bool isForItem = isSameId(rule["ItemType"], item[1]) && isSameId(rule["ItemId"], item[2]);
        if (isForItem && rule["ReplaceItemList"].size() > 0) return rule["ReplaceItemList"];
    }
    return {};
}

Value BreakThroughRules::replacementsAtHand(const Value& id, Bound kind) const {
    // Consorts always qualify, ministers only if they belong to the superheroines group.
    const bool isAllowed =
        kind == Bound::consort || ministerCfgMod().getTcMinisterGroup(id)["GroupId"] == superheroines;
    if (!isAllowed) return Value::table();
    const Value needed = strengtheningItem(id, kind), type = needed[1];
    // The id stays empty if the item has no conversion, and then nothing counts as convertible.
    const Value converted = Value::list({type, itemMod().owlItemConvert(type, needed[2])["NeedList"][1][2]});
    const std::int64_t convertible = converted[2] ? itemMod().getItemNum(type, converted[2]) : 0;
    const auto isEnough = [&](const Value& item) {
        // With 10 needed, 4 in stock and 6 convertible are enough. The convertible stock is
        // counted in full for each candidate, not shared out among them.
        return needed[3].integer() <= itemMod().getItemNum(item[1], item[2]) + convertible;
    };
    // Whoever is bound gets this list even if nothing in it suffices; the general conversion below
    // is for the others.
    if (const Value bound = checkOwlHasControlHalo(id, kind)) return filter(bound, isEnough);
    // Here the stock of the needed item itself counts: with 10 needed, 7 of it and 3 convertible,
    // the converted item is offered.
    return converted[2] && isEnough(needed) ? Value::list({converted}) : Value::table();
}

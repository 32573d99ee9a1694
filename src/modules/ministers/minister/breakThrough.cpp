/*
 * Decides whether a minister can break through to his next level, and finds replacements for the
 * items that owls cover. The rules come from one config row per minister and level, while the
 * level he has reached is kept in the record of his group. The row of level 1 also holds what
 * applies to him as a whole, the limit and the strengthening level that unlocks the button.
 */
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/BreakThroughRules.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/owl/OwlMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/text.h"
#include "value/lists.h"

namespace {
std::int64_t strengthenLvOf(const Value& ministerId) {
    return ministerMod().getStrengthenWithMinisterId(ministerId).integer();
}
}

Value BreakThroughRules::getTcMinisterBreakThrough(const Value& ministerId, std::int64_t level) const {
    return findRecord(dataMod().getTcData("TcMinisterBreakThrough"),
        {{"MinisterId", ministerId.integer()}, {"BreakThroughLv", level}});
}

std::int64_t BreakThroughRules::getMinisterBreakThrough(const Value& ministerId) const {
    // The group's record holds the levels of its ministers by id as text, the same key under which
    // ministerBreakThrough stores a new one.
    return ministerMod().getGroupOf(ministerId)["BreakThroughLv"][ministerId.text()].integer();
}

std::int64_t BreakThroughRules::getMinisterBreakThroughLimit(const Value& ministerId) const {
    return getTcMinisterBreakThrough(ministerId, 1)["BreakThroughLvLimit"].integer();
}

BreakThroughRules::Unlock BreakThroughRules::getUnlockBreakThroughBtn(const Value& ministerId) const {
    const std::int64_t needed = getTcMinisterBreakThrough(ministerId, 1)["NeedStrengthenLv"].integer();
    if (strengthenLvOf(ministerId) < needed) return {false, needed};
    return {};
}

BreakThroughRules::Answer BreakThroughRules::checkBreakThroughStatus(const Value& ministerId) const {
    const Value next = getTcMinisterBreakThrough(ministerId, getMinisterBreakThrough(ministerId) + 1);
    // No row for the next level means that there is nothing left to reach, and the answer stays
    // without a text.
    if (!next) return {};
    const Value texts = cfgManager().contents("MINISTER_TALENT"), needed = next["NeedStrengthenLv"];
    // The level is tested before the items, so a player who lacks both is told about the level.
    if (strengthenLvOf(ministerId) < needed.integer())
        return {false, extraStringGsub(texts["NOT_GET_STRENGTHEN_LV"], {{"{level}", needed}})};
    // In an entry, 2 is the item's id and 3 the number needed. The first item that falls short
    // ends the search.
    for (Value item : next["NeedItem"].items())
        if (itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, item[2]) < item[3].integer())
            return {false, texts["CAN_NOT_BREAK_THROUGH"].text()};
    return {true};
}

Value BreakThroughRules::checkOwlHasControlHalo(const Value& id, Bound kind) const {
    const bool isMinister = kind == Bound::minister;
    if (!containsId(owlMod().getOwlList(isMinister ? "minister" : "concubine"), id)) return {};
    const Value item = isMinister ? ministerCfgMod().getTcMinisterGroup(id)["NeedItem"]
                                  : haremMod().getTcConcubineActivity(id)["UpgradeItem"];
    for (Value rule : dataMod().getTcData("TcItemConvertRule").items()) {
        const bool isForItem = isSameId(rule["ItemType"], item[1]) && isSameId(rule["ItemId"], item[2]);
        // A rule with an empty list is passed over, so a later rule for the same item can still
        // answer.
        if (isForItem && rule["ReplaceItemList"].size() > 0) return rule["ReplaceItemList"];
    }
    return {};
}

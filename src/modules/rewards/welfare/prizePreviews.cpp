/*
 * Picks out of a list of awards the guards, equipment and dragon emperors worth a preview. Each
 * function unfolds or scans the awards, looks the ids up in the configuration of the module
 * concerned and returns them as prizes in display order. Nothing is stored, and a list without
 * such awards gives an empty vector.
 */
#include "modules/rewards/welfare/prizePreviews.h"

#include "enum/ITEMTYPE.h"
#include "enum/SEASON_RANK_SHOW.h"
#include "modules/activities/activity/awardHeads.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/player/item/unpacked.h"
#include "value/lists.h"

#include <algorithm>
#include <set>

namespace welfare {
namespace {
// Each once, the highest first.
std::set<std::int64_t, std::greater<>> idsOf(const Value& awards, std::initializer_list<int> itemTypes) {
    std::set<std::int64_t, std::greater<>> ids;
    for (const int itemType : itemTypes)
        for (Value award : filtered(awards, {{"ItemType", itemType}}).items()) ids.insert(award["ItemId"].integer());
    return ids;
}

// Boxes of choice are unfolded before the callers unfold packages, so that packages lying in a box
// are reached too.
Value choicesIn(const Value& awards) { return unpacked(awards, {ITEMTYPE::M_CHOOSE_N_COLLECTION_BOX}); }
}

std::vector<Prize> getGuardByAwardlist(const Value& awards) {
    const Value rows = Value::table();
    const Value contents = unpacked(choicesIn(awards), {ITEMTYPE::CHOOSE_PACKAGE, ITEMTYPE::PACKAGE_ITEM});
    // An id without a guard row is dropped here, so the sort and the prizes below can rely on
    // GuardId.
    for (const std::int64_t id : idsOf(contents, {ITEMTYPE::GUARD_ITEM}))
        if (const Value row = ministerCfgMod().getGuardCfgById(id); row["GuardId"]) rows.push(row);
    // Both parts are negated to put the highest first: level 5 with id 12 comes before level 5
    // with id 11, and both before level 4 with id 30.
    sortBy(rows, [](const Value& row) { return std::pair(-row["ItemLv"].integer(), -row["GuardId"].integer()); });
    std::vector<Prize> prizes;
    for (Value row : rows.items()) prizes.push_back({SEASON_RANK_SHOW::GUARD2, row["GuardId"]});
    return prizes;
}

std::vector<Prize> getTreasureByAwardlist(const Value& awards) {
    std::vector<Prize> prizes;
    const Value contents = unpacked(choicesIn(awards), {ITEMTYPE::CHOOSE_PACKAGE});
    // No sort is needed, since the set already yields the highest item id first.
    for (const std::int64_t id : idsOf(contents, {ITEMTYPE::EQUIP_CHIP, ITEMTYPE::EQUIP}))
        if (const Value known = equipMod().getTcEquipCfg(id)["EquipmentId"])
            prizes.push_back({SEASON_RANK_SHOW::EQUIP2, known});
    return prizes;
}

std::vector<Prize> getDragonByAwardlist(const Value& awards) {
    std::vector<Prize> prizes;
    for (const AwardHead& head : dragonEmperorsIn(awards))
        prizes.push_back(
            {SEASON_RANK_SHOW::DRAGON, head.id, dragonEmperorMod().getTcDragonEmperor(head.id)["CostumeId"]});
    // Lowest id first, unlike the guards and the equipment.
    std::ranges::sort(prizes, {}, [](const Prize& prize) { return prize.id.integer(); });
    return prizes;
}
}

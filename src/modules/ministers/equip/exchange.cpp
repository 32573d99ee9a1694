/*
 * Works out what an exchange of level and stage between two pieces of equipment would bring, and
 * carries it out in the records it is given. Forecasts run on copies: the pair is put in order
 * with a worn piece first, the copies are exchanged, and the one with the better artifact score
 * takes the slot. The wearer's power with that set, less his power with the present one, is the
 * gain. Only exchangeTwoEquipInfo writes into the pieces handed to it.
 */
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/equip/EquipRoomMod.h"
#include "modules/ministers/equip/EquipWearMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "value/lists.h"

#include <map>
#include <set>

namespace {
// Copies of both after the exchange
EquipWearMod::Pair exchanged(const EquipWearMod::Pair& pieces) {
    // exchangeTwoEquipInfo writes into its arguments, so without these copies a mere forecast
    // would change the pieces.
    const EquipWearMod::Pair copies{pieces.first.copy(), pieces.second.copy()};
    equipWearMod().exchangeTwoEquipInfo(copies.first, copies.second);
    return copies;
}

// Gives the key under which the piece is worn, or an empty value if the map does not hold it.
// Callers test for that before they set anything.
Value slotOf(const Value& equipmentMap, const Value& uid) {
    for (auto [slot, worn] : equipmentMap.fields())
        if (isSameId(worn, uid)) return slot;
    return {};
}

// A type that the set refuses has been there before. Pieces without a configured type are passed
// over and never count as a double.
bool hasTypeTwice(const Value& equipmentMap) {
    std::set<std::int64_t> types;
    for (Value uid : equipmentMap.items()) {
        const Value piece = equipMod().getRoleEquipInfoWithUid(uid);
        const Value type = equipMod().getTcEquipCfg(piece["EquipmentId"])["EquipmentType"];
        if (type && !types.insert(type.integer()).second) return true;
    }
    return false;
}
}

void EquipWearMod::exchangeTwoEquipInfo(const Value& first, const Value& second) const {
    // Has to be taken before first is overwritten. With levels 30 and 50, second would otherwise
    // get its own 50 back instead of 30.
    const Value ofFirst = picked(first, {"EquipmentLv", "StageId"});
    first.merge(picked(second, {"EquipmentLv", "StageId"}));
    second.merge(ofFirst);
}

std::optional<EquipWearMod::Bar> EquipWearMod::checkExchangeEquipInfo(const Value& first, const Value& second) const {
    // No bar is reported for a missing piece, so an empty answer alone does not prove that there
    // are two pieces.
    if (!first || !second) return {};
    if (first["EquipmentLv"] == second["EquipmentLv"] && first["StageId"] == second["StageId"]) return Bar::alike;
    // The cap comes from the quality of the piece that would receive the level. With a cap of 40,
    // level 40 may pass and 41 may not; without a MaxLv there is no limit. Both directions are
    // checked, as each piece receives the other's level.
    const auto isAbove = [](const Value& piece, const Value& other) {
        const Value cap = equipMod().getTcEquipQualityCfg(other["QualityId"])["MaxLv"];
        return cap && piece["EquipmentLv"].integer() > cap.integer();
    };
    if (isAbove(first, second) || isAbove(second, first)) return Bar::levelTooHigh;
    return {};
}

// A MinisterId of 0 means that nobody wears the piece. If both are worn, the order stays as it
// came.
EquipWearMod::Pair EquipWearMod::getHaveMinisterEquip(const Pair& pieces) const {
    if (pieces.first["MinisterId"].integer() != 0) return pieces;
    if (pieces.second["MinisterId"].integer() != 0) return {pieces.second, pieces.first};
    return {};
}

// Replays the changes of pieces on copies of the ministers' equipment maps, then looks for doubled
// types. An empty value means that nobody would change pieces; an empty table means that someone
// would, but without a double.
Value EquipWearMod::checkExchangeHaveSameEquipmenentType(const std::array<Pair, 3>& pairs) const {
    std::map<std::int64_t, Value> changed;    // equipment maps by minister
    for (const Pair& pair : pairs) {
        if (!pair.first || !pair.second) continue;
        const auto [worn, other] = getHaveMinisterEquip(pair);
        if (!worn) continue;
        const auto [newWorn, newOther] = exchanged({worn, other});
        // On a tie the wearer keeps his piece, as in bestFirst, and nothing changes for him.
        if (equipMod().getEquipArtifactScore(newWorn) >= equipMod().getEquipArtifactScore(newOther)) continue;
        const Value ministerId = worn["MinisterId"];
        const auto [found, isNew] = changed.try_emplace(ministerId.integer());
        Value& map = found->second;
        // Copied once for each minister. Later pairs go on in the same copy, so that several
        // changes to one minister are judged together and his own record stays as it is.
        if (isNew) map = tableOr(ministerMod().getMinisterInfo(ministerId)["EquipmentDict"]).copy();
        if (const Value slot = slotOf(map, worn["EquipmentUid"])) map.set(slot, other["EquipmentUid"]);
    }
    if (changed.empty()) return {};
    const Value ministers = Value::table();
    for (const auto& [ministerId, map] : changed)
        if (hasTypeTwice(map)) ministers.push(ministerId);
    return ministers;
}

// Both copies after the exchange, the better one first. Of equals the first stays so.
EquipWearMod::Pair EquipWearMod::bestFirst(const Pair& pieces) const {
    const auto [first, second] = exchanged(pieces);
    return equipMod().getEquipArtifactScore(second) > equipMod().getEquipArtifactScore(first) ? Pair{second, first}
                                                                                              : Pair{first, second};
}

// The old pieces tell who wears what and where, the new ones what goes there. If B scores more
// than the worn A after the exchange, B goes into A's slot, and whoever wore B gets A.
std::vector<EquipWearMod::Gain> EquipWearMod::gainsOfExchange(const Pair& pieces) const {
    const Pair before = getHaveMinisterEquip(pieces);
    if (!before.first) return {};
    const Pair after = bestFirst(before);
    std::map<std::int64_t, Value> newSets;    // by minister, who may wear both
    for (const auto& [old, now] : {std::pair{before.first, after.first}, {before.second, after.second}}) {
        const Value ministerId = old["MinisterId"];
        if (ministerId.integer() == 0) continue;
        // One set for each minister: if he wears both pieces, both changes land in it and he
        // appears with a single gain.
        const auto [found, isNew] = newSets.try_emplace(ministerId.integer());
        if (isNew) found->second = equipRoomMod().getMiniterEquipDetailInfoCopy(ministerId);
        if (const Value slot = slotOf(ministerMod().getMinisterInfo(ministerId)["EquipmentDict"], old["EquipmentUid"]))
            found->second.set(slot.integer(), now);
    }
    std::vector<Gain> gains;
    for (const auto& [ministerId, newSet] : newSets) gains.push_back({ministerId, powerGain(ministerId, newSet)});
    return gains;
}

// The present set is fetched here for comparison, so callers hand over only the altered one.
std::int64_t EquipWearMod::powerGain(const Value& ministerId, const Value& newSet) const {
    const Preview preview = getMinisterWearEquipPower({ministerId, ministerMod().getMinisterInfo(ministerId),
        equipRoomMod().getMiniterEquipDetailInfoCopy(ministerId), newSet});
    return preview.After.Power - preview.Before.Power;
}

std::pair<std::int64_t, std::int64_t> EquipWearMod::checkMinisterInfoAfterExchange(
    const Value& piece, const Value& worn) const {
    const Value ministerId = worn["MinisterId"];
    if (ministerId.integer() == 0) return {0, 0};
    const Value newSet = equipRoomMod().getMiniterEquipDetailInfoCopy(ministerId);
    // Slots 1 to 3 are searched. Reaching 4 means that the set does not hold the piece, and both
    // gains are 0.
    int slot = 1;
    while (slot <= 3 && !isSameId(newSet[slot]["EquipmentUid"], worn["EquipmentUid"])) ++slot;
    if (slot > 3) return {0, 0};

    // The worn piece goes in first and so wins a tie. The score gain is measured against it before
    // the exchange: from 100, with copies that score 80 and 130, the second is chosen and the gain
    // is 30.
    const Value chosen = bestFirst({worn, piece}).first;
    newSet.set(slot, chosen);
    return {powerGain(ministerId, newSet),
        equipMod().getEquipArtifactScore(chosen) - equipMod().getEquipArtifactScore(worn)};
}

/*
 * Builds the lists that the equipment room shows, as copies of the store's pieces and of the
 * ministers, each with what it takes to sort them. Only the list of unworn pieces is kept between
 * calls, in the local data of `equipMod`; the others are made afresh each time. That kept list is
 * corrected piece by piece when a worn set changes, while `updateRoleEquipmentList` writes to the
 * store's own records and leaves the list alone.
 */
#include "modules/ministers/equip/EquipRoomMod.h"

#include "enum/ITEMTYPE.h"
#include "enum/SPEC_MINISTER_ID.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/equip/EquipStrengthenMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "value/lists.h"

#include <tuple>

namespace {
constexpr const char* roomCopy = "_RoleEquipList";

// The score goes on a copy, so that the store's record does not gain a field of the room's.
Value scored(const Value& piece) {
    const Value copy = piece.copy();
    copy.set("ArtifactScore", equipMod().getEquipArtifactScore(piece));
    return copy;
}

// Sorts the table it is given and hands back the same one, so callers may ignore the result. The
// negated keys put high values first: of two pieces with score 50, quality 4 comes before quality
// 3, and with equal quality the lower `EquipmentId` leads.
Value sortedForRoom(const Value& pieces) {
    sortBy(pieces, [](const Value& piece) {
        return std::tuple(
            -piece["ArtifactScore"].integer(), -piece["QualityId"].integer(), piece["EquipmentId"].integer());
    });
    return pieces;
}

// Only the first entry of a row's `NeedList` is looked at, with the item type at 1 and the id at
// 2. The first row that fits wins, and a chip that no row begins with gives none.
Value makingOf(const Value& chipId) {
    for (Value row : dataMod().getTcData("TcItemComposeCfg").items())
        if (const Value first = row["NeedList"][1]; first[1] == ITEMTYPE::EQUIP_CHIP && first[2] == chipId) return row;
    return {};
}

// The pieces passed in serve only for their uids. The wearer is written to the store's own record,
// and a uid that the store does not have is passed over.
void setWearer(const Value& pieces, const Value& ministerId) {
    for (Value piece : pieces.items())
        if (const Value own = equipMod().getRoleEquipInfoWithUid(piece["EquipmentUid"]))
            own.set("MinisterId", ministerId);
}
}

// What comes back is the kept table itself, not a copy of it: `updateRoleEquipListCopyCanUse`
// relies on this when it removes and pushes. It is sorted again at each call.
Value EquipRoomMod::getRoleEquipListLocalCopy(bool rebuild) {
    Value pieces = equipMod().getLocalData()[roomCopy];
    if (!pieces || rebuild) {
        pieces = Value::table();
        for (Value piece : equipMod().getUnwornPieces().items()) pieces.push(scored(piece));
        equipMod().setLocalData(roomCopy, pieces);
    }
    return sortedForRoom(pieces);
}

// The old copy goes out first and a fresh one comes in only if nobody wears the piece. So a piece
// is never listed twice, even when this very call has just built the list from the store, and a
// changed level or quality gets a new score.
void EquipRoomMod::updateRoleEquipListCopyCanUse(const Value& piece) {
    const Value pieces = getRoleEquipListLocalCopy();
    const int at = positionOf(pieces, {{"EquipmentUid", piece["EquipmentUid"]}});
    if (at) pieces.remove(at);
    if (piece["MinisterId"].integer() == 0) pieces.push(scored(piece));
    sortedForRoom(pieces);
}

void EquipRoomMod::updateRoleEquipListCanUseByList(const Value& ministerId, const Value& oldSet, const Value& newSet) {
    // Without a kept list there is nothing to correct, since the first request builds it from the
    // store. The pieces in both sets then keep the `MinisterId` they came with.
    if (!equipMod().getLocalData()[roomCopy]) return;
    const auto give = [this](const Value& wornSet, const Value& wearer) {
        for (int slot = 1; slot <= 3; ++slot)
            if (const Value piece = wornSet[slot]) {
                // The wearer must be set before the call below, which reads it to decide whether
                // the piece belongs in the list.
                piece.set("MinisterId", wearer);
                updateRoleEquipListCopyCanUse(piece);
            }
    };
    give(oldSet, 0);    // first, as a piece may have changed its slot
    give(newSet, ministerId);
}

// An empty slot has no row and so adds no type. With types 1, 2 and 3 worn in that order, slot 2
// gives {1, 3}.
Value EquipRoomMod::getNeedFilterEquiptype(const Value& wornSet, int slot) const {
    const Value types = Value::table();
    for (int other = 1; other <= 3; ++other)
        if (const Value type = equipMod().getTcEquipCfg(wornSet[other]["EquipmentId"])["EquipmentType"];
            other != slot && type)
            types.push(type);
    return types;
}

Value EquipRoomMod::getRoleExchangeEquipListCopy(int kind, const Value& excludedUids) const {
    const Value pieces = Value::table();
    for (Value piece : equipMod().getPieces().items()) {
        const Value wearer = piece["MinisterId"];
        const bool isWorn = wearer.integer() != 0;
        // A piece must be worn or unworn as `kind` asks, and any `kind` other than `worn` counts
        // as unworn. Pieces on a minister who is in a fight are held back.
        if (isWorn != (kind == worn) || (isWorn && ministerMod().checkMinisterInFight(wearer))) continue;
        if (!containsId(excludedUids, piece["EquipmentUid"])) pieces.push(scored(piece));
    }
    return sortedForRoom(pieces);
}

// Unworn pieces alike in kind, quality, stage and level share one package, with their number and
// uids. Two pieces at level 5 and one at level 6, otherwise alike, make packages with `Num` 2 and
// 1.
Value EquipRoomMod::getEquipItemPackageList() const {
    const Value packages = Value::table();
    for (Value piece : equipMod().getUnwornPieces().items()) {
        Value package = findRecord(packages, {{"EquipmentId", piece["EquipmentId"]}, {"QualityId", piece["QualityId"]},
                                                 {"StageId", piece["StageId"]}, {"EquipmentLv", piece["EquipmentLv"]}});
        // The score is that of the first piece of the package. `Num` starts at 0 because the first
        // piece is counted below like the others.
        if (!package) {
            package = picked(piece, {"EquipmentId", "QualityId", "StageId", "EquipmentLv"});
            package.merge(
                {{"ArtifactScore", equipMod().getEquipArtifactScore(piece)}, {"Num", 0}, {"UidList", Value::table()}});
            packages.push(package);
        }
        package.add("Num", 1);
        package["UidList"].push(piece["EquipmentUid"]);
    }
    // Quality leads here and the score comes second, the other way round than in `sortedForRoom`.
    sortBy(packages, [](const Value& package) {
        return std::tuple(
            -package["QualityId"].integer(), -package["ArtifactScore"].integer(), package["EquipmentId"].integer());
    });
    return packages;
}

std::pair<Value, Value> EquipRoomMod::getEquipCfgByEquipChip(const Value& chipId) const {
    const Value making = makingOf(chipId);
    return {equipMod().getTcEquipCfg(making["ItemId"]), making};
}

Value EquipRoomMod::getEquipChipItemPackageList() const {
    const Value packages = Value::table();
    for (Value chip : itemMod().getItemListWithItemType(ITEMTYPE::EQUIP_CHIP).items()) {
        if (chip["Count"].integer() <= 0) continue;
        const auto [kind, making] = getEquipCfgByEquipChip(chip["ItemId"]);
        // `EquipmentId` holds the chip's own item id here, not that of the equipment it makes,
        // which is in `EquipCfg`. A chip without a making counts as quality 1.
        packages.push({{"EquipmentId", chip["ItemId"]}, {"QualityId", kind["StartQuality"].integer(1)},
            {"Num", chip["Count"]}, {"ComposeCfg", making}, {"EquipCfg", kind}});
    }
    sortBy(packages, [](const Value& package) {
        return std::pair(-package["QualityId"].integer(), package["EquipmentId"].integer());
    });
    return packages;
}

Value EquipRoomMod::getMiniterEquipDetailInfoCopy(const Value& ministerId, const Value& equipmentMap) const {
    const Value wornSet = Value::table();
    const Value map = equipmentMap ? equipmentMap : ministerMod().getMinisterInfo(ministerId)["EquipmentDict"];
    // The slot is stored as a number, as the loops over 1 to 3 read it. A uid that the store does
    // not know leaves its slot empty.
    for (auto [slot, uid] : map.fields())
        if (const Value piece = equipMod().getRoleEquipInfoWithUid(uid)) wornSet.set(slot.integer(), piece.copy());
    return wornSet;
}

Value EquipRoomMod::getMinisterCostumeData(const Value& ministerId, const Value& minister) const {
    // The worn set is found by the id through `ministerMod`, whereas the power, level and
    // `EquipmentDict` on the card come from the `minister` passed in.
    const Value row = ministerCfgMod().getMinisterCfg(ministerId), wornSet = getMiniterEquipDetailInfoCopy(ministerId);
    const auto [marks, any] = equipStrengthenMod().checkEquipListUpStatus(wornSet);
    const Value card = picked(minister, {"Id", "Lv", "FightPower", "Rank", "SuitId", "SuitLv", "CurrentCostume"});
    card.merge(picked(row, {"Rarity", "OrderId"}));
    card.merge({{"EquipmentDict", tableOr(minister["EquipmentDict"]).copy()}, {"MinisterCfg", row},
        {"IsSend", ministerMod().checkMinisterInFight(ministerId)}, {"EquipmentInfoList", wornSet},
        {"EquipmentUpStatus", Value::list({marks[0], marks[1], marks[2]})}, {"HaveEquipUp", any}});
    return card;
}

Value EquipRoomMod::getMinsterListCopy() const {
    const Value cards = Value::table();
    for (Value minister : ministerMod().getMinisterList().items())
        if (!isSameId(minister["Id"], SPEC_MINISTER_ID::PRINCE))
            cards.push(getMinisterCostumeData(minister["Id"], minister));
    // False sorts before true, so ministers who are free come ahead of those in a fight; then the
    // stronger, the rarer and the lower id.
    sortBy(cards, [](const Value& card) {
        return std::tuple(
            bool(card["IsSend"]), -card["FightPower"].number(), -card["Rarity"].integer(), card["Id"].integer());
    });
    return cards;
}

// Slots are compared by uid, so two pieces that trade places count as a change, while a piece that
// only gained levels does not. If either set is missing, nothing is reported.
bool EquipRoomMod::checkMinisterEquipChange(const Value& oldSet, const Value& newSet) const {
    if (!oldSet || !newSet) return false;
    for (int slot = 1; slot <= 3; ++slot)
        if (oldSet[slot]["EquipmentUid"] != newSet[slot]["EquipmentUid"]) return true;
    return false;
}

void EquipRoomMod::updateRoleEquipmentList(const Value& changes) {
    // All are taken off before any is put on, as a piece may go from one minister to another.
    for (Value change : changes.items()) setWearer(change["BaseInfo"], 0);
    // Say piece P goes from minister 7 to 9, and the change of 9 stands first. In a single loop P
    // would be given to 9 and then set to 0 by the change of 7.
    for (Value change : changes.items()) setWearer(change["Info"], change["MinisterId"]);
}

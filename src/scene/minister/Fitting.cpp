/*
 * Keeps two sets of equipment for one minister, what he wears and what he tries on. Each change
 * goes through put(), which also updates the local list of spare pieces, and confirm() sends the
 * tried set and records it once the server has answered.
 */
#include "scene/minister/Fitting.h"

#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/equip/EquipRequestMod.h"
#include "modules/ministers/equip/EquipRoomMod.h"
#include "modules/ministers/minister/MinisterMod.h"

namespace {
Value typeOf(const Value& piece) { return equipMod().getTcEquipCfg(piece["EquipmentId"])["EquipmentType"]; }
}

Fitting::Fitting(const Value& ministerId)
    : id(ministerId), worn(equipRoomMod().getMiniterEquipDetailInfoCopy(id)), tried(worn.copy()) {
    equipRoomMod().getRoleEquipListLocalCopy(true);    // forgets what an earlier fitting left undecided
}

bool Fitting::isChanged() const { return equipRoomMod().checkMinisterEquipChange(worn, tried); }

EquipWearMod::Preview Fitting::preview() const {
    return equipWearMod().getMinisterWearEquipPower({id, ministerMod().getMinisterInfo(id), worn, tried});
}

bool Fitting::tryOn(const Value& piece) {
    int chosen = 0;
    // A piece of the same type wins over a free slot, even a later one, so no type is worn twice.
    // With type 1 in slot 1 and the others free, a piece of type 2 goes into slot 2.
    for (int slot = 1; slot <= slots; ++slot)
        if (tried[slot] ? typeOf(tried[slot]) == typeOf(piece) : !chosen) chosen = slot;
    if (chosen) put(chosen, piece.copy());
    return chosen != 0;
}

void Fitting::put(int slot, const Value& piece) {
    // Changes a fresh copy and keeps the earlier table, so the spare list can be updated from the
    // difference.
    const Value before = std::exchange(tried, tried.copy());
    tried.set(slot, piece);
    equipRoomMod().updateRoleEquipListCanUseByList(id, before, tried);
}

void Fitting::confirm(Callback<> done) const {
    const Value uids = Value::table();
    for (auto [slot, piece] : tried.fields()) uids.set(slot.text(), piece["EquipmentUid"]);
    // The listener holds this record and not the fitting, which may be gone or replaced when the
    // reply comes.
    const Value change = {{"MinisterId", id}, {"BaseInfo", worn}, {"Info", tried.copy()}};
    equipRequestMod().requestReplaceEquip({.askParams = Value::list({{{"MinisterId", id}, {"EquipmentDict", uids}}}),
        .listener = [change, done = std::move(done)](const Value&) {
            equipRoomMod().updateRoleEquipmentList(Value::list({change}));    // also if the screen has gone
            done();
        }});
}

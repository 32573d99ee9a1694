// The copies with which the equipment room works: pieces that wait to be worn, packages of like ones, and a card for
// each minister. Copied pieces carry their `ArtifactScore`, and the best come first.
// A worn set has the minister's pieces by their slots, 1 to 3.
#pragma once
#include "modules/Module.h"

#include <utility>

class EquipRoomMod : public Module {
public:
    // Pieces nobody wears. The list lasts until the next login.
    Value getRoleEquipListLocalCopy(bool rebuild = false);
    void updateRoleEquipListCopyCanUse(const Value& piece);    // the piece was changed, put on or taken off
    void updateRoleEquipListCanUseByList(const Value& ministerId, const Value& oldSet, const Value& newSet);

    Value getNeedFilterEquiptype(const Value& wornSet, int slot) const;    // the types that the other slots hold
    enum ExchangeList { unworn = 1, worn };                                // by a minister who is not in a fight
    Value getRoleExchangeEquipListCopy(int kind, const Value& excludedUids = {}) const;
    Value getEquipItemPackageList() const;

    // Chips make equipment: its row, and that of the making.
    std::pair<Value, Value> getEquipCfgByEquipChip(const Value& chipId) const;
    Value getEquipChipItemPackageList() const;

    // Ministers. Without a map {slot: uid} it is what the minister wears.
    Value getMiniterEquipDetailInfoCopy(const Value& ministerId, const Value& equipmentMap = {}) const;
    Value getMinisterCostumeData(const Value& ministerId, const Value& minister) const;
    Value getMinsterListCopy() const;
    bool checkMinisterEquipChange(const Value& oldSet, const Value& newSet) const;
    // Moves pieces of the store between ministers, as the server has agreed: {MinisterId, BaseInfo, Info} each, with
    // the pieces taken off and those put on.
    void updateRoleEquipmentList(const Value& changes);
};

inline EquipRoomMod& equipRoomMod() { return module<EquipRoomMod>(); }

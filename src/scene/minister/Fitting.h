// A minister tries equipment on. Only copies change until the server has agreed.
#pragma once
#include "engine/Callback.h"
#include "modules/ministers/equip/EquipWearMod.h"

class Fitting {
public:
    static constexpr int slots = 3;

    explicit Fitting(const Value& ministerId);    // begins with what he wears

    const Value& ministerId() const { return id; }
    Value pieceIn(int slot) const { return tried[slot]; }
    bool isChanged() const;
    EquipWearMod::Preview preview() const;

    // In place of the piece of its type, else into a free slot. False if there is neither.
    bool tryOn(const Value& piece);
    void takeOff(int slot) { put(slot, {}); }
    void confirm(Callback<> done) const;

private:
    void put(int slot, const Value& piece);

    Value id;
    Value worn, tried;    // by slot
};

// The pass cards of timed activities.
#pragma once
#include "engine/registry.h"
#include "modules/timed/passCard.h"

class PassCardMod {
public:
    std::int64_t getActiveLevel(const Value& value, const Value& passRows) const { return passLevel(passRows, value); }

    // Whether an award waits. Passes that opened every row count the special track alone.
    bool checkPassCardRedStatus(const Value& passCard, const Value& passRows, PassUnlocks unlocks) const;

    // All awards of the special track, summed, in the order {"type_id": place}
    Value getSpecialAwardList(const Value& passRows, const Value& order) const {
        return inOrderOf(order, specialAwards(passRows));
    }
};

inline PassCardMod& passCardMod() { return module<PassCardMod>(); }

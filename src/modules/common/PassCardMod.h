// The pass cards of timed activities.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

#include <utility>

class PassCardMod : public Module {
public:
    int getActiveLevel(const Value& /*value*/, const Value& /*passRows*/) const { return unbuilt(); }
    bool checkPassCardRedStatus(
        const Value& /*passCard*/, const Value& /*passRows*/, std::pair<int, int> /*unlockTypes*/) const {
        return unbuilt();
    }
    // The premium awards summed up
    Value getSpecialAwardList(const Value& /*passRows*/, const Value& /*order*/) const { return unbuilt(); }
};

inline PassCardMod& passCardMod() { return module<PassCardMod>(); }

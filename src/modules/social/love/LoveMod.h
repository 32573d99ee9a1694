// The player's partner and secret friends.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

#include <utility>

class LoveMod : public Module {
public:
    void updateTbCrossCouple(const Value& /*block*/) { unbuilt(); }
    std::pair<bool, int> getLoveIsLock() const { return unbuilt(); }    // open, or else why not
    Value getFriendChatData() const { return unbuilt(); }
    bool judgeIsLoveFriend(const Value& /*roleId*/) const { return unbuilt(); }
    std::string getFeastChatMsg(const Value& /*extra*/) const { return unbuilt(); }
};

inline LoveMod& loveMod() { return module<LoveMod>(); }

// What the publisher is told about the player's steps.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

#include <optional>

class AdExtMod : public Module {
public:
    // `key` is one of AD_EXT_BURIED. The same key is not sent again within the given seconds.
    void sendAdExt(const Value& /*key*/, const Value& /*data*/ = {}, std::optional<int> /*onceIn*/ = {}) { unbuilt(); }
    void sendNetworkErrorLog(const Value& /*errors*/) { unbuilt(); }
};

inline AdExtMod& adExtMod() { return module<AdExtMod>(); }

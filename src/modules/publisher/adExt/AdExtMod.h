// What the publisher's statistics are told: the player's steps, and what went wrong between client and server.
#pragma once
#include "modules/Module.h"

#include <map>
#include <optional>

class AdExtMod : public Module {
public:
    // `key` is one of AD_EXT_BURIED: the ids of system, subsystem and event. With `onceIn` the same key is not sent again
    // within so many seconds.
    void sendAdExt(const Value& key, const Value& data = {}, std::optional<int> onceIn = {});
    void sendNetworkErrorLog(const Value& errors);
    void sendCostumeLog(const Value& differences);

private:
    bool isDue(const Value& key, int interval);

    std::map<std::string, std::int64_t> lastSent;    // device clock, by key
};

inline AdExtMod& adExtMod() { return module<AdExtMod>(); }

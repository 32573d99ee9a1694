// The boxes of the play-time rules.
#pragma once
#include "engine/registry.h"
#include "value/value.h"

#include <vector>

class BanAdditctUi {
public:
    void banLoginBox(int code) { codes.push_back(code); }    // why the player was logged out
    void showLimitNotifyBox(const Value& notice) { notices.push_back(notice); }
    void showReachargeLimitBox(const Value& result) { limits.push_back(result); }

    const std::vector<int>& shownBans() const { return codes; }
    const std::vector<Value>& shownNotices() const { return notices; }
    const std::vector<Value>& shownRechargeLimits() const { return limits; }

private:
    std::vector<int> codes;
    std::vector<Value> notices, limits;
};

inline BanAdditctUi& banAdditctUi() { return module<BanAdditctUi>(); }

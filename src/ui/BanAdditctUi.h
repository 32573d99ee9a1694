// The boxes of the play-time rules.
#pragma once
#include "engine/registry.h"
#include "value/value.h"

#include <vector>

// Holds what the play-time boxes were told, beside showing them: the three box methods append to
// their lists in the order of the calls, and the getters lend these lists without copying.
class BanAdditctUi {
public:
    void banLoginBox(int code);    // why the player was logged out
    void showLimitNotifyBox(const Value& notice);
    void showReachargeLimitBox(const Value& result);

    const std::vector<int>& shownBans() const { return codes; }
    const std::vector<Value>& shownNotices() const { return notices; }
    const std::vector<Value>& shownRechargeLimits() const { return limits; }

private:
    std::vector<int> codes;
    std::vector<Value> notices, limits;
};

inline BanAdditctUi& banAdditctUi() { return module<BanAdditctUi>(); }

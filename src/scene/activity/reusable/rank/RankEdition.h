// What the rank screens need of the boss activity, on one server or across servers.
#pragma once
#include "net/NetProtocol.h"

struct RankEdition {
    enum Tab { personal = 1, alliance };

    bool isCross;
    std::function<Value()> activity, role;    // the records as they are now
    std::function<Value(Tab)> claimSpan;      // {from, to}
    std::function<bool(Tab)> hasRedDot;
    // `done` runs only if the server agrees.
    std::function<void(Tab, Reply done)> askList, claim;

    std::string eventName(const std::string& name) const { return isCross ? "cross_" + name : name; }
};

RankEdition normalRankEdition();
RankEdition crossRankEdition();

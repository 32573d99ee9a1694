// The boxes of the tournament.
#pragma once
#include "engine/display/Group.h"
#include "engine/registry.h"
#include "value/unbuilt.h"
#include "value/value.h"

class CrossFightUi {
public:
    void createLeaderBoard(const Value& /*board*/) { unbuilt(); }         // {key, rankList}
    void getCrossFightBoxPopup(const Value& /*box*/) { unbuilt(); }       // {key, extra}
    GroupPtr createCoinItem(std::int64_t /*kind*/) { return nullptr; }    // unbuilt()
};

inline CrossFightUi& crossFightUi() { return module<CrossFightUi>(); }

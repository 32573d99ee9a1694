// The boxes of the tournament, and its temple.
#pragma once
#include "engine/display/Group.h"
#include "engine/registry.h"
#include "value/value.h"

class CrossFightUi {
public:
    void createCrossFightTemple();
    void createLeaderBoard(const Value& board);      // {key, rankList}
    void getCrossFightBoxPopup(const Value& box);    // {key}: whether the player has been promoted
    GroupPtr createCoinItem(std::int64_t kind);      // 1 and 2 the coins; from 3 the tickets of promotion
};

inline CrossFightUi& crossFightUi() { return module<CrossFightUi>(); }

// The boxes of the lottery.
#pragma once
#include "engine/registry.h"
#include "value/unbuilt.h"
#include "value/value.h"

class LotteryDialog {
public:
    void createCrossLotteryLeaderboard(const Value& /*reply*/) { unbuilt(); }
};

inline LotteryDialog& lotteryDialog() { return module<LotteryDialog>(); }

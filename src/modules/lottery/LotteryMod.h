// The lottery.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

// Receives changes of the lottery activity and the cross-lottery core award, through the shared
// instance lotteryMod().
class LotteryMod : public Module {
public:
    void updateActivityData(const Value& /*changes*/) { unbuilt(); }
    void setCrossLotteryCoreAward(const Value& /*award*/) { unbuilt(); }
};

inline LotteryMod& lotteryMod() { return module<LotteryMod>(); }

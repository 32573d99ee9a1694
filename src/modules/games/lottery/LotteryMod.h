// The lottery.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class LotteryMod : public Module {
public:
    void updateActivityData(const Value& /*changes*/) { unbuilt(); }
    void setCrossLotteryCoreAward(const Value& /*award*/) { unbuilt(); }

    // Rankings and their awards
    Value getScore() const { return unbuilt(); }
    void getRankInfo(Reply done) { done(unbuilt()); }
    void getLotteryRankAward(Reply done) { done(unbuilt()); }
};

inline LotteryMod& lotteryMod() { return module<LotteryMod>(); }

// The tournament.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class CrossFightMod : public Module {
public:
    Value getActivityData() const { return unbuilt(); }
    Value getRoleData() const { return unbuilt(); }
    void syncCrossFightData(const Value& /*block*/, bool /*fromSync*/ = false) { unbuilt(); }

    // Rankings and their awards
    void getCrossFightRankListData(const Value& /*request*/, Reply done) { done(unbuilt()); }
    void getCrossFightRankListAward(const Value& /*request*/, Reply done) { done(unbuilt()); }
    bool isShowPromotionBox() const { return unbuilt(); }
    // Whether a box was shown in a stage; without one, in the present stage
    bool getCrossFightPopupLocalData(Key /*box*/, bool /*ofStage*/, const Value& /*stage*/ = {}) const {
        return unbuilt();
    }
    void setCrossFightPopupLocalData(Key /*box*/, bool /*ofStage*/, const Value& /*stage*/ = {}) { unbuilt(); }
};

inline CrossFightMod& crossFightMod() { return module<CrossFightMod>(); }

// The match-three game across servers.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class CrossMatchThreeMod : public Module {
public:
    Value getActivityData() const { return unbuilt(); }
    Value getActivityData(Key key) const { return getActivityData()[key]; }
    void requestMainDialog(Callback<> /*done*/) { unbuilt(); }
    void setActivityData(const Value& /*changes*/, bool /*reset*/ = false) { unbuilt(); }

    // What the hub asks
    bool getActivityStatus(std::string_view status) const { return status == "NoIsExist"; }    // unbuilt()
    bool getRedPointStatus(Key /*key*/) const { return unbuilt(); }

    // Rankings and their awards
    Value getRoleData() const { return unbuilt(); }
    void requestRankListData(const Value& /*request*/, Reply done) { done(unbuilt()); }
    void requestRankListAward(int /*ranking*/, Reply done) { done(unbuilt()); }

    // The clothes that the champion of any event chooses
    void finalClothAward(const Value& activityId, const Value& activityType, const Value& itemId, Callback<> done);
};

inline CrossMatchThreeMod& crossMatchThreeMod() { return module<CrossMatchThreeMod>(); }

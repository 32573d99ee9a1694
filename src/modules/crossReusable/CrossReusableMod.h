// The returning boss activity across servers.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

// Gives callers the interface to the returning boss activity, its rankings and their awards. The
// class holds no state: each answer comes from `unbuilt()`.
class CrossReusableMod : public Module {
public:
    void setReusableActivity(const Value& /*changes*/) { unbuilt(); }

    // Rankings and their awards
    enum class Ranking { personal = 1, alliance };
    Value getReusableActivity() const { return unbuilt(); }
    Value getRoleReusableActivity() const { return unbuilt(); }
    std::pair<Value, Value> getReusableAwardRange() const { return unbuilt(); }    // personal, alliance
    std::pair<bool, Value> getReusableRankRedPint() const { return unbuilt(); }
    // Calls `done` before it returns, so a caller must have its own state ready beforehand.
    void getReusableRankData(Ranking /*ranking*/, Reply done) { done(unbuilt()); }
    void getReusableActivityAward(const Value& /*activityId*/, Ranking /*ranking*/, Reply done) { done(unbuilt()); }
};

inline CrossReusableMod& crossReusableMod() { return module<CrossReusableMod>(); }

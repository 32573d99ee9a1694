// How far the player is in the tutorials.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class GuideMod : public Module {
public:
    Value getSceneGuideId(Key /*scene*/) const { return 1; }    // unbuilt()
    void updateSceneGuide(const Value& /*value*/, Key /*scene*/, Callback<> done = {}) {
        done();
        unbuilt();
    }
    void updateNewbieGuide(const Value& /*normalId*/, Callback<> done = {}, const Value& /*trackingId*/ = {}) {
        done();
        unbuilt();
    }
    void updateCheatNewbieGuide() { unbuilt(); }

    bool isRunning() const { return unbuilt(); }

    // Objects that a tutorial passes touches on to
    void addGuideObj(
        const Value& /*displayObject*/, const Value& /*event*/ = {}, int /*count*/ = 1, bool /*force*/ = false) {
        unbuilt();
    }
    void cleanGuideObj() { unbuilt(); }
};

inline GuideMod& guideMod() { return module<GuideMod>(); }

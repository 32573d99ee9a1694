// The recruit hub.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class RecruitMod : public Module {
public:
    // Runs `done` before it returns, so callers must be ready for the answer.
    void enterRecruit(Reply done) { done(unbuilt()); }
};

inline RecruitMod& recruitMod() { return module<RecruitMod>(); }

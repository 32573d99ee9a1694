// The red marks of the academy.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class MinisterMarksMod : public Module {
public:
    bool getAcademyBuildRedStatus() const { return unbuilt(); }
    void updateRedStatus(const Value& /*ministerId*/) { unbuilt(); }    // a new costume waits
};

inline MinisterMarksMod& ministerMarksMod() { return module<MinisterMarksMod>(); }

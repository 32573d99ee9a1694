// The red dots of couples.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class LoveRedDotMod : public Module {
public:
    bool getLoveLoginRed(Key /*node*/) { return unbuilt(); }
    bool getCanApplyRedDot() const { return unbuilt(); }
    bool getFeastHoldRedDot() const { return unbuilt(); }
    bool getLoveApplyRedDot() const { return unbuilt(); }
    bool getLoveFeastRedDot() const { return unbuilt(); }
    bool getLoveInfoRedDot() const { return unbuilt(); }
    bool getLoveTaskRedDot() const { return unbuilt(); }
    bool getMyReleaseRedDot() const { return unbuilt(); }
};

inline LoveRedDotMod& loveRedDotMod() { return module<LoveRedDotMod>(); }

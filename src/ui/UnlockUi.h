// The screens that present who was just won.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/value.h"

struct Unlocked {
    Value id;
    Callback<> listener = {};        // when the screen closes
    Value crownPrinceSexual = {};    // of the crown prince: 0 for a princess
    Value fundType = {};             // of the fund that granted him
};

class UnlockUi {
public:
    void show(const Unlocked& minister);
    void showConcubine(const Unlocked& concubine);
};
inline UnlockUi& unlockUi() { return module<UnlockUi>(); }

// The screens that present what was just unlocked.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/value.h"

struct Unlocked {
    Value id;
    Callback<> listener = {};    // when the screen closes
    Value crownPrinceSexual = {}, fundType = {};
};

class UnlockUi {
public:
    void show(Unlocked minister);
    void showConcubine(Unlocked concubine);
};
inline UnlockUi& unlockUi() { return module<UnlockUi>(); }

// The poster of the spring festival.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class SpringFestivalActivityPosterMod : public Module {
public:
    bool ifShowEnter() const { return unbuilt(); }
};

// Callers reach the module through this function and need not hold an instance of their own.
inline SpringFestivalActivityPosterMod& springFestivalActivityPosterMod() {
    return module<SpringFestivalActivityPosterMod>();
}

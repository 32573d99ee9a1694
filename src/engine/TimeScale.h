// How much faster than asked the timers and transitions run that are started from now on. Only a developer changes it.
#pragma once
#include "engine/registry.h"

struct TimeScale {
    double factor = 1;
};

inline double& timeScale() { return process<TimeScale>().factor; }

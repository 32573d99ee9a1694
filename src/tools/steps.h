// Work in several steps, each of which may wait for a reply.
#pragma once
#include "engine/Callback.h"

#include <vector>

// Each step is given the function that starts the next one.
using ChainStep = std::function<void(Callback<> next)>;

inline void actFunList(std::vector<ChainStep> steps) {
    if (steps.empty()) return;
    const ChainStep first = steps.front();
    steps.erase(steps.begin());
    first([steps] { actFunList(steps); });
}

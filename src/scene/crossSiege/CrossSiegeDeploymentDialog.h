// The boxes of the preparation of a siege.
// Sources: rankingTab.cpp
#pragma once
#include "engine/registry.h"

class CrossSiegeDeploymentDialog {
public:
    void createCrossSiegeContent();    // the donations
};

inline CrossSiegeDeploymentDialog& crossSiegeDeploymentDialog() { return module<CrossSiegeDeploymentDialog>(); }

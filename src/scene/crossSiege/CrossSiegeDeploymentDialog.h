// The boxes of the preparation of a siege.
#pragma once
#include "engine/registry.h"
#include "value/unbuilt.h"

class CrossSiegeDeploymentDialog {
public:
    void createCrossSiegeContent() { unbuilt(); }    // the donations
};

inline CrossSiegeDeploymentDialog& crossSiegeDeploymentDialog() { return module<CrossSiegeDeploymentDialog>(); }

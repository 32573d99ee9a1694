// The boxes of the ruins across servers.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/unbuilt.h"
#include "value/value.h"

class CrossAncientSealUi {
public:
    void enterCrossRuins(Callback<> /*entered*/) { unbuilt(); }    // from the hub
    void createCrossDetailRank(int /*ranking*/, const Value& /*reply*/) { unbuilt(); }
};

inline CrossAncientSealUi& crossAncientSealUi() { return module<CrossAncientSealUi>(); }

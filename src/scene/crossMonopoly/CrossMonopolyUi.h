// The boxes of monopoly across servers.
#pragma once
#include "engine/registry.h"
#include "value/unbuilt.h"
#include "value/value.h"

class CrossMonopolyUi {
public:
    void createCrossMonopolyRankListBox(int /*ranking*/, const Value& /*reply*/) { unbuilt(); }
};

inline CrossMonopolyUi& crossMonopolyUi() { return module<CrossMonopolyUi>(); }

// The boxes of the jewellery game across servers.
#pragma once
#include "engine/registry.h"
#include "value/value.h"

class CrossQueenJewelryUi {
public:
    void createOneScorePopups(int ranking, const Value& reply);
};

inline CrossQueenJewelryUi& crossQueenJewelryUi() { return module<CrossQueenJewelryUi>(); }

// The jewellery game across servers.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class CrossQueenJewelryMod : public Module {
public:
    void getQueenJewelrySceneData(Callback<> /*done*/) { unbuilt(); }
    void syncQueenData(const Value& /*block*/) { unbuilt(); }
};

inline CrossQueenJewelryMod& crossQueenJewelryMod() { return module<CrossQueenJewelryMod>(); }

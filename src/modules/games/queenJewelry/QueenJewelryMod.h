// The jewellery game.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class QueenJewelryMod : public Module {
public:
    void setALLScoreRankAwardRedRot(const Value& /*flag*/) { unbuilt(); }
    void setOneScoreRankAwardRedRot(const Value& /*flag*/) { unbuilt(); }

    // Rankings and their awards
    void getQueenJewelryActivityAward(int /*ranking*/, Reply done) { done(unbuilt()); }
};

inline QueenJewelryMod& queenJewelryMod() { return module<QueenJewelryMod>(); }

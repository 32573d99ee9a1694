// The boxes in which the affairs of the tower are played.
#pragma once
#include "engine/registry.h"
#include "value/value.h"

class CrossTowerAffairUi {
public:
    void createTowerPvePreviewPop(const Value& affair);
    void createPvpDialog(const Value& affair);
    void createBossPop(const Value& affair);
    void createTowerChestPop(const Value& affair);
    void createFingerGuessPop(const Value& affair);
    void createTowerGamblingStonePop(const Value& affair);
    void createTowerBuffPreviewPop(const Value& affair);
    void createTowerSelectBuffPop(const Value& affair);    // what was drawn, which may be a trap
};

inline CrossTowerAffairUi& crossTowerAffairUi() { return module<CrossTowerAffairUi>(); }

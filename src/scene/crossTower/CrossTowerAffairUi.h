// The boxes in which the affairs of the tower are played.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/unbuilt.h"

class CrossTowerAffairUi {
public:
    void createTowerPvePreviewPop(const Value& /*affair*/) { unbuilt(); }
    void createPvpDialog(const Value& /*affair*/) { unbuilt(); }
    void createTowerChestPop(const Value& /*affair*/) { unbuilt(); }
    void createTowerSelectBuffPop(const Value& /*affair*/) { unbuilt(); }
    void createTowerBuffPreviewPop(const Value& /*affair*/) { unbuilt(); }
    void createFingerGuessPop(const Value& /*affair*/) { unbuilt(); }
    void createTowerGamblingStonePop(const Value& /*affair*/) { unbuilt(); }
};

inline CrossTowerAffairUi& crossTowerAffairUi() { return module<CrossTowerAffairUi>(); }

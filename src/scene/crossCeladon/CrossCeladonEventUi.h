// The boxes in which the affairs of the celadon event are played.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/unbuilt.h"

class CrossCeladonEventUi {
public:
    void createCeladonHammerDialog(const Value& /*affair*/) { unbuilt(); }
    void createCeladonVitDialog(const Value& /*affair*/) { unbuilt(); }
    void createPveDialog(const Value& /*affair*/) { unbuilt(); }
    void createPvpDialog(const Value& /*affair*/) { unbuilt(); }
    void createCeladonTreasureDialog(const Value& /*affair*/) { unbuilt(); }
    void createUnlockChestDialog(const Value& /*affair*/) { unbuilt(); }
    void createSocialContactChestDialog(const Value& /*affair*/) { unbuilt(); }
    void createCeladonGiftDialog(const Value& /*affair*/) { unbuilt(); }
    void createCeladonConversionAwardBox(const Value& /*affair*/, Callback<> /*closed*/) { unbuilt(); }
    void createCeladonMinimumRewardBox(const Value& /*awards*/, Callback<> /*closed*/) { unbuilt(); }
    void createCeladonGiftRedPopups(
        const Value& /*awards*/, std::int64_t /*vitalityForAlliance*/, Callback<> /*closed*/) {
        unbuilt();
    }
};

inline CrossCeladonEventUi& crossCeladonEventUi() { return module<CrossCeladonEventUi>(); }

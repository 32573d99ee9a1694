// The boxes in which the affairs of the celadon event are played.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/value.h"

class CrossCeladonEventUi {
public:
    // What a spin gives at once
    void createCeladonHammerDialog(const Value& affair);
    void createCeladonVitDialog(const Value& affair);
    void createCeladonConversionAwardBox(const Value& affair, Callback<> closed);
    void createCeladonMinimumRewardBox(const Value& awards, Callback<> closed);

    // What waits until it is played
    void createPveDialog(const Value& affair);
    void createPvpDialog(const Value& affair);
    void createCeladonTreasureDialog(const Value& affair);
    void createUnlockChestDialog(const Value& affair);
    void createSocialContactChestDialog(const Value& affair);
    void createCeladonGiftDialog(const Value& affair);

    void createCeladonGiftRedPopups(const Value& awards, std::int64_t vitalityForAlliance, Callback<> closed);
};

inline CrossCeladonEventUi& crossCeladonEventUi() { return module<CrossCeladonEventUi>(); }

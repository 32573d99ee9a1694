// Boxes and effects of the game that belong to no single feature.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/value.h"

#include <optional>
#include <vector>

// Shows awards that are already saved. An entry is an award {ItemType, ItemId, Count} or a gain {AddType, AddNum}.
struct AwardEffect {
    Value itemList;
    std::optional<float> setX = {}, setY = {};    // where it begins; else the centre
    int showType = 0;
    bool notInBag = false;
    Callback<> listFinish = {};
};

// A rise of the national power; the last three are the caller's.
struct PowerChange {
    std::int64_t from = 0, to = 0;
    Value gains, show, reason, rise;
};

class GameUi {
public:
    void showNewGettAwardEffect(AwardEffect effect) { awardEffects.push_back(std::move(effect)); }
    void showPowerChange(PowerChange change) { powerChanges.push_back(std::move(change)); }

    const std::vector<AwardEffect>& shownAwardEffects() const { return awardEffects; }
    const std::vector<PowerChange>& shownPowerChanges() const { return powerChanges; }

private:
    std::vector<AwardEffect> awardEffects;
    std::vector<PowerChange> powerChanges;
};

inline GameUi& gameUi() { return module<GameUi>(); }

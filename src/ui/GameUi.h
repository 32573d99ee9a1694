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

class GameUi {
public:
    void showNewGettAwardEffect(AwardEffect effect) { awardEffects.push_back(std::move(effect)); }

    const std::vector<AwardEffect>& shownAwardEffects() const { return awardEffects; }

private:
    std::vector<AwardEffect> awardEffects;
};

inline GameUi& gameUi() { return module<GameUi>(); }

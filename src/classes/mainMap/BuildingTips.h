// At which of the palace's buildings something waits for the player.
#pragma once
#include "engine/registry.h"

#include <array>

class BuildingTips {
public:
    enum Type { throneRoom = 1, grandCouncil, harem, heirs, alliance, mansions, pavilion };
    static constexpr int count = pavilion;

    BuildingTips();

    static bool isOn(int type);
    bool isLocked(int type) const { return locked[std::size_t(type)]; }    // as it was when the map was first shown

private:
    std::array<bool, count + 1> locked{};
};

inline BuildingTips& buildingTips() { return module<BuildingTips>(); }

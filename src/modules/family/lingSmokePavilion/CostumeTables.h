// What the tables say of costumes. A row that is not there is none.
#pragma once
#include "value/RowIndex.h"

class CostumeTables {
public:
    Value getTcCostume(const Value& costumeId) const;
    bool checkIsDragonEmperorCostume(const Value& costumeId) const;
    Value getTcItemClothes(const Value& imageId) const;
    Value getTcItemCostumeMaterial(const Value& itemId) const;
    // The row of the item that unlocks and raises a costume, found by either id
    Value getTcItemUnlockedCostume(const Value& costumeId, const Value& itemId = {}) const;
    enum Kind { ministers = 1, consorts = 2 };
    Value getMinisterType(const Value& characterId, int kind = ministers) const;    // the tab of the character

    // Levels
    Value getCostumeMaxData(const Value& costumeId) const;    // the highest one
    Value getCostumeLvUpgrade(const Value& costumeId, const Value& level) const;
    // All that the levels up to this one bring
    struct Upgrade {
        Value awards;
        std::int64_t strengthenLv = 0;    // more levels for the wearer
        Value consume;                    // what the last of them took
    };
    Upgrade getCostumeUpgradeCfg(const Value& costumeId, const Value& level) const;
    // What this level alone brings
    struct Step {
        std::int64_t firstAward = 0, strengthenLv = 0;
        bool hasHead = false;    // a portrait comes with it
    };
    Step getCostumeUpgradeCfg2(const Value& costumeId, const Value& level) const;

private:
    mutable RowIndex costumes{"CostumeId"}, unlockItems{"CostumeId"}, firstLevels{"CostumeId"};
};

// What the tables say of the palaces of the harem.
#pragma once
#include "value/value.h"

#include <optional>

class HaremMapTables {
public:
    static std::optional<std::int64_t> getNeedProsperityWithLv(int level);    // 1 to 9
    Value getUnlockDecorateWithLv(int prosperityLevel) const;

    Value getHaremBuildingCfgList() const;
    Value getHaremBuildingCfg(const Value& palaceId) const;
    bool checkPalaceCanBuild(const Value& palaceId) const;
    static bool hasFurtherChambers();    // this version of the client knows palaces of several
    Value getHaremBuildingLvCfg(const Value& palaceId, const Value& level) const;
    Value getHaremBuildingLvBuffAdd(const Value& palaceId, const Value& level, Key bonus) const;
    Value getVisitWayValue(const Value& level, Key field, const Value& costumeId = 1) const;    // at a banquet

    Value getMainBuildingCfgList() const;    // the dresses that this edition offers
    Value getMainBuildingDressCfg(const Value& dressId) const;
    Value getTcPalaceCostume(const Value& itemId) const;    // the one that this item unlocks
    Value getPalaceCostumeName(const Value& costumeId) const;
    Value getMaidName(const Value& imageId) const;

protected:
    static Value sumOf(const Value& bonus);    // a number, or a list of them
};

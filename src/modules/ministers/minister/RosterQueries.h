// What many features ask of the roster as a whole.
#pragma once
#include "value/value.h"

#include <array>
#include <utility>

class RosterQueries {
public:
    bool checkMinisterReachLevel(int level = 60) const { return getMinisterReachLevelNum(level) > 0; }
    int getMinisterReachLevelNum(int level = 60) const;
    int getGivenRarityMinistersNum(int rarity) const;    // of that rarity or a higher one
    int getEmperorMinisterNum() const;
    std::int64_t getMinisterMaxRank() const { return highest("Rank"); }
    int getMinisterMaxDestinyLv() const { return int(highest("DestinyLv")); }
    std::int64_t getMinisterTotalFightPower() const;

    Value getNoGetAwardMinisterId() const;                                     // the rarest whose first award waits
    Value getTaskMinisterId(const Value& level) const;                         // the strongest below the level, or 1
    std::pair<Value, std::int64_t> getMaxAttributeMinisterId() const;          // and the attributes' sum
    Value getMinisterBadgeDict(const Value& ministerId) const;                 // {badge type: badge}
    std::int64_t getMinisterBuildingTotalLv(const Value& ministerId) const;    // of the houses of the mansion
    void updateMinisterDragonEmperorStudyTimes(const Value& ministerId, const Value& time = {}) const;

    // The grand council with more seats, and where its tutorial points to then: x, y, width, height
    bool getGrandCouncilStatusVersion() const;
    std::array<int, 4> getGrandCouncilGuideData() const;

private:
    std::int64_t highest(Key field) const;
};

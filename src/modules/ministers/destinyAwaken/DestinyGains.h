// What single levels of the destiny and of the awakening add.
#pragma once
#include "modules/ministers/destinyAwaken/DestinyTables.h"

#include <array>
#include <utility>

class DestinyGains : public DestinyTables {
public:
    // One for each attribute
    struct Buff {
        double flat = 0, percent = 0;
        bool operator==(const Buff&) const = default;
    };
    using Buffs = std::array<Buff, 4>;
    using Numbers = std::array<double, 4>;

    Buffs destinyNextLvAddValue(std::int64_t level) const;
    Numbers getDestinyNextLvAddFixedValue(std::int64_t level) const;
    bool destinyNextLvBuffStatus(std::int64_t level) const;    // some percentage rises
    // Totals before the level and with it
    std::pair<double, double> getDestinyAttributeAll(std::int64_t level) const;
    std::pair<double, double> getDestinyAttributePercent(std::int64_t level, int attributeType) const;

    Buffs wakeNextLvAddValue(const Value& ministerId, std::int64_t level) const;
    bool wakeNextLvBuffstatus(const Value& ministerId, std::int64_t level) const;
    bool wakeNextLvCardChangestatus(const Value& ministerId, std::int64_t level) const;
    Numbers getWakeNextLvAddFixedValue(const Value& ministerId, std::int64_t level) const;
    bool wakeNextLvAddAttributestatus(const Value& ministerId, std::int64_t level) const;
    std::pair<Numbers, bool> wakeNextLvAddAptitude(const Value& ministerId, std::int64_t level) const;    // any rises
    double wakeNextLvAddAptitudeIndex(const Value& ministerId, std::int64_t level) const;                 // the sum
    std::pair<Numbers, bool> wakeNextLvAddStars(const Value& ministerId, std::int64_t level) const;
    // The first attribute with more stars, 0 if none has, and how many more
    std::pair<int, double> wakeNextLvAddIndex(const Value& ministerId, std::int64_t level) const;

    enum Kind { destiny = 1, awakening };
    Numbers getCumulativePercentageList(const Value& ministerId, std::int64_t level, Kind kind) const;

    // Totals of an awakening level
    enum Total { aptitude = 1, stars };
    double awakenAddAptitude(const Value& ministerId, std::int64_t level, Total kind) const;
    std::pair<double, int> awakenAddStars(const Value& ministerId, std::int64_t level) const;    // first, and whose
    bool getHaveAddStarsStatus(const Value& ministerId, std::int64_t level) const;    // higher levels bring more
    int awakenAddStarNeedNum(const Value& ministerId, std::int64_t level) const;      // levels to the next star
};

/*
 * Works out what one level of the destiny or of the awakening adds, by subtracting the totals of
 * the row before it from the totals of its own row. The rows come from DestinyTables, which
 * answers a level above the highest with the highest row, so both sides are then the same and the
 * gain is 0. The flat numbers, percentages, aptitudes and stars go through the same two helpers,
 * and the yes-or-no methods only ask whether a gain is above 0. Nothing is stored here, so methods
 * can be called in any order.
 */
#include "modules/ministers/destinyAwaken/DestinyGains.h"

#include <algorithm>
#include <numeric>

namespace {
using Numbers = DestinyGains::Numbers;
using Buffs = DestinyGains::Buffs;

// Attributes that the higher level does not name gain nothing.
Numbers numberGains(const Value& totals, const Value& before) {
    // Everything starts at 0, and the loop ends at the shorter of the list and the four places of
    // the array. Value lists count from 1 and the array from 0, hence `type - 1`. Totals {10, 25}
    // after {10, 20} give {0, 5, 0, 0}.
    Numbers gains{};
    for (int type = 1; type <= std::min(totals.size(), 4); ++type)
        gains[type - 1] = totals[type].number() - before[type].number();
    return gains;
}

// Each attribute holds a pair, the flat number at 1 and the percentage at 2, and both are
// subtracted on their own.
Buffs buffGains(const Value& totals, const Value& before) {
    Buffs gains{};
    for (int type = 1; type <= std::min(totals.size(), 4); ++type)
        gains[type - 1] = {
            totals[type][1].number() - before[type][1].number(), totals[type][2].number() - before[type][2].number()};
    return gains;
}

Numbers percentages(const Buffs& buffs) {
    Numbers result{};
    std::ranges::transform(buffs, result.begin(), &DestinyGains::Buff::percent);
    return result;
}

// A falling total does not count as a change: only a gain above 0 answers yes.
bool anyRises(const Numbers& gains) {
    return std::ranges::any_of(gains, [](double gain) { return gain > 0; });
}

double sumOf(const Value& numbers) {
    double sum = 0;
    for (Value number : numbers.items()) sum += number.number();
    return sum;
}
}

// `level` is the level being reached, not the current one: for a step from 5 to 6 pass 6, and the
// rows of 6 and 5 are compared.
Buffs DestinyGains::destinyNextLvAddValue(std::int64_t level) const {
    return buffGains(destinyLvCfg(level)["CumulativeBuffList"], destinyLvCfg(level - 1)["CumulativeBuffList"]);
}

Numbers DestinyGains::getDestinyNextLvAddFixedValue(std::int64_t level) const {
    return numberGains(destinyLvCfg(level)["CumulativeAttribute"], destinyLvCfg(level - 1)["CumulativeAttribute"]);
}

bool DestinyGains::destinyNextLvBuffStatus(std::int64_t level) const {
    return anyRises(percentages(destinyNextLvAddValue(level)));
}

// Adds up all the attributes of a row, so the two numbers compare whole levels and not single
// attributes.
std::pair<double, double> DestinyGains::getDestinyAttributeAll(std::int64_t level) const {
    return {sumOf(destinyLvCfg(level - 1)["CumulativeAttribute"]), sumOf(destinyLvCfg(level)["CumulativeAttribute"])};
}

// `attributeType` counts from 1, as the columns do, unlike the places in `Buffs`.
std::pair<double, double> DestinyGains::getDestinyAttributePercent(std::int64_t level, int attributeType) const {
    const auto percentAt = [&](std::int64_t at) {
        return destinyLvCfg(at)["CumulativeBuffList"][attributeType][2].number();
    };
    return {percentAt(level - 1), percentAt(level)};
}

Buffs DestinyGains::wakeNextLvAddValue(const Value& ministerId, std::int64_t level) const {
    return buffGains(destinyAwakenLvCfg(ministerId, level)["CumulativeBuffList"],
        destinyAwakenLvCfg(ministerId, level - 1)["CumulativeBuffList"]);
}

bool DestinyGains::wakeNextLvBuffstatus(const Value& ministerId, std::int64_t level) const {
    return anyRises(percentages(wakeNextLvAddValue(ministerId, level)));
}

// Compares the ids for being different, not for being higher. Past the highest level both rows are
// the last one, so no change is reported.
bool DestinyGains::wakeNextLvCardChangestatus(const Value& ministerId, std::int64_t level) const {
    return destinyAwakenLvCfg(ministerId, level)["CardColorId"] !=
           destinyAwakenLvCfg(ministerId, level - 1)["CardColorId"];
}

Numbers DestinyGains::getWakeNextLvAddFixedValue(const Value& ministerId, std::int64_t level) const {
    return numberGains(destinyAwakenLvCfg(ministerId, level)["CumulativeAttribute"],
        destinyAwakenLvCfg(ministerId, level - 1)["CumulativeAttribute"]);
}

bool DestinyGains::wakeNextLvAddAttributestatus(const Value& ministerId, std::int64_t level) const {
    return anyRises(getWakeNextLvAddFixedValue(ministerId, level));
}

std::pair<Numbers, bool> DestinyGains::wakeNextLvAddAptitude(const Value& ministerId, std::int64_t level) const {
    const Numbers gains = numberGains(destinyAwakenLvCfg(ministerId, level)["CumulativeAptitude"],
        destinyAwakenLvCfg(ministerId, level - 1)["CumulativeAptitude"]);
    return {gains, anyRises(gains)};
}

// Losses are left out before adding, so they cannot hide a gain: {2, -1, 0, 3} gives 5, not 4.
double DestinyGains::wakeNextLvAddAptitudeIndex(const Value& ministerId, std::int64_t level) const {
    const Numbers gains = wakeNextLvAddAptitude(ministerId, level).first;
    return std::accumulate(
        gains.begin(), gains.end(), 0.0, [](double sum, double gain) { return sum + std::max(gain, 0.0); });
}

std::pair<Numbers, bool> DestinyGains::wakeNextLvAddStars(const Value& ministerId, std::int64_t level) const {
    const Numbers gains = numberGains(destinyAwakenLvCfg(ministerId, level)["CumulativeAptitudeStar"],
        destinyAwakenLvCfg(ministerId, level - 1)["CumulativeAptitudeStar"]);
    return {gains, anyRises(gains)};
}

// Only the first rising attribute is told, even if several rise. Gains {0, 0, 1, 0} give {3, 1}:
// the place 2 in the array is attribute 3.
std::pair<int, double> DestinyGains::wakeNextLvAddIndex(const Value& ministerId, std::int64_t level) const {
    const Numbers gains = wakeNextLvAddStars(ministerId, level).first;
    const auto first = std::ranges::find_if(gains, [](double gain) { return gain > 0; });
    if (first == gains.end()) return {};
    return {int(first - gains.begin()) + 1, *first};
}

// These are the percentages that this one level adds, not the totals up to it. For the destiny
// `ministerId` is not used, as all ministers share its table.
Numbers DestinyGains::getCumulativePercentageList(const Value& ministerId, std::int64_t level, Kind kind) const {
    return percentages(kind == destiny ? destinyNextLvAddValue(level) : wakeNextLvAddValue(ministerId, level));
}

double DestinyGains::awakenAddAptitude(const Value& ministerId, std::int64_t level, Total kind) const {
    return sumOf(
        destinyAwakenLvCfg(ministerId, level)[kind == stars ? "CumulativeAptitudeStar" : "CumulativeAptitude"]);
}

// The count comes first and the attribute second, the other way round than in wakeNextLvAddIndex.
// {0, 0} means that no attribute has stars.
std::pair<double, int> DestinyGains::awakenAddStars(const Value& ministerId, std::int64_t level) const {
    const Value totals = destinyAwakenLvCfg(ministerId, level)["CumulativeAptitudeStar"];
    for (int type = 1; type <= totals.size(); ++type)
        if (const double count = totals[type].number(); count != 0) return {count, type};
    return {};
}

// Totals never need to be added up on the way: comparing the highest row with the current one
// covers all levels between them.
bool DestinyGains::getHaveAddStarsStatus(const Value& ministerId, std::int64_t level) const {
    const std::int64_t highest = destinyAwakenLvCfg(ministerId);
    return anyRises(numberGains(destinyAwakenLvCfg(ministerId, highest)["CumulativeAptitudeStar"],
        destinyAwakenLvCfg(ministerId, level)["CumulativeAptitudeStar"]));
}

// Counts the rows above `level` up to and including the first with more stars than now, so the
// rows must be in rising order. From level 3, with the next star at 5, rows 4 and 5 give 2. If no
// higher level brings a star, the result is the number of all levels left, so
// getHaveAddStarsStatus has to tell the two cases apart.
int DestinyGains::awakenAddStarNeedNum(const Value& ministerId, std::int64_t level) const {
    const Value now = destinyAwakenLvCfg(ministerId, level)["CumulativeAptitudeStar"];
    int count = 0;
    for (Value row : awakeningRows(ministerId).items()) {
        if (row["Lv"].integer() <= level) continue;
        ++count;
        if (anyRises(numberGains(row["CumulativeAptitudeStar"], now))) break;
    }
    return count;
}

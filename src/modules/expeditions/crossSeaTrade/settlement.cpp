/*
 * Sums up a hand for its closing figures, without changing the stores. Sales are totalled from the
 * sell log, while the event statistics are parsed once into happenings, from which both the event
 * list and the grade for luck are made. The other two grades come from the hand's own record.
 */
#include "modules/expeditions/crossSeaTrade/settlement.h"

#include "modules/expeditions/crossSeaTrade/CrossSeaTradeVoyageMod.h"
#include "modules/expeditions/crossSeaTrade/stores.h"
#include "value/lists.h"

#include <map>

namespace crossSeaTrade {
namespace {
constexpr int goodsAt = 3, countAt = 4, moneyAt = 5;    // in a line of the sell log

Value sellLog() { return role()["CrossTradeSeaRoleSellLog"]; }

struct Happening {
    std::int64_t type, id;
    double times;
};

// Splits the keys of EventStats at the dash: "3-12" with the value 2 becomes type 3, id 12, 2
// times. Keys without a dash are skipped.
std::vector<Happening> happenings() {
    std::vector<Happening> all;
    for (const auto& [key, times] : hand()["EventStats"].fields()) {
        const std::string name = key.text();
        if (const std::size_t dash = name.find('-'); dash != std::string::npos)
            all.push_back(
                {Value(name.substr(0, dash)).integer(), Value(name.substr(dash + 1)).integer(), times.number()});
    }
    return all;
}

// Both bounds count as middling: with bounds 2 and 5, a value of 5 is middling, 6 high and 1 low.
Grade gradeOf(double value, const Value& bounds) {
    return value > bounds[2].number() ? Grade::high : value < bounds[1].number() ? Grade::low : Grade::middling;
}

// Counts the different happenings, not how often they came: 3 good ones and 2 bad ones give 1.5 to
// be graded.
Grade luck(const Value& bounds) {
    double good = 0, bad = 0;
    for (const Happening& one : happenings()) {
        good += containsId(clientConstant("GOOD_EVENT"), one.type);
        bad += containsId(clientConstant("BAD_EVENT"), one.type);
    }
    // Keeps the division below from a zero: without bad events, one good event is enough for the
    // high grade.
    if (bad == 0) return good > 0 ? Grade::high : Grade::middling;
    return gradeOf(good / bad, bounds);
}
}

Value getCrossSeaTradeAllSellDetail() {
    // The map puts the goods in order of their ids, and the sums are cut to whole numbers only at
    // the end.
    std::map<std::int64_t, std::pair<double, double>> sums;
    for (const Value& sale : sellLog().items()) {
        auto& [count, money] = sums[sale[goodsAt].integer()];
        count += sale[countAt].number();
        money += sale[moneyAt].number();
    }
    const Value details = Value::table();
    for (const auto& [id, sum] : sums)
        details.push({{"id", id}, {"num", saturated(sum.first)}, {"money", saturated(sum.second)}});
    return details;
}

Value getCrossSeaTradeSellDetail() {
    Value best;
    // Of equal sales the earliest in the log stays. An empty log gives none.
    for (const Value& sale : sellLog().items())
        if (!best || sale[moneyAt].number() > best[moneyAt].number()) best = sale;
    return best;
}

std::int64_t getCrossSeaTradeSellNum() {
    double count = 0;
    for (const Value& sale : sellLog().items()) count += sale[countAt].number();
    return saturated(count);
}

Value getCrossSeaTradeSettlementEvent() {
    std::map<std::int64_t, Happening> byType;
    // The first happening of a type also lends its id, and so the name of the whole group. Later
    // ones only add their times.
    for (const Happening& one : happenings())
        if (const auto [known, isNew] = byType.emplace(one.type, one); !isNew) known->second.times += one.times;
    const Value groups = Value::table();
    for (const auto& [type, group] : byType)
        groups.push(Value::list({crossSeaTradeVoyageMod().getTcCrossTradeSeaEventCfg(type, group.id)["Name"].text(),
            saturated(group.times)}));
    sortBy(groups, [](const Value& group) { return -group[2].integer(); });
    return groups;
}

std::array<Grade, 3> getCrossSeaTradeSettlementValue() {
    // The rows of PARAM_CFG stand in the order of the result: luck, cities, money.
    const Value bounds = clientConstant("PARAM_CFG");
    return {luck(bounds[1]), gradeOf(hand()["CitySets"].size(), bounds[2]),
        gradeOf(hand()["TradeMoney"].number(), bounds[3])};
}
}

/*
 * Works out the gold a trade city yields: a base set by its level, plus the gains of its
 * ministers. Rank, rarity and power each give a minister a fraction of that base, looked up in
 * TcTradeGoldGainMinister.
 */
#include "modules/expeditions/crossSeaTrade/rates.h"

#include "modules/expeditions/crossSeaTrade/tables.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/timed/tableRows.h"

#include <cmath>

namespace crossSeaTrade {
namespace {
double measureOf(GainType type, const Value& ministerId) {
    if (type == GainType::rarity) return getCrossTcSeaTradeCfg("TcMinister", ministerId)["Rarity"].number();
    return ministerMod().getMinisterInfo(ministerId)[type == GainType::rank ? "Rank" : "FightPower"].number();
}
}

std::int64_t calculateBaseCity(const Value& level) {
    return getCrossTcSeaTradeCfg("TcTradeCityLv", level.integer(1))["GameGold"].integer();
}

// Rank and rarity need a row with an equal Count, while power falls between two neighbouring rows,
// bounds included. With Counts 100 and 200, a power of 200 gets the first row's Gain and 201 the
// last row's. Below the first row the result is 0.
double calculateSingleMinister(GainType type, const Value& ministerId) {
    const Value rows = filtered(configTable("TcTradeGoldGainMinister"), {{"TypeId", type}}), last = rows[rows.size()];
    const double measure = measureOf(type, ministerId);
    for (int place = 1; place <= rows.size(); place++) {
        const double from = rows[place]["Count"].number();
        const Value next = rows[place + 1];
        if (type == GainType::power ? next && from <= measure && measure <= next["Count"].number() : from == measure)
            return rows[place]["Gain"].number();
    }
    return measure > last["Count"].number() ? last["Gain"].number() : 0;
}

std::int64_t calculateCityMinisterRate(const Value& level, const Value& ministerIds) {
    const auto base = double(calculateBaseCity(level));
    // Gains are rounded up one by one: a base of 1005 with two gains of 0.01 adds 11 + 11 = 22,
    // not 21.
    double sum = 0;
    for (const Value& id : ministerIds.items())
        for (const GainType type : {GainType::rank, GainType::rarity, GainType::power})
            sum += std::ceil(base * calculateSingleMinister(type, id));
    return saturated(sum);
}

std::int64_t calculateCityTotalRate(const Value& level, const Value& ministerIds) {
    return calculateBaseCity(level) + calculateCityMinisterRate(level, ministerIds);
}
}

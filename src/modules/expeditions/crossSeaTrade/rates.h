// What a trade city would yield, for the screens to show before the server is asked.
#pragma once
#include "value/value.h"

namespace crossSeaTrade {
enum class GainType { rank = 1, rarity, power };

std::int64_t calculateBaseCity(const Value& level = {});
double calculateSingleMinister(GainType type, const Value& ministerId);    // a fraction of the base
std::int64_t calculateCityMinisterRate(const Value& level, const Value& ministerIds);
std::int64_t calculateCityTotalRate(const Value& level, const Value& ministerIds);
}

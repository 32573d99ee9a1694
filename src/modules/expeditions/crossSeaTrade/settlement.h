// The figures of a hand that has ended.
#pragma once
#include "value/value.h"

#include <array>

namespace crossSeaTrade {
Value getCrossSeaTradeAllSellDetail();    // {id, num, money} for each kind of goods
Value getCrossSeaTradeSellDetail();       // the line of the sell log that brought the most
std::int64_t getCrossSeaTradeSellNum();
Value getCrossSeaTradeSettlementEvent();    // pairs {name, how often}, the most frequent first

enum class Grade { high = 1, middling, low };
std::array<Grade, 3> getCrossSeaTradeSettlementValue();    // of luck, of the cities seen, of the money made
}

// The constants and configuration tables of the trade and its auction house.
#pragma once
#include "enum/ITEMTYPE.h"
#include "value/value.h"

namespace crossSeaTrade {
// TRADE_ITEM_TYPE_ID: the item that buys a further hand.
inline constexpr int tradeItemType = ITEMTYPE::SPECIAL_ITEM, tradeItemId = 149;

Value getConstantValue(std::string_view name);                           // none for an unknown name
Value getCrossTcSeaTradeCfg(const char* table, const Value& id = {});    // the row with this id, or all of them
Value clientConstant(Key name);
std::string getCityName(const Value& cityId = {});    // without an id: of the city that opens the sea
}

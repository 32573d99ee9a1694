// The market of the city in which the ship lies, and the ship's hold. Without a hand both are empty.
#pragma once
#include "value/value.h"

#include <optional>

namespace crossSeaTrade {
enum class Side { buying = 1, selling };    // the market's goods, or those of the hold

// Entries {goodsId, goodPrice, priceType: 1 risen, -1 fallen; count}. In the hold the price is what was paid.
Value getCrossSeaTradeGoods(Side side, bool changedOnly = false, bool marketOrder = false);
inline Value getCrossSeaTradePriceChangeGoods() { return getCrossSeaTradeGoods(Side::buying, true); }
Value getCrossSeaTradeHaveGoodsRisePriceData();
bool getCrossSeaTradeMyRoseGoods(const Value& goodsId);
Value getCrossSeaTradeWarehouseCfg();    // all goods that there are, the held ones first

Value getCrossSeaTradeGoodsSellPrice(const Value& goodsId);    // none if the market does not list it
Value getCrossSeaTradeSelfGoods(const Value& goodsId);         // {count, cost}
std::int64_t getCrossSeaTradeGoodsNum(const Value& goodsId);
double getCrossSeaTradeGoodsCost(const Value& goodsId);
double getCrossSeaTradeSellProfit(const Value& goodsId);

struct PriceEvent {
    Value data;    // its third number changes buying prices, its fourth selling prices, in percent
    int position;
    Value type;
};
std::optional<PriceEvent> getCrossSeaTradeTriggerBuffEvent();
// The server is sent this price and checks it, so it is rounded exactly as the server does.
std::optional<std::int64_t> getCrossSeaTradeGoodsSellBuffPrice(const Value& goodsId, Side side);

struct TradeLimit {
    std::int64_t most = 0;
    enum Bound { none, money, hold } bound = none;
};
TradeLimit getCrossSeaTraSelectGoodsSliderNum(Side side, const Value& goodsId);

std::int64_t getCrossSeaTradeUsedCapacity();
std::int64_t getCrossSeaTradeMaxCapacity();
std::int64_t getCrossSeaTradeLvCapacityAdd();
bool getCrossSeaTradeAddCapacityFlag();
Value getCrossSeaTradeInitResources();    // morale, money and goods as they are now
}

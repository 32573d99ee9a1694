/*
 * Stores the trade data that a recharge delivery brings, then tells the views of shop and cities,
 * in this order so that they read the new values.
 */
#include "modules/expeditions/crossSeaTrade/stores.h"
#include "modules/store/recharge/delivery/rows.h"

namespace delivery {
namespace {
const Update seaTradeShop(250, hasEntries("TradeRoleData"), crossSeaTradeMod, [](const Value& reply) {
    crossSeaTrade::route(reply["TradeRoleData"]);
    crossSeaTrade::tell({"update_cross_trade_cash_gift_Limit", "update_cross_trade_ordinary_coin_num",
        "update_cross_trade_shop_progress_exp", "update_trade_city_construciton_top_num",
        "update_trade_city_construction_btn_status"});
});
}
}

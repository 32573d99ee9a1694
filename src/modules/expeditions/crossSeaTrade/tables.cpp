/*
 * Answers by name for the trade's constants and by id for its table rows. A constant is fixed
 * here, or comes from the server's settings with a fallback kept here. A row is found through the
 * field that serves as its table's key.
 */
#include "modules/expeditions/crossSeaTrade/tables.h"

#include "configs/CfgManager.h"
#include "modules/session/data/DataMod.h"
#include "tools/firstOf.h"
#include "tools/lists.h"

#include <map>

namespace crossSeaTrade {
namespace {
struct Constant {
    const char* setting;    // of the server's `ConfigEnvSet`; none for a fixed one
    int otherwise;
};

const std::map<std::string_view, Constant> constants{
    {"ACTIVITY_TYPE", {nullptr, 58}},
    {"NEED_CAPACITY", {nullptr, 120}},
    {"OPEN_CITY_ID", {"CrossTradeOpenCityId", 5}},
    {"TRADE_GOLD_BASE", {"TradeGoldBase", 1000}},
    {"TRADE_GOLD_CD", {"TradeGoldCd", 10}},
    {"TRADE_GOLD_MAX_TIME", {"TradeGoldMaxTime", 8}},
    {"MORALE_BUY_PRICE", {"CrossTradeSeaPriceOfMorale", 500}},
    {"TRADE_INIT_CAPACITY", {"CrossTradeSeaInitCapacity", 400}},
    {"TRADE_INIT_MORALE", {"CrossTradeSeaInitMorale", 100}},
    {"TRADE_ROUND_OF_HAND", {"CrossTradeSeaRoundOfHand", 40}},
    {"INIT_TRADE_MONEY", {"CrossTradeSeaInitTradeMoney", 20000}},
    {"VIPS_SEAT_MIN_BID", {"CrossTradeAuctionIncreaseSeatMinGoldNum", 50}},
    {"SHOW_UNKNOWN_AUCTION_PRICE", {"CrossTradeAuctionSealAverageRoleNum", 20}},
    {"RANK_SEE_GOLD_NUM", {"CrossTradeAuctionRankSeeGoldNum", 50}},
    {"TRADE_AUCTION_PRIVILEGE", {"CrossTradeAuctionPrivilege", 5000}},
    {"AUCTION_VIP_NEED_EXP", {"CrossTradeAuctionPrivilege", 3000}},
    {"NORMAL_AUCTION_TASK_DELAY_TIME", {"CrossTradeAuctionDelayTime", 0}},
    {"LAST_CHAT_PUSH", {"CrossTradeAuctionReduceLastItemChatPush", 10}},
};

// A table that is not listed here can only be read whole: asked for one id, getCrossTcSeaTradeCfg
// gives none. List a new table here before looking up its rows.
const std::map<std::string_view, const char*> keyFields{{"TcTradeCity", "CityId"}, {"TcTradeCityLv", "Lv"},
    {"TcTradeNpc", "NpcId"}, {"TcTradeFightBuff", "BuffId"}, {"TcMinister", "Id"},
    {"TcCrossTradeSeaRoundCfg", "RoundId"}, {"TcCrossTradeSeaItemCfg", "ItemId"},
    {"TcCrossTradeSeaLvCapacityCfg", "Lv"}, {"TcTradeShopCfg", "ShopId"}, {"TcItemType", "ItemType"},
    {"TcCrossTradeSeaItemInfoCfg", "Id"}};
}

// The names answered before the map is searched have values that do not fit a Constant: lists, or
// a product of two settings.
Value getConstantValue(std::string_view name) {
    const Value settings = dataMod().getEnvCfg();
    if (name == "TRADE_ITEM_TYPE_ID") return Value::list({tradeItemType, tradeItemId});
    if (name == "TRADE_SEA_OPEN_TIME")
        return firstOf({settings["CrossTradeSeaOpenTime"], Value::list({"10:00:00", "22:00:00"})});
    // The whole delay is the length of one extension times their number: 30 and 4 give 120.
    if (name == "NORMAL_AUCTION_ALL_DELAY_TIME")
        return saturated(settings["CrossTradeAuctionIncreaseDelayTime"].number() *
                         settings["CrossTradeAuctionIncreaseDelayNum"].number());
    const auto found = constants.find(name);
    if (found == constants.end()) return {};
    const auto [setting, otherwise] = found->second;
    // TRADE_GOLD_CD gives the server's TradeGoldCd, or 10 if that is not set. NEED_CAPACITY names
    // no setting, so it stays 120.
    return setting ? firstOf({settings[setting], otherwise}) : otherwise;
}

Value getCrossTcSeaTradeCfg(const char* table, const Value& id) {
    const Value rows = dataMod().getTcData(table);
    // A caller whose id turns out to be none gets the whole table, not an empty row.
    if (!id) return rows;
    const auto key = keyFields.find(table);
    return key == keyFields.end() ? Value() : findById(rows, key->second, id);
}

Value clientConstant(Key name) { return cfgManager()["crossSeaTradeEnvset"][name]; }

std::string getCityName(const Value& cityId) {
    // The fallback is itself a constant: the server's CrossTradeOpenCityId, or city 5.
    return getCrossTcSeaTradeCfg("TcTradeCity", firstOf({cityId, getConstantValue("OPEN_CITY_ID")}))["CityName"].text();
}
}

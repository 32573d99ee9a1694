// The red flags of the trade.
#include "modules/expeditions/crossSeaAuction/CrossSeaAuctionMod.h"
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeCityMod.h"
#include "modules/expeditions/crossSeaTrade/market.h"
#include "modules/expeditions/crossSeaTrade/stores.h"
#include "modules/player/item/ItemMod.h"

using namespace crossSeaTrade;

namespace {
// Until the cities are loaded the sync knows better.
bool starAwardWaits() {
    const Value cities = activity()["CityList"];
    for (const Value& city : cities.items())
        if (crossSeaTradeCityMod().hasStarReward(city["CityId"])) return true;
    // Once cities are loaded their answer is final, even if a synced flag still says yes.
    if (cities.size() > 0) return false;
    for (const Value& flag : activity()["TradeRed"]["TradeCityStarAward"].items())
        if (flag) return true;
    return false;
}
}

// Takes either a table of flags, which are all written, or one name with its value. Without a
// TradeRed table nothing is noted.
void CrossSeaTradeMod::setRedPointStvaluesetatus(const Value& flagsOrName, const Value& value) {
    const Value reds = login.activity["TradeRed"];
    if (!reds.isTable()) return;
    for (const auto& [name, flag] : flagsOrName.fields()) reds.set(name, flag);
    // The form with a name touches only a flag that is set, so it can clear a mark but not raise
    // one.
    if (!flagsOrName.isTable() && reds[flagsOrName.text()]) reds.set(flagsOrName, value);
}

// `goodsId` matters only for Goods_Rose. An unknown kind gives false.
bool CrossSeaTradeMod::getRedPointStatus(std::string_view kind, const Value& goodsId) const {
    const Value reds = login.activity["TradeRed"];
    if (kind == "Trade_City") return bool(reds["TradeGoldMaxTime"]);
    if (kind == "Star_Reward") return starAwardWaits();
    if (kind == "Rank") return bool(reds["WorshipRed"]);
    if (kind == "Goods_Rose") return getCrossSeaTradeMyRoseGoods(goodsId);
    if (kind == "Have_Trade_Sea_Hand") return bool(reds["HaveTradeSeaHand"]);
    return kind == "Have_Rank_Award" && reds["HaveRankAward"];
}

// Works the flag out again from the deal's status and the items in hand. Without a CrossTradeRole
// record the flag stays as it was.
void CrossSeaTradeMod::setCrossSeaTradeHaveTradeSeaHandRed() {
    using namespace SEA_TRADE::CROSS_SEA_TRADE_DEAL_STATUS;
    if (login.role->record["CrossTradeRole"].size() == 0) return;
    const Type status = getCrossSeaTradeDealEntranceStatus().status;
    // A free hand is enough by itself, while a paid one needs at least one trade item. In other
    // statuses this is false, which clears the mark.
    const bool canSail =
        status == FREE_OPEN || (status == NOT_FREE_OPEN && itemMod().getItemNum(tradeItemType, tradeItemId) > 0);
    // The table form is needed here, because the form with a name could not raise the flag.
    setRedPointStvaluesetatus({{"HaveTradeSeaHand", canSail}});
}

// A hand that can be sailed counts by itself, a rank award only while
// getCrossSeaTradeActivityAndEnjoy agrees.
bool CrossSeaTradeMod::getCrossSeaTradeDealMainRedFlag() const {
    return getRedPointStatus("Have_Trade_Sea_Hand") ||
           (getCrossSeaTradeActivityAndEnjoy() && getRedPointStatus("Have_Rank_Award"));
}

bool CrossSeaTradeMod::getWorldMapSeaTradeRed() const {
    // A trade that is hidden, or whose lock status is false, shows no mark, whatever the flags
    // say.
    if (!getCrossSeaTradeVisible() || !getCrossSeaTradeLockStatus()) return false;
    for (const char* kind : {"Rank", "Trade_City", "Star_Reward", "Have_Rank_Award"})
        if (getRedPointStatus(kind)) return true;
    return crossSeaAuctionMod().getEnterRedStatus() || getCrossSeaTradeDealMainRedFlag();
}

// The requests of a hand. A reply's whole records are routed first; then its single fields go into the hand.
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeVoyageMod.h"
#include "modules/expeditions/crossSeaTrade/stores.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "value/lists.h"

using namespace crossSeaTrade;

namespace {
constexpr const char *moneyChanged = "update_cross_trade_deal_trade_money_num",
                     *holdChanged = "update_cross_trade_deal_update_capacity";

// The size of the array is deduced, so callers can write the field names as a plain braced list.
// No event is told here: that is left to the caller, once the hand is up to date.
template <std::size_t n> void takeIntoHand(const Value& reply, const char* const (&names)[n]) {
    route(reply);
    crossSeaTradeMod().updateCrossTradeRole("CrossTradeSeaRoleHand", picked(reply, names));
}

// Must run before the reply is routed, as afterwards the hand already holds the new morale. With
// 80 in the hand and 95 in the reply, `oldMorale` becomes 80. A reply without a hand record is
// left alone.
void noteOldMorale(const Value& inHand) {
    if (inHand.isTable()) inHand.set("oldMorale", hand()["Morale"]);
}

// Nothing of the last hand may reach into this one: its event would still change the prices.
void beginHand(const Value& reply) {
    // The records are put into the reply itself, so that routing it also covers those that the
    // server left out.
    for (const char* record : {"CrossTradeSeaRoleMoraleInfo", "CrossTradeSeaRoleItemInfo", "CrossTradeSeaRoleEvent"})
        reply.make(record);
    if (!reply["TradeSeaHanding"]) reply.set("TradeSeaHanding", true);
    // Set by getCrossSeaTradeContinueRound when a sell log arrives, so it belongs to the hand
    // before.
    role().remove("endTradeFlag");
    route(reply);
}
}

void CrossSeaTradeVoyageMod::enterCrossSeaTradeMainDialog(Reply done) {
    sendWithoutId(21701, {}, [done](const Value& reply) {
        routeWithRole(reply);
        // A reply that names no running hand has to clear the stored mark explicitly.
        if (!reply["TradeSeaHanding"]) crossSeaTradeMod().setCrossSeaTradeTradeSeaHanding({});
        done(reply);
    });
}

void CrossSeaTradeVoyageMod::enterSecondView(Reply done) {
    sendWithoutId(21731, {}, [done](const Value& reply) {
        beginHand(reply);
        done(reply);
    });
}

// Begins a hand as enterSecondView does, but pays for it with the trade item. The count that is
// left is stored before the event, so that listeners read the new number.
void CrossSeaTradeVoyageMod::getCrossSeaTradeUseItem(Reply done) {
    sendWithoutId(21745, {}, [done](const Value& reply) {
        beginHand(reply);
        itemMod().updateItemNum(tradeItemType, tradeItemId, reply["RemainCount"]);
        tell({"update_cross_trade_deal_trade_deal_item_num"});
        done(reply);
    });
}

void CrossSeaTradeVoyageMod::getCrossSeaTradeEnterDealCity(const Value& cityId, Reply done) {
    sendWithoutId(21734, {{"CityId", cityId}}, [done](const Value& reply) {
        takeIntoHand(reply, {"CityItems", "TradeMoney", "CityId"});
        done(reply);
    });
}

void CrossSeaTradeVoyageMod::getCrossSeaTradeBuyGoods(
    const Value& goodsId, std::int64_t count, std::int64_t unitPrice, Reply done) {
    deal(21735, goodsId, count, unitPrice, std::move(done));
}

void CrossSeaTradeVoyageMod::getCrossSeaTradeSellGoods(
    const Value& goodsId, std::int64_t count, std::int64_t unitPrice, Reply done) {
    deal(21736, goodsId, count, unitPrice, std::move(done));
}

// Buying and selling differ only in the action number. Either way the reply brings the new goods
// and money, which replace those of the hand.
void CrossSeaTradeVoyageMod::deal(
    int action, const Value& goodsId, std::int64_t count, std::int64_t unitPrice, Reply done) {
    sendWithoutId(
        action, {{"ItemId", goodsId}, {"ItemNum", count}, {"ItemPrice", unitPrice}}, [done](const Value& reply) {
            takeIntoHand(reply, {"Items", "TradeMoney"});
            tell({holdChanged});
            done(reply);
        });
}

void CrossSeaTradeVoyageMod::getCrossSeaTradeDealEvent(
    const Value& eventType, const Value& eventId, int choiceType, Reply done) {
    sendWithoutId(21733, {{"EventType", eventType}, {"EventId", eventId}, {"ChoiceType", choiceType}},
        [done](const Value& reply) {
            // The old morale goes into the reply's own hand record and reaches the store together
            // with the new one.
            noteOldMorale(reply["CrossTradeSeaRoleHand"]);
            route(reply);
            tell({moneyChanged});
            done(reply);
        });
}

void CrossSeaTradeVoyageMod::getCrossSeaTradeBlessing(const Value& blessId, Reply done) {
    sendWithoutId(21732, {{"BlessId", blessId}}, [this, done](const Value& reply) {
        takeIntoHand(reply, {"Items", "IsBless"});
        setCrossSeaLocalEventType(true);
        setCrossSeaLocalIntelligence(true);
        // Only none and false count as no, so a balance of 0 is still written.
        if (const Value gold = reply["GameGold"]) roleMod().updateResource("Golds", gold);
        tell({"cross_sea_trade_update_goods_event", "update_trade_map_event_tag"});
        done(reply);
    });
}

void CrossSeaTradeVoyageMod::getCrossSeaTradeBuyCapacity(std::int64_t count, Reply done) {
    // Sends the capacity known here along with the number bought. The stored one changes only with
    // the reply.
    sendWithoutId(21739, {{"Num", count}, {"Capacity", hand()["Capacity"].integer()}}, [done](const Value& reply) {
        takeIntoHand(reply, {"Capacity", "TradeMoney"});
        tell({"update_cross_trade_deal_show_hide_addBtn", holdChanged, moneyChanged});
        // Told only when the new capacity is exactly NEED_CAPACITY, not whenever it is above.
        if (reply["Capacity"] == getConstantValue("NEED_CAPACITY")) tell({"cross_sea_trade_upgrade_ship"});
        done(reply);
    });
}

void CrossSeaTradeVoyageMod::getCrossSeaTradeBuyMorale(std::int64_t count, Reply done) {
    const Value fields{{"Morale", hand()["Morale"].integer()}, {"Num", count}, {"CityId", hand()["CityId"].integer()}};
    sendWithoutId(21740, fields, [done](const Value& reply) {
        // Without a hand record in the reply, the old morale is written straight into the stored
        // hand. This has to come before takeIntoHand replaces Morale: buying from 60 up to 80
        // leaves `oldMorale` 60 and Morale 80.
        noteOldMorale(reply["CrossTradeSeaRoleHand"] ? reply["CrossTradeSeaRoleHand"] : hand());
        takeIntoHand(reply, {"Morale", "TradeMoney"});
        tell({"cross_sea_trade_morale_bar_effect9", moneyChanged});
        done(reply);
    });
}

// The hand is updated, not removed. Its CitySets and TradeMoney are what
// getCrossSeaTradeSettlementValue grades.
void CrossSeaTradeVoyageMod::getCrossSeaTradeMarkEnd(Reply done) {
    sendWithoutId(21738, {}, [done](const Value& reply) {
        takeIntoHand(
            reply, {"IsConcludeHand", "CityItems", "TradeMoney", "StartCityId", "CitySets", "EndCityId", "CityId"});
        done(reply);
    });
}

void CrossSeaTradeVoyageMod::getCrossSeaTradeContinueRound(const Value& nextCityId, Reply done) {
    // Names the round being left, or 1 if the hand has none yet.
    sendWithoutId(
        21737, {{"CityId", nextCityId}, {"RoundId", hand()["RoundId"].integer(1)}}, [this, done](const Value& reply) {
            noteOldMorale(reply["CrossTradeSeaRoleHand"]);
            // Like the morale above, the old money has to be read before routing replaces the
            // role's record. It travels inside the new record, so both arrive together.
            if (const Value own = reply["CrossTradeRole"]; own.isTable())
                own.set("OldTradeMoney", role()["CrossTradeRole"]["TradeMoney"]);
            route(reply);
            setCrossSeaLocalEventType(true);
            setCrossSeaLocalIntelligence(true);
            tell({"cross_sea_trade_update_goods_event"});
            // A sell log in the reply marks the end of the hand. The flag is set after routing and
            // before the map's event below, and stays until beginHand removes it.
            if (reply["CrossTradeSeaRoleSellLog"]) role().set("endTradeFlag", true);
            tell({"update_trade_map_event_tag", moneyChanged, "cross_sea_trade_update_turn_back"});
            // Sent by itself because `tell` passes no arguments.
            eventManager().dispatchEvent("cross_sea_trade_deal_show_hide_ui", 1);
            done(reply);
        });
}

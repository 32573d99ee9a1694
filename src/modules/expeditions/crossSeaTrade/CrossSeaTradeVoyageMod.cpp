// How a hand stands: its round, its event, its intelligence.
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeVoyageMod.h"
#include "configs/CfgManager.h"
#include "modules/expeditions/crossSeaTrade/market.h"
#include "modules/expeditions/crossSeaTrade/stores.h"
#include "modules/timed/tableRows.h"
#include "runtime/Switches.h"
#include "tools/firstOf.h"

using namespace crossSeaTrade;

namespace {
Value event() { return role()["CrossTradeSeaRoleEvent"]; }

// The type of this round's event if the list of client constants has it.
Value eventTypeAmong(const char* list) {
    return containsId(clientConstant(list), event()["EventType"]) ? event()["EventType"] : Value();
}
}

// Any one of three things makes the round the last: the hand was marked to end, morale is at zero
// or below, or the round number equals the configured count. A hand without a round number counts
// as being in round 1.
bool CrossSeaTradeVoyageMod::getCrossSeaTradeLastRoundFlag() const {
    return hand()["IsConcludeHand"] == 1 || hand()["Morale"].number() <= 0 ||
           hand()["RoundId"].integer(1) == getConstantValue("TRADE_ROUND_OF_HAND").integer();
}

// Goods that are sold out keep an entry with count 0, and the test relies on it. In the last
// round, Items with one entry of count 0 gives true, since there is an entry and the used capacity
// is 0. Items without entries gives false. Before the last round the hold isn't looked at.
bool CrossSeaTradeVoyageMod::getCrossSeaTradeCanSettlementFlag() const {
    return !getCrossSeaTradeLastRoundFlag() || (hand()["Items"].size() > 0 && getCrossSeaTradeUsedCapacity() == 0);
}

// Each key falls back by itself to that of this round's event, so a caller may give both, one or
// neither.
Value CrossSeaTradeVoyageMod::getTcCrossTradeSeaEventCfg(const Value& eventType, const Value& eventId) const {
    return configRow("TcCrossTradeSeaEventCfg", {{"EventType", firstOf({eventType, event()["EventType"]})},
                                                    {"EventId", firstOf({eventId, event()["EventId"]})}});
}

Value CrossSeaTradeVoyageMod::getCrossTradeShowDealEventFlag() const {
    return eventTypeAmong("DEAL_EVENT_TABLE") && event()["EventStatus"] == 0 ? event() : Value();
}

Value CrossSeaTradeVoyageMod::getCrossSeaTradeNeedShowMapEvent() const {
    return eventTypeAmong("EVENT_IN_THE_MAP_TABLE");
}

// An empty value is stored when the event is to be hidden, and also when its type isn't in the
// city table.
void CrossSeaTradeVoyageMod::setCrossSeaLocalEventType(bool isShown) const {
    crossSeaTradeMod().setLocalData("EventType", isShown ? eventTypeAmong("EVENT_IN_THE_CITY_TABLE") : Value());
}

// Entries count from 1, so this reads the first part of the fifth entry of the event's data.
bool CrossSeaTradeVoyageMod::getSeaTradePiratesNotGoodsFlag() const {
    constexpr int spoilsAt = 5;
    return event()["EventData"][spoilsAt][1].size() == 0;
}

bool CrossSeaTradeVoyageMod::getCrossSeaTradeMoraleBtnShowFlag() const {
    return isSameId(role()["CrossTradeSeaRoleMoraleInfo"]["CityId"], hand()["CityId"]);
}

bool CrossSeaTradeVoyageMod::getCrossSeaTradeIntelligenceFlag() const {
    return role()["CrossTradeSeaRoleMoraleInfo"].size() > 0 || role()["CrossTradeSeaRoleItemInfo"].size() > 0 ||
           hand()["ReduceMorale"].number() != 0;
}

// Two conditions meet here: there is something to tell, and setCrossSeaLocalIntelligence has
// allowed the box to open.
bool CrossSeaTradeVoyageMod::getCrossSeaTradeShowIntelligenceBoxFlag() const {
    return getCrossSeaTradeIntelligenceFlag() && crossSeaTradeMod().getLocalData()["Intelligence"];
}

void CrossSeaTradeVoyageMod::setCrossSeaLocalIntelligence(bool mayOpen) const {
    crossSeaTradeMod().setLocalData("Intelligence", mayOpen);
}

Value CrossSeaTradeVoyageMod::getTcCrossTradeSeaBlessCfg() const { return configTable("TcCrossTradeSeaBlessCfg"); }

Value CrossSeaTradeVoyageMod::getCrossSeaTradeCityDialog() const {
    const Value lines = cfgManager().contents("CROSS_SEA_TRADE")["DEAL_DIALOG"];
    return joined({lines[hand()["CityId"].integer()], lines["DEFAULT"]});
}

Value CrossSeaTradeVoyageMod::getCrossSeaTradeArrowEffect() const {
    return clientConstant("ARROW_EFFECT_CFG")[switches().i18n["CROSS_SEA_TRADE_DEAL_ID"].integer(1)];
}

// Places 1 and 2 of the row are the ends of the route, place 3 is handed back as it is. With y
// growing downwards, a way from (100, 300) to (160, 250) has right 60 and down -50, thus upRight.
// A level way counts as upward, a way straight up as upRight, but one straight down has no
// heading.
std::pair<CrossSeaTradeVoyageMod::Heading, Value> CrossSeaTradeVoyageMod::getCrossSeaTradeShipToward(int route) const {
    const Value way = clientConstant("SHIP_POSE_CFG")[route];
    if (!way) return {Heading::none, {}};
    const double right = way[2]["x"].number() - way[1]["x"].number(),
                 down = way[2]["y"].number() - way[1]["y"].number();
    if (down <= 0) return {right >= 0 ? Heading::upRight : Heading::upLeft, way[3]};
    return {right > 0 ? Heading::downRight : right < 0 ? Heading::downLeft : Heading::none, way[3]};
}

// Short ways to the trade's stores, for its subjects and screens.
#pragma once
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeMod.h"
#include "modules/expeditions/crossSeaTrade/tables.h"

namespace crossSeaTrade {
inline Value activity() { return crossSeaTradeMod().getActivityData(); }
inline Value role() { return crossSeaTradeMod().getRoleData(); }
inline Value hand() { return role()["CrossTradeSeaRoleHand"]; }    // one voyage

inline void route(const Value& reply) { crossSeaTradeMod().updateSpecValueTo(reply); }

// The nested role data goes second, so it is what is written last if both carry the same record.
inline void routeWithRole(const Value& reply) {
    route(reply);
    route(reply["TradeRoleData"]);
}

// Events go out in the order given, at once. Store the data first, or the listeners read the old
// state.
inline void tell(std::initializer_list<const char*> events) {
    for (const char* event : events) eventManager().dispatchEvent(event);
}
}

/*
 * Wraps the handler of each request, so that an answer outlasting its sea is stripped of sea data
 * first.
 */
#include "modules/expeditions/crossSeaTrade/TradeCitySubject.h"

#include "modules/expeditions/crossSeaTrade/CrossSeaTradeMod.h"
#include "modules/timed/lateReplies.h"
#include "value/lists.h"

void TradeCitySubject::send(int action, Value fields, Agreed agreed, Reply failed) {
    const auto withhold = [](const Value& reply) {
        // Sea data may lie at the top or under TradeRoleData.
        for (const Value& told : {reply, tableOr(reply["TradeRoleData"])}) CrossSeaTradeMod::removeSea(told);
    };
    Module::send(
        action, std::move(fields), outlastingEvent(crossSeaTradeMod(), std::move(agreed), withhold), std::move(failed));
}

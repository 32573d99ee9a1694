// What something costs is told here, before it is taken: below a button and in its question, where it stands for
// "{price}". A price is an item with its count, {type, id, count}; gold is one, too.
#pragma once
#include "scene/page/boxes.h"

namespace page {
Value goldPrice(const Value& count);          // none of no count
std::string priceText(const Value& price);    // "300 Gold"; of a price that is not known "gold"
std::string lackOf(const Value& costs);       // names the first of which the player has too few, and its source

// "5 Iron", also of a currency that is no item.
std::string amountOf(const std::string& thing, const Value& count);

// A question that names a known "{price}" can be silenced for the day. One that also asks about a loss fills it in itself.
Action withPrice(Action action, const Value& price);
Question withPrice(Question asked, const Value& price);

// The same with the first of the costs, and it is grey while one is lacking. A `refusal` that it has already goes first.
Action priced(Action action, const Value& costs);
inline Action priced(Action action, const Value& type, const Value& id, const Value& count) {
    return priced(std::move(action), Value::list({Value::list({type, id, count})}));
}

// What a request takes, such as GrandCouncilMod::addSeat, where no table tells it. The server may name it among its
// settings; none if it does not. Such a price is told, and never a reason to refuse.
Value priceOf(int request);
}

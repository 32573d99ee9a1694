// The buttons with which the special track of an event's pass is bought.
#pragma once
#include "modules/timed/passCard.h"
#include "scene/page/Row.h"

// Those that are for sale and would still add something to the unlock that was bought.
std::vector<page::Action> passOffers(PassUnlocks unlocks, const Value& bought);

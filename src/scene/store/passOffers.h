// The buttons with which the special track of an event's pass is bought.
#pragma once
#include "modules/timed/EventModule.h"
#include "modules/timed/passCard.h"
#include "scene/store/buyButton.h"

struct PassSale {
    PassUnlocks unlocks;              // by the numbers under which they are sold
    std::function<Value()> bought;    // the unlock that the player has; none before
    const EventModule& event;         // every edition sells its pass under the same product
    store::Rule isOnOffer;
};

// Those that would still add something to the unlock that was bought.
std::vector<page::Action> passOffers(const PassSale& sale);

// The buttons with which the special track of an event's pass is bought.
#pragma once
#include "modules/timed/EventModule.h"
#include "modules/timed/passCard.h"
#include "modules/timed/phases.h"
#include "scene/store/buyButton.h"

struct PassSale {
    PassUnlocks unlocks;            // as the card names them
    std::function<Value()> card;    // as `passCard` makes it
    int rowCount;
    const EventModule& event;    // every edition sells its pass under the same product
    std::function<PlayTimes()> times;
    store::Rule isOnOffer;
    std::optional<PassUnlocks> soldAs = {};    // under these numbers, if they are others
};

// Those that would still add something to the unlock that was bought, and to the cheaper one.
std::vector<page::Action> passOffers(const PassSale& sale);

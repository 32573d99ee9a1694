// What the player has paid for and not received, and would pay for again.
#pragma once
#include "modules/store/recharge/RechargeMod.h"

struct WaitingOrders {
    Value noted = Value::table();     // this ruler's, for the very same thing or one that excludes it
    Value unseen = Value::table();    // the same, delivered in this session by a reply that was lost
    // Those of the same product id of which this device knows nothing: they may be another ruler's, for another amount
    // or for an earlier event.
    Value unknown = Value::table();
    // Payments of this ruler of which the publisher has never told what came of them, and the player has not heard.
    Value begun = Value::table();
};

// By the device's notes alone.
WaitingOrders getNotedOrders(const Product& product, const Value& rivals);

// `rivals` are the ids of products that exclude this one. Where the player can have only so many, an order counts even
// while the server does not know it yet. `done` does not run if the server refuses its lists.
void findWaitingOrders(
    const Product& product, const Value& rivals, bool isLimited, Callback<const WaitingOrders&> done);

// What the three kinds of auction have alike.
#pragma once
#include "modules/expeditions/crossSeaAuction/CrossSeaAuctionMod.h"
#include "modules/expeditions/crossSeaAuction/orders.h"
#include "modules/timed/EventSubject.h"

namespace crossSeaAuction {
// A bidder is a list; these are its positions.
namespace bidder {
inline constexpr int nickName = 1, price = 2, serverId = 3, roleId = 4, smallHead = 5, head = 10, clothesColours = 11;
}

struct Bid {
    Value orderId = {};    // an ascending bid is for the order that was viewed last
    Value lotId;
    std::int64_t tradeMoney;
    int bidType = 1;            // of an ascending one
    std::int64_t lotNum = 1;    // of a descending purchase
};

// How the items of an order are asked for.
struct Viewing {
    bool withRanks = false;    // results that come with it name their winners
    int isPush = 1;
};

class Subject : public EventSubject<crossSeaAuctionMod> {
protected:
    static Value ownRecord(Key name) { return crossSeaAuctionMod().getAuctionRoleData()[name]; }
    static Value orRunning(const Value& orderId) { return orderId ? orderId : getAuctionOrderIdByTime(); }
    static void takeRole(const Value& reply) { crossSeaAuctionMod().setAuctionRoleData(reply["AuctionRole"]); }

    // Queues the results of a view's reply. One without items is told to the player, and nothing else is to be taken.
    static bool takeView(const Value& reply, bool withRanks, bool hasItems);
};

Value getAuctionItemList(const Value& type);    // copies, in the order in which they are shown
}

/*
 * Handles the part of a view's reply that the kinds of auction share, and picks the lots of the
 * kind asked for. An unknown type gets an empty table, so callers can loop over the answer without
 * a test.
 */
#include "modules/expeditions/crossSeaAuction/Subject.h"

#include "configs/CfgManager.h"
#include "modules/expeditions/crossSeaAuction/AscendingAuctionMod.h"
#include "modules/expeditions/crossSeaAuction/AuctionResultMod.h"
#include "modules/expeditions/crossSeaAuction/DescendingAuctionMod.h"
#include "modules/expeditions/crossSeaAuction/SealedAuctionMod.h"

namespace crossSeaAuction {
bool Subject::takeView(const Value& reply, bool withRanks, bool hasItems) {
    constexpr int nothingOnSale = 12;
    // Results are taken first, since they count even when nothing is on sale.
    auctionResultMod().takeResults(reply, withRanks);
    if (hasItems) takeRole(reply);
    else toast(cfgManager().contents("CROSS_SEA_TRADE")["AUCTION_TIPS"][nothingOnSale].text());
    return hasItems;
}

Value getAuctionItemList(const Value& type) {
    if (type == AUCTION_TYPE::NORMAL) return ascendingAuctionMod().lots();
    if (type == AUCTION_TYPE::UNKNOWN) return sealedAuctionMod().lots();
    return type == AUCTION_TYPE::DEPRECIATE ? descendingAuctionMod().lots() : Value::table();
}
}

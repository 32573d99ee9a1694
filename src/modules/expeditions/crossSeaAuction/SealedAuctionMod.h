// The sealed auction: every player bids once on each item, in secret. The money of a standing bid is bound.
#pragma once
#include "modules/expeditions/crossSeaAuction/Subject.h"

class SealedAuctionMod : public crossSeaAuction::Subject {
public:
    Value getUnknownAuctionData() const { return *store; }    // {SealList, SealInfo, OrderId}
    void setUnknownAuctionData(const Value& fields, bool reset = false) {
        CrossSeaAuctionMod::fill(*store, fields, reset);
    }
    Value lots() const;

    // Without an order it is the running one.
    std::int64_t getSelfBidUnknownLotPrice(const Value& lotId, const Value& orderId = {}) const;
    Value getSelfBidUnknownLotList(const Value& orderId = {}) const;    // {LotId, Price}

    void requestUnknownAuctionViewData(
        Reply done, Reply failed, const Value& orderId, const Value& lotId, crossSeaAuction::Viewing how = {});
    void requestUnknownAuctionBid(const crossSeaAuction::Bid& bid, Reply done, Reply failed = {});

private:
    void init() override { store.clear(); }

    KeptForEvent<Value> store{*this};
};

inline SealedAuctionMod& sealedAuctionMod() { return module<SealedAuctionMod>(); }

// The descending auction: a stock of each item is sold at a price that falls step by step to a floor.
#pragma once
#include "modules/expeditions/crossSeaAuction/Subject.h"

class DescendingAuctionMod : public crossSeaAuction::Subject {
public:
    Value lots() const;                   // the scarcest first
    void takeStock(const Value& told);    // of a reply or a push, in whatever order they come

    // `timeSec` is {start, end}. The server is sent this price and checks it. None without a row.
    static std::optional<std::int64_t> getDepreciateItemPriceByTime(
        const Value& itemCfg, const Value& timeSec, std::optional<std::int64_t> time = {});
    // Seconds to the next step, or before the start to the start; 0 for a price without steps.
    static std::int64_t getNextReduceSec(std::int64_t start, std::optional<std::int64_t> time, const Value& itemCfg);
    std::int64_t getSelfDepreciateItemByNum(const Value& orderId, const Value& lotId) const;

    void requestDepreciateAuctionViewData(Reply done);
    // `done` also runs for a reply with `BuyStat` 1, by which nothing was bought.
    void requestDepreciateAuctionBid(const crossSeaAuction::Bid& bid, Reply done, Reply failed = {});
    static bool wasNotBought(const Value& reply) { return reply["BuyStat"] == 1; }

private:
    void init() override { store.clear(); }

    KeptForEvent<Value> store{*this};
};

inline DescendingAuctionMod& descendingAuctionMod() { return module<DescendingAuctionMod>(); }

// The ascending auction: its items come up one after another, the highest bid leads, and late bids extend the bidding.
// Gold buys the seats of honour beside it.
#pragma once
#include "modules/expeditions/crossSeaAuction/Subject.h"

class AscendingAuctionMod : public crossSeaAuction::Subject {
public:
    // {LotList, OrderId, LotId, SuccessLotCount, SeatList, DelayTimeList}; none before the first view
    Value getNormalAuctionData() const { return state->order; }
    Value lots() const;    // timed, each with `LotCfg`, `NormalSec` and `SortIndex`
    static Value getCurrentShowAuctionItem(const Value& lots, std::optional<std::int64_t> time = {});

    enum class NORMAL_AUCTION_STATUS { WAIT_OPEN = 1, IS_AUCTION, WAIT_PACK, WAIT_TASK, FINAL_END, FAIL_END };
    struct LotState {
        NORMAL_AUCTION_STATUS status;
        std::int64_t left = 0, extensions = 0;
    };
    LotState getAuctionItemStatus(const Value& lot, std::optional<std::int64_t> time = {});
    // Unless it is forced, only a count that is held is raised.
    void setNormalAuctionDelayTimeByLotId(const Value& lotId, const Value& count, bool force = false);

    // Each item has its own leader. Without an item it is the one of the last view.
    void setFirstRoleInfo(const Value& bidder, bool force = false, const Value& lotId = {});
    Value getFirstRoleInfo(const Value& lotId = {}) const;    // {NickName, Money, SmallHead, RoleGuid}
    std::int64_t getCurrentNormalAuctionPrice(const Value& lotRow) const;
    std::int64_t getSelfBidPriceByLotId(const Value& orderId, const Value& lotId) const;
    // {FirstRoleInfo, LotDelayTime} of a reply or a push, in whatever order they come.
    void takeBid(const Value& orderId, const Value& lotId, const Value& told);

    // Seats {SeatId, Gold, RoleGuid}. The setters tell whether anything changed.
    bool setVipSeatData(const Value& seat, bool force = false);
    bool setVipSeatDataList(const Value& seats, bool reset = false);
    Value getVipSeatDataBySeatId(const Value& seatId) const;
    Value getSelfVipSeatId() const;

    void requestNormalAuctionViewData(Reply done, crossSeaAuction::Viewing how = {});
    void requestNormalAuctionBid(const crossSeaAuction::Bid& bid, Reply done, Reply failed = {});
    void requestEntranceVipSeat(const Value& seatId, std::int64_t gold, Reply done);
    void requestNormalAuctionSendMsg(const Value& phraseId, Reply done);

private:
    struct State {
        Value order;
        Value leaders = Value::table();    // by item
    };
    void init() override { state.clear(); }
    Value store() { return state->order = tableOr(state->order); }
    std::string keyOf(const Value& lotId) const { return (lotId ? lotId : state->order["LotId"]).text(); }

    KeptForEvent<State> state{*this};
};

inline AscendingAuctionMod& ascendingAuctionMod() { return module<AscendingAuctionMod>(); }

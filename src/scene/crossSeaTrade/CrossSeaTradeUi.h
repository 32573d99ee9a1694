// The pages and boxes of the trade and its auction house that modules and other screens open.
// Sources: actionMainDialog.cpp, auctionBoxes.cpp, citiesTab.cpp, seaTabs.cpp
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/value.h"

class CrossSeaTradeUi {
public:
    void createLeaderBoard(const Value& board);    // {key, rankList}
    void cityRateChange(const Value& change);      // after an appointment; none: nothing is shown
    void actionMainDialog();                       // the auction house

    // `next` runs once when the box has gone, however it went.
    void getBoxPopup(std::string_view key, Callback<> next = {});    // "ineligible_box", "common_auction_bid_fail"
    void getNormalAuctionItemsPopups(const Value& award, const Value& price, Callback<> next);
    void showFailNormalAuctionItemPopups(const Value& sale, Callback<> next);    // {Award, NickName, ServerId, GoldNum}
    void getUnknownAuctionItemsPopups(const Value& wins, Callback<> next);       // {Award, GoldNum} each
    void createUnknownBidResultBoxView(const Value& winners, Callback<> next);    // {Award, RoleInfo, IsSelf} each
    void getCommonAuctionSucceedPopups(const Value& awards, Callback<> next);
    void createAuctionRecordView(const Value& orderId, int logType, Callback<> next = {});
};

inline CrossSeaTradeUi& crossSeaTradeUi() { return module<CrossSeaTradeUi>(); }

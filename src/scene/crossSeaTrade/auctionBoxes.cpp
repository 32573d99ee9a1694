// The results and records of the auction house.
#include "modules/expeditions/crossSeaAuction/Subject.h"
#include "scene/crossSeaTrade/CrossSeaTradeUi.h"
#include "scene/crossSeaTrade/tradeTabs.h"
#include "tools/displayNames.h"

using namespace page;
using namespace crossSeaAuction;
using tradePage::text;
using tradePage::withAmount;

namespace {
Row saleRow(const Value& award, const Value& buyer, bool isOwn) {
    return {.icon = Icon::item(award),
        .title = itemName(award),
        .detail = getServerName(buyer[bidder::serverId], buyer[bidder::nickName].text(common("NAMELESS"))),
        .note = amount(buyer[bidder::price]),
        .isMarked = isOwn};
}

void showBids(Sheet& sheet) {
    sheet.rows(sheet.fetched["BidList"], [](const Value& bid) {
        return Row{.title = getServerName(bid[bidder::serverId], bid[bidder::nickName].text(common("NAMELESS"))),
            .note = amount(bid[bidder::price])};
    });
}

// The bids are asked for only when the box opens, and showBids then reads them from the sheet's
// fetched reply. The lot's name serves as title.
Action bidsButton(const Value& orderId, const Value& lotId, const std::string& name) {
    const auto ask = [=](const Done& done) {
        crossSeaAuctionMod().requestSingeAuctionRecordDetails(orderId, lotId, done);
    };
    return {text("BIDS"), [=] { openBox({.title = name, .tabs = {{.show = showBids}}, .fetch = ask}); }, Action::plain};
}

// Walks through today's orders of the type and keeps the last one that has begun: with two begun
// and a third still waiting, it is the second. If none has begun, the first stays; without any
// order the result is empty. This relies on the list being in order of time.
Value lastOrderOf(int type) {
    Value last;
    for (const Value& order : filtered(getTodayOrderList(), {{"AuctionType", type}}).items())
        if (!last || getAuctionStatusByOrderId(order["OrderId"]).status != AUCTION_STATUS::WAIT_OPEN)
            last = order["OrderId"];
    return last;
}
}

// Every key but "ineligible_box" leads to the question about a sale without a win. On confirming,
// `next` is handed on to the record view and runs when that closes; on cancelling it is the
// question's own. It must not be given to both, or the queue behind it would move on twice.
void CrossSeaTradeUi::getBoxPopup(std::string_view key, Callback<> next) {
    constexpr int ownBids = 2;
    if (key == "ineligible_box") {
        notice({.text = text("CONQUER_FIRST", {{"{name}", crossSeaTrade::getCityName()}}), .closed = next});
        return;
    }
    question({.title = text("AUCTION_HOUSE"),
        .text = text("NOTHING_WON"),
        .confirm =
            [next] { crossSeaTradeUi().createAuctionRecordView(lastOrderOf(AUCTION_TYPE::UNKNOWN), ownBids, next); },
        .cancel = next});
}

// Wraps the single win into a list, so that one and several wins are told in the same way.
void CrossSeaTradeUi::getNormalAuctionItemsPopups(const Value& award, const Value& price, Callback<> next) {
    getUnknownAuctionItemsPopups(Value::list({Value{{"Award", award}, {"GoldNum", price}}}), std::move(next));
}

void CrossSeaTradeUi::getUnknownAuctionItemsPopups(const Value& wins, Callback<> next) {
    const Value awards = Value::table();
    double paid = 0;
    for (const Value& win : wins.items()) {
        // A win without an award adds no icon, but its price still counts in the sum.
        if (win["Award"]) awards.push(win["Award"]);
        paid += win["GoldNum"].number();
    }
    notice({.text = withAmount("WON_FOR", paid), .awards = awards, .closed = std::move(next)});
}

void CrossSeaTradeUi::showFailNormalAuctionItemPopups(const Value& sale, Callback<> next) {
    const Value values{{"{item}", itemName(sale["Award"])},
        {"{name}", getServerName(sale["ServerId"], sale["NickName"])}, {"{num}", amount(sale["GoldNum"])}};
    notice({.title = text("AUCTION_HOUSE"), .text = text("WENT_TO", values), .closed = std::move(next)});
}

void CrossSeaTradeUi::createUnknownBidResultBoxView(const Value& winners, Callback<> next) {
    const auto show = [winners](Sheet& sheet) {
        sheet.rows(
            winners, [](const Value& win) { return saleRow(win["Award"], win["RoleInfo"], bool(win["IsSelf"])); });
    };
    openBox({.title = text("WINNERS"), .tabs = {{.show = show}}, .closed = std::move(next)});
}

void CrossSeaTradeUi::getCommonAuctionSucceedPopups(const Value& awards, Callback<> next) {
    notice({.text = text("WON"), .awards = awards, .closed = std::move(next)});
}

// Shows an order's sales, each with a button for its bids. A log entry names only the lot, so the
// auction type is found once from the order and used to look up each award. logType goes unchanged
// into the request: the orders' tab passes 1, the box for a lost sale 2. No row is marked as the
// player's own here.
void CrossSeaTradeUi::createAuctionRecordView(const Value& orderId, int logType, Callback<> next) {
    const auto rowOf = [orderId, type = getAuctionTypeByOrderId(orderId)](const Value& sale) {
        Row row = saleRow(lotAward(type, sale["LotId"]), sale["RoleInfo"], false);
        row.actions = {bidsButton(orderId, sale["LotId"], row.title)};
        return row;
    };
    const auto show = [rowOf](Sheet& sheet) { sheet.rows(sheet.fetched["LogList"], rowOf); };
    const auto fetch = [=](Done done) { crossSeaAuctionMod().requestAuctionRecordData({orderId, logType}, done); };
    openBox({.title = text("RECORDS"), .tabs = {{.show = show}}, .fetch = fetch, .closed = std::move(next)});
}

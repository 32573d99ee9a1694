// The auction house. Every button holds the price that stood beside it when it was drawn, whatever is told meanwhile.
#include "modules/expeditions/crossSeaAuction/AscendingAuctionMod.h"
#include "modules/expeditions/crossSeaAuction/AuctionResultMod.h"
#include "modules/expeditions/crossSeaAuction/DescendingAuctionMod.h"
#include "modules/expeditions/crossSeaAuction/SealedAuctionMod.h"
#include "modules/expeditions/crossSeaAuction/messages.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/tableRows.h"
#include "scene/crossSeaTrade/CrossSeaTradeUi.h"
#include "scene/crossSeaTrade/tradeTabs.h"
#include "scene/page/boxButton.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/view/pieces.h"
#include "tools/clockTime.h"
#include "tools/time.h"

#include <deque>

using namespace page;
using namespace crossSeaAuction;
using tradePage::text;
using tradePage::withAmount;

namespace {
using LotStatus = AscendingAuctionMod::NORMAL_AUCTION_STATUS;
// Fired by followLots and listed in the page's fetchOn, so a change of lot leads to a new fetch.
constexpr const char* nextLotEvent = "cross_sea_auction_next_lot";

// What a visit has seen.
struct Floor {
    // hearSaid keeps this at five lines at most.
    std::deque<std::string> said;    // the latest first
    // The LotId seen at the last tick, empty until the first one.
    Value lotOnShow;
};
using SharedFloor = std::shared_ptr<Floor>;

std::int64_t purse() { return crossSeaAuctionMod().getTradeMoneyByAuctionType(); }
// An empty text means the price can be paid, and the buttons take it as no refusal. The exact sum
// is enough: a purse of 100 covers a price of 100.
std::string lackOf(std::int64_t price) { return purse() < price ? common("LACK", {{"{name}", text("MONEY")}}) : ""; }
Value orderOf(int type) { return getNextOrderTimeByAuctionType(type).order; }
Row lotRow(const Value& award) { return {.icon = Icon::item(award), .title = itemName(award)}; }

// Binds the purse check to typeSum, which refuses a sum below `least` first and only then asks
// lackOf about the sum typed.
void typeBid(const std::string& title, std::int64_t least, Callback<std::int64_t> chosen) {
    tradePage::typeSum(title, least, lackOf, std::move(chosen));
}

// Both ways to bid start from the same `least`: one offers exactly that, the other lets the player
// type that much or more. They share one refusal, so they are barred together.
std::vector<Action> bidButtons(const Value& lot, const Value& leader) {
    constexpr int byStep = 1, byOwnSum = 2, stepsInPrice = 20;
    const Value id = lot["LotId"], row = lot["LotCfg"];
    const std::int64_t price = ascendingAuctionMod().getCurrentNormalAuctionPrice(row);
    // Without a leader the price itself is a valid bid. With one, a step is added: AddPrice, or a
    // twentieth of the price where the row has none, and at least 1. A price of 1000 then asks for
    // 1050, while a price of 10 gives 10 / 20 = 0, is raised to 1 and asks for 11.
    const std::int64_t least =
        leader ? price + std::max<std::int64_t>(row["AddPrice"].integer(price / stepsInPrice), 1) : price;
    const std::string name = itemName(row["AwardList"][1]);
    // The test for leading comes before the purse, so a leader is told so even when short of
    // money.
    const std::string refusal = isSameId(leader["RoleGuid"], roleMod().getRid()) ? text("YOU_LEAD") : lackOf(least);
    const auto bid = [id](std::int64_t sum, int type, const Done& done) {
        ascendingAuctionMod().requestNormalAuctionBid({.lotId = id, .tradeMoney = sum, .bidType = type}, done);
    };
    // `done` goes with the request that follows the picker, not with the opening of the picker.
    const auto bidMore = [=](const Done& done) {
        typeBid(name, least, [=](std::int64_t sum) { bid(sum, byOwnSum, done); });
    };
    // Only the fixed bid asks a question first, since one tap would spend the money; the other
    // already has the picker in between.
    return {{.label = text("BID_MORE"), .run = bidMore, .style = Action::plain, .refusal = refusal},
        {.label = text("BID"),
            .run = [=](const Done& done) { bid(least, byStep, done); },
            .refusal = refusal,
            .question = text("BID_FOR", {{"{num}", amount(least)}, {"{name}", name}})}};
}

// The status decides what the row offers: a countdown, the bid buttons, a way to ask for the
// result, or just a note. The price and leader read here go into the buttons, so a later push
// shows only when the row is drawn again.
Row ascendingRow(const Value& lot) {
    const auto [status, left, extensions] = ascendingAuctionMod().getAuctionItemStatus(lot);
    const Value leader = ascendingAuctionMod().getFirstRoleInfo(lot["LotId"]);
    Row row = lotRow(lot["LotCfg"]["AwardList"][1]);
    row.detail = leader ? text("LEADS", {{"{name}", leader["NickName"]}, {"{num}", amount(leader["Money"])}})
                        : withAmount("STARTS_AT", lot["LotCfg"]["MinPrice"]);
    // The starting price matters only before and during the sale. A lot that ended without a
    // leader therefore shows no detail.
    if (!leader && status != LotStatus::WAIT_OPEN && status != LotStatus::IS_AUCTION) row.detail.clear();
    row.isMarked = status == LotStatus::IS_AUCTION;
    // Both ids are taken now, so that the request made later names the order this row was drawn
    // from.
    const Value id = lot["LotId"], order = ascendingAuctionMod().getNormalAuctionData()["OrderId"];
    const auto askResult = [id, order](Done done) {
        crossSeaAuctionMod().requestSingeAuctionAward(order, id, done.thenFetch());
    };
    switch (status) {
    case LotStatus::WAIT_OPEN: row.note = common("OPENS_IN") + " " + formatTime(left); break;
    case LotStatus::IS_AUCTION:
        row.note = formatTime(left);
        // Without its table row a lot has no price to work from, so it keeps only the time left.
        if (lot["LotCfg"]) row.actions = bidButtons(lot, leader);
        break;
    case LotStatus::FINAL_END: row.note = text("SETTLED"); break;
    case LotStatus::FAIL_END: row.actions = {{text("RESULT"), askResult}}; break;
    // Whatever status is not named above is shown as waiting for its result.
    default: row.note = text("SETTLING");
    }
    return row;
}

// Opens a box with one row for each phrase of the table; only a phrase's Id is sent, never free
// text. The button's own `done` is called at once, as opening the box needs no reply, while each
// phrase has a Done of its own that closes the box after sending.
void say(const Done& done) {
    Choice choice{.title = text("SAY")};
    for (const Value& phrase : configTable("TcCrossTradeAuctionChat").items()) {
        const auto send = [id = phrase["Id"]](const Done& said) {
            ascendingAuctionMod().requestNormalAuctionSendMsg(id, said.thenClose());
        };
        choice.rows.push_back({.title = phrase["Msg"].text(), .actions = {{common("SEND"), send}}});
    }
    choiceBox(choice);
    done();
}

void showAscending(Sheet& sheet, const Floor& floor) {
    sheet.rows(ascendingAuctionMod().lots(), ascendingRow);
    for (const std::string& line : floor.said) sheet.paragraph(line);
    sheet.button(boxButton(text("SEATS"), tradePage::seatsBox()));
    sheet.button({text("SAY"), say, Action::plain});
}

// A sealed lot takes one bid for each order: once an own bid is known, the row shows and marks it
// and has no button any more.
Row sealedRow(const Value& lot) {
    const Value id = lot["LotId"], order = sealedAuctionMod().getUnknownAuctionData()["OrderId"];
    const Value cfg = getAuctionItemLotCfg(AUCTION_TYPE::UNKNOWN, id);
    // A missing or zero MinPrice still asks for 1, because an own price of 0 stands for "no bid
    // yet" below.
    const std::int64_t least = std::max<std::int64_t>(cfg["MinPrice"].integer(), 1);
    const std::int64_t own = sealedAuctionMod().getSelfBidUnknownLotPrice(id, order);
    Row row = lotRow(cfg["AwardList"][1]);
    row.detail = own > 0 ? withAmount("OWN_BID", own) : withAmount("STARTS_AT", least);
    row.isMarked = own > 0;
    const auto bid = [=, name = row.title](const Done& done) {
        typeBid(name, least, [=](std::int64_t sum) {
            sealedAuctionMod().requestUnknownAuctionBid({.orderId = order, .lotId = id, .tradeMoney = sum}, done);
        });
    };
    if (own == 0 && cfg) row.actions = {{.label = text("BID"), .run = bid, .refusal = lackOf(least)}};
    return row;
}

void showPurchase(const Value& reply) {
    if (DescendingAuctionMod::wasNotBought(reply)) Module::toast(text("NOT_BOUGHT"));
    else awardBox({.awards = reply["AwardList"]});
}

// The price falls with time, so it is worked out from the clock at each drawing. Without a price
// the row stays at icon and name, and nothing can be bought.
Row descendingRow(const Value& lot) {
    const Value cfg = getAuctionItemLotCfg(AUCTION_TYPE::DEPRECIATE, lot["LotId"]);
    // The lot's own times count only if both are there; otherwise those of its order do. Either
    // way the list is counted from 1: the start at [1], the end at [2].
    const Value span = lot["StartTime"] && lot["EndTime"]
                           ? Value::list({dateToSec(lot["StartTime"]), dateToSec(lot["EndTime"])})
                           : getOrderTimeRangeByOrderId(lot["OrderId"]);
    Row row = lotRow(cfg["AwardList"][1]);
    const auto priced = DescendingAuctionMod::getDepreciateItemPriceByTime(cfg, span);
    if (!priced) return row;
    const std::int64_t price = *priced, stock = lot["LeftNum"].integer();
    const std::int64_t nextStep = DescendingAuctionMod::getNextReduceSec(span[1].integer(), {}, cfg);
    row.detail = withAmount("EACH", price) + "\n" + common("LEFT", {{"{num}", amount(stock)}});
    if (const auto bought = descendingAuctionMod().getSelfDepreciateItemByNum(lot["OrderId"], lot["LotId"]); bought > 0)
        row.detail += "    " + withAmount("BOUGHT", bought);
    // No further fall is announced once the lowest price is reached or no step is left.
    if (price > cfg["MinPrice"].integer() && nextStep > 0)
        row.note = text("FALLS_IN", {{"{time}", formatTime(nextStep)}});
    const auto textOf = [price](std::int64_t count) {
        // Multiplied as doubles, since a large price times a large count could overflow the
        // integer type.
        const std::string told = amountOf(text("MONEY"), double(price) * double(count));
        return common("COSTS", {{"{count}", count}, {"{price}", told}});
    };
    // The count is limited by stock and purse: with 250 in the purse, a price of 100 and 5 in
    // stock, 2 can be chosen. A price of 0 sets the purse's limit to 1 and so avoids a division by
    // zero.
    const Counting counting{textOf, row.icon, std::min(stock, price > 0 ? purse() / price : 1), row.title};
    const auto buy = [=](const Done& done) {
        pickCount(counting, [=](std::int64_t count) {
            // tradeMoney is the price of one piece, not the total; the number goes separately in
            // lotNum.
            descendingAuctionMod().requestDepreciateAuctionBid(
                {.orderId = lot["OrderId"], .lotId = lot["LotId"], .tradeMoney = price, .lotNum = count},
                done.thenFetch().after(showPurchase));
        });
    };
    // An empty stock is told before a lack of money.
    row.actions = {{.label = common(stock > 0 ? "BUY" : "SOLD_OUT"),
        .run = buy,
        .refusal = stock > 0 ? lackOf(price) : common("IS_SOLD_OUT")}};
    return row;
}

// An empty text means the hall is open. Otherwise it tells when the next order starts, or that
// none is left today. The hall's lock and its dot both rest on this.
std::string lockOf(int type) {
    const auto [status, order] = getNextOrderTimeByAuctionType(type);
    if (status == AUCTION_STATUS::IS_HOLD) return "";
    return order ? text("BEGINS_AT", {{"{time}", clockTime(order["StartTime"])}}) : text("OVER_TODAY");
}

// The frame that the three halls share: purse, countdown, dot and lock; the caller adds the lots
// and their request. The order is looked up inside each function instead of being captured, so a
// page left open moves on to the next order.
Tab hallTab(int type, std::function<void(Sheet&)> showLots, Deed fetchLots) {
    const auto show = [type, showLots](Sheet& sheet) {
        sheet.status(text("MONEY"), amount(purse()));
        sheet.countdown(common("ENDS_IN"), getOrderTimeRangeByOrderId(orderOf(type)["OrderId"])[2]);
        showLots(sheet);
    };
    const auto fetch = [type, fetchLots](const Done& done) {
        // Marks this order as visited before its lots are fetched; the dot below is asked for with
        // the same type and order.
        crossSeaAuctionMod().setAuctionBuildingClickStatus(type, orderOf(type)["OrderId"], true);
        // Results are shown only after the fetch, as the reply may have brought them.
        fetchLots(done.after([] { auctionResultMod().showAwardPopups(); }));
    };
    // A locked hall shows no dot, whatever its red status says.
    const auto hasDot = [type] {
        return lockOf(type).empty() && crossSeaAuctionMod().getAuctionBuildingRedStatus(type, orderOf(type)["OrderId"]);
    };
    const auto locked = [type] { return lockOf(type); };
    return {.label = getAuctionTypeName(type), .show = show, .fetch = fetch, .hasDot = hasDot, .locked = locked};
}

Row orderRow(const Value& order) {
    constexpr int allSales = 1;
    const auto view = [id = order["OrderId"]] { crossSeaTradeUi().createAuctionRecordView(id, allSales); };
    return {.title = getAuctionTypeName(order["AuctionType"]),
        .detail = clockTimes(order["StartTime"], order["EndTime"]),
        .actions = {{common("VIEW"), view, Action::plain}}};
}

void showOrders(Sheet& sheet) {
    sheet.rows(getTodayOrderList(), orderRow);
    // A negative id means there is no order whose purses could be looked into, so the button is
    // left out.
    if (getCapitalIntelligenceOrderId() >= 0) sheet.button(boxButton(text("PURSES"), tradePage::pursesBox()));
}

std::vector<Tab> tabsOf(const SharedFloor& floor) {
    const auto fetchSealed = [](Done done) {
        sealedAuctionMod().requestUnknownAuctionViewData(
            done, {}, orderOf(AUCTION_TYPE::UNKNOWN)["OrderId"], 0, {.withRanks = true});
    };
    return {hallTab(
                AUCTION_TYPE::NORMAL, [floor](Sheet& sheet) { showAscending(sheet, *floor); },
                [](Done done) { ascendingAuctionMod().requestNormalAuctionViewData(done, {.withRanks = true}); }),
        hallTab(
            AUCTION_TYPE::UNKNOWN, [](Sheet& sheet) { sheet.rows(sealedAuctionMod().lots(), sealedRow); }, fetchSealed),
        hallTab(
            AUCTION_TYPE::DEPRECIATE, [](Sheet& sheet) { sheet.rows(descendingAuctionMod().lots(), descendingRow); },
            [](Done done) { descendingAuctionMod().requestDepreciateAuctionViewData(done); }),
        {text("RECORDS"), showOrders}};
}

// The newest line goes in front and the oldest drops off the back: a sixth line pushes out the
// first. Long lines are cut so that one speaker can't fill the page.
void hearSaid(Floor& floor, const Value& data) {
    constexpr std::size_t mostLines = 5, longestLine = 120;
    const Value message = dealDataToMsgData(data, MsgType::chat);
    floor.said.push_front(
        clipped(text("SAID", {{"{name}", message["ServerNickName"]}, {"{text}", message["Msg"]}}), longestLine));
    if (floor.said.size() > mostLines) floor.said.pop_back();
}

// The next item's leader, and the last one's result, come with a new view.
void followLots(Floor& floor) {
    const Value onShow = AscendingAuctionMod::getCurrentShowAuctionItem(ascendingAuctionMod().lots())["LotId"];
    // The new id is stored before the comparison, so each change fires once. On the first tick
    // `before` is empty and nothing is fired, which spares a second fetch right after opening.
    // Going from a lot to none counts as a change, too.
    if (const Value before = std::exchange(floor.lotOnShow, onShow); before && before != onShow)
        eventManager().dispatchEvent(nextLotEvent);
}
}

// Each visit gets a Floor of its own, shared by the tab that draws it, the chat listener and the
// tick, and freed with the last of them. Pushes for bids and stock go straight into their modules
// without a request; the tick looks for the next lot and for results to show.
void CrossSeaTradeUi::actionMainDialog() {
    const auto floor = std::make_shared<Floor>();
    const auto hearBid = [](const Value& push) {
        ascendingAuctionMod().takeBid(push["data"]["OrderId"], push["data"]["LotId"], push["data"]);
    };
    const auto tick = [floor] {
        followLots(*floor);
        auctionResultMod().showAwardPopups();    // a view without items brings results, too
    };
    open({.title = text("AUCTION_HOUSE"),
        .tabs = tabsOf(floor),
        .rules = [] { notice({.title = text("AUCTION_HOUSE"), .text = text("AUCTION_RULES")}); },
        .fetchOn = {nextLotEvent},
        .hears = {{"push21763", hearBid}, {"push21764", [floor](const Value& push) { hearSaid(*floor, push["data"]); }},
            {"push21768", [](const Value& push) { descendingAuctionMod().takeStock(push["data"]); }}},
        .eachSecond = tick});
}

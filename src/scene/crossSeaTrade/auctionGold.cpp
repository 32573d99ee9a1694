// What gold buys in the auction house: a seat of honour, and a look into the others' purses.
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossSeaAuction/AscendingAuctionMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/crossSeaTrade/tradeTabs.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "tools/displayNames.h"
#include "value/lists.h"

#include <charconv>

using namespace page;

namespace tradePage {
namespace {
std::string nameOf(const Value& player) {
    return getServerName(player["ServerId"], player["NickName"].text(common("NAMELESS")));
}

// Whoever offers more than its holder gave takes the seat.
Row seatRow(const Value& seat) {
    const Value id = seat["SeatId"];
    const std::string title = text("SEAT", {{"{num}", id}});
    // With a minimum of 100, a free seat costs 100 and one paid with 150 costs 151. The larger of
    // the two holds, so a low earlier payment can't undercut the minimum.
    const std::int64_t paid = seat["Gold"].integer(),
                       least = std::max(crossSeaAuctionMod().getConstantValue("VIPS_SEAT_MIN_BID").integer(), paid + 1);
    // The sum is checked against the player's gold here, not against the trade money that the bids
    // use.
    const auto take = [=](const Done& done) {
        typeSum(
            title, least, [](std::int64_t sum) { return page::lackOf(Value::list({goldPrice(sum)})); },
            [=](std::int64_t sum) { ascendingAuctionMod().requestEntranceVipSeat(id, sum, done); });
    };
    const bool isOwn = isSameId(id, ascendingAuctionMod().getSelfVipSeatId());
    Row row{.icon = Icon::picture("glyph_crown"),
        .title = title,
        .detail = paid > 0 ? nameOf(seat) : text("SEAT_FREE"),
        .note = paid > 0 ? priceText(goldPrice(paid)) : "",
        .isMarked = isOwn};
    // The holder gets neither a price nor a button and so can't outbid himself.
    if (isOwn) return row;
    row.detail += "\n" + text("STARTS_AT", {{"{num}", priceText(goldPrice(least))}});
    row.actions = {{text("TAKE_SEAT"), take}};
    return row;
}

void showSeats(Sheet& sheet) {
    sheet.holding(ITEMTYPE::GAME_GOLD, 0);
    sheet.rows(ascendingAuctionMod().getNormalAuctionData()["SeatList"], seatRow);
}

Row purseRow(const Value& player) {
    const Value order = crossSeaAuction::getCapitalIntelligenceOrderId(), id = player["RoleGuid"];
    Row row{.icon = Icon::player(player), .title = nameOf(player), .isMarked = isSameId(id, roleMod().getRid())};
    // The own purse and those already unlocked are shown; all others offer the paid look instead.
    // Its reply triggers a new fetch, after which the row is drawn with the sum.
    if (row.isMarked || crossSeaAuctionMod().checkIsUnlockFundDetails(order, id)) {
        row.note = text("MONEY") + " " + amount(player["TradeMoney"]);
        return row;
    }
    const auto look = [=](const Done& done) {
        crossSeaAuctionMod().requestUnlockMoneyListDetails(order, id, done.thenFetch());
    };
    row.actions = {priced(
        {text("LOOK_INTO"), look}, ITEMTYPE::GAME_GOLD, 0, crossSeaAuctionMod().getConstantValue("RANK_SEE_GOLD_NUM"))};
    return row;
}
}

// Asks for a whole number and calls `chosen` only with one that is at least `least` and that
// lackOf has no objection to. The caller decides which currency lackOf checks.
void typeSum(const std::string& title, std::int64_t least, std::function<std::string(std::int64_t)> lackOf,
    Callback<std::int64_t> chosen) {
    const auto check = [=](const std::string& typed) {
        std::int64_t sum = 0;
        const auto [end, error] = std::from_chars(typed.data(), typed.data() + typed.size(), sum);
        // The whole text must be a number: "12a" stops before the end, and an empty text gives an
        // error. Both get the same answer as a sum that is too low.
        if (error != std::errc() || end != typed.data() + typed.size() || sum < least)
            return Module::toast(withAmount("AT_LEAST", least));
        if (const std::string lack = lackOf(sum); !lack.empty()) return Module::toast(lack);
        chosen(sum);
    };
    // Fifteen digits always fit into the 64-bit sum.
    pickText(
        {.title = title, .text = withAmount("AT_LEAST", least), .placeholder = text("YOUR_BID"), .mostLetters = 15},
        check);
}

// Has no fetch of its own, because the seats come with the ascending auction's data.
Tab seatsBox() { return {.show = showSeats}; }

Tab pursesBox() {
    return {.show = [](Sheet& sheet) { sheet.rows(sheet.fetched["MoneyList"], purseRow); },
        .fetch = [](const Done& done) { crossSeaAuctionMod().requestMoneyListData(done); }};
}
}

// A hand of the trade sea. Every button holds the price that stood beside it when it was drawn.
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeVoyageMod.h"
#include "modules/expeditions/crossSeaTrade/market.h"
#include "modules/expeditions/crossSeaTrade/settlement.h"
#include "modules/timed/tableRows.h"
#include "scene/crossSeaTrade/tradeTabs.h"
#include "scene/page/gains.h"
#include "scene/page/listed.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "tools/lists.h"

using namespace page;
using namespace crossSeaTrade;

namespace tradePage {
namespace {
CrossSeaTradeVoyageMod& voyage() { return crossSeaTradeVoyageMod(); }
std::int64_t money() { return hand()["TradeMoney"].integer(); }

std::string goodsName(const Value& id) {
    return getCrossTcSeaTradeCfg("TcCrossTradeSeaItemCfg", id)["Name"].text(common("UNKNOWN_ITEM"));
}

// `most` is the highest count that can be picked. The total is multiplied as doubles, since a
// large price times a large count could overflow an integer; 1200 at a count of 3 gives 3600.
Counting countingOf(const std::string& title, std::int64_t most, std::int64_t price) {
    const auto cost = [price](std::int64_t count) {
        const std::string told = amountOf(text("FUNDS"), double(price) * double(count));
        return common("COSTS", {{"{count}", count}, {"{price}", told}});
    };
    return {.counted = cost, .most = most, .title = title};
}

// Builds both the buying and the selling button. Price and limit are worked out once, at drawing,
// and captured by value, so the total shown in the picker and the price sent with the order are
// the same.
Action dealButton(const Value& id, Side side) {
    const bool buys = side == Side::buying;
    const std::int64_t price = getCrossSeaTradeGoodsSellBuffPrice(id, side).value_or(0);
    const TradeLimit limit = getCrossSeaTraSelectGoodsSliderNum(side, id);
    const auto deal = [=](const Done& done) {
        pickCount(countingOf(goodsName(id), limit.most, price), [=](std::int64_t count) {
            if (buys) voyage().getCrossSeaTradeBuyGoods(id, count, price, done);
            else voyage().getCrossSeaTradeSellGoods(id, count, price, done);
        });
    };
    // Selling can fail only for want of goods. For buying, limit.bound tells whether the hold or
    // the money set the limit. The text is used only when the limit is 0.
    const char* lack = !buys ? "NONE_HELD" : limit.bound == TradeLimit::hold ? "HOLD_FULL" : "NO_FUNDS";
    return {.label = buys ? common("BUY") : text("SELL"),
        .run = deal,
        .style = buys ? Action::main : Action::plain,
        .refusal = limit.most > 0 ? "" : text(lack),
        .hasDot = !buys && limit.most > 0 && getCrossSeaTradeMyRoseGoods(id)};
}

Row goodsRow(const Value& goods) {
    const Value id = goods["goodsId"];
    const std::int64_t held = getCrossSeaTradeGoodsNum(id);
    const std::string holding =
        held > 0 ? text("HELD", {{"{count}", amount(held)}, {"{num}", amount(getCrossSeaTradeGoodsCost(id))}}) : "";
    // A port may not trade goods that the player carries. Such a row still shows what is held and
    // what it cost, but has no buttons, so dealButton() is not reached for goods without a selling
    // price.
    if (!getCrossSeaTradeGoodsSellPrice(id))
        return {
            .icon = Icon::named(goodsName(id)), .title = goodsName(id), .detail = holding, .note = text("NOT_TRADED")};
    // Uses the same price function as dealButton(), so that the row and its buttons agree.
    const auto priceOf = [&](Side side) { return amount(getCrossSeaTradeGoodsSellBuffPrice(id, side).value_or(0)); };
    return {.icon = Icon::named(goodsName(id)),
        .title = goodsName(id),
        .detail = text("PRICES", {{"{buy}", priceOf(Side::buying)}, {"{sell}", priceOf(Side::selling)}}) +
                  (held > 0 ? "\n" + holding : ""),
        .note = goods["priceType"] == 1    ? text("RISEN")
                : goods["priceType"] == -1 ? text("FALLEN")
                                           : "",
        .actions = {dealButton(id, Side::selling), dealButton(id, Side::buying)}};
}

// {goods, how many} each
std::string takenByPirates() {
    // The flag is true when no goods were taken. It must be checked first, because the event data
    // below is read by position.
    if (voyage().getSeaTradePiratesNotGoodsFlag()) return "";
    const std::string taken = listed(role()["CrossTradeSeaRoleEvent"]["EventData"][5][1],
        [](const Value& goods) { return amount(goods[2]) + " " + goodsName(goods[1]); });
    return text("PIRATES_TOOK", {{"{goods}", taken}});
}

void showEvent(Sheet& sheet) {
    constexpr int accept = 1, decline = 2;
    // `row` describes the event and `offer` is what awaits an answer; either is enough to show the
    // row. Without an offer there are no buttons, and without a description the title falls back
    // to a general word.
    const Value row = voyage().getTcCrossTradeSeaEventCfg(), offer = voyage().getCrossTradeShowDealEventFlag();
    if (!row && !offer) return;
    // The offer is captured by value, so an answer carries the type and id of the event that was
    // on screen.
    const auto choose = [offer](int choice) {
        return
            [=](Done done) { voyage().getCrossSeaTradeDealEvent(offer["EventType"], offer["EventId"], choice, done); };
    };
    Row shown{
        .icon = Icon::picture("mark_bell"), .title = row["Name"].text(text("EVENT")), .detail = row["Desc"].text()};
    addLine(shown.detail, takenByPirates());
    if (offer) shown.actions = {{text("DECLINE"), choose(decline), Action::plain}, {text("ACCEPT"), choose(accept)}};
    sheet.row(shown);
}

// What this round has brought to light
void showIntelligence(Sheet& sheet) {
    const Value goods = role()["CrossTradeSeaRoleItemInfo"], morale = role()["CrossTradeSeaRoleMoraleInfo"];
    const bool isLastStop = voyage().getCrossSeaTradeLastRoundFlag();    // then no port lies ahead
    std::string news;
    // Joins the sentences with a space, and puts none before the first.
    const auto tell = [&news](const std::string& line) { news += (news.empty() ? "" : " ") + line; };
    if (const std::int64_t lost = hand()["ReduceMorale"].integer(); lost > 0)
        tell(text("MORALE_LOST", {{"{num}", lost}}));
    // PriceType 1 means dear, and other values are told as cheap. News of another port is left out
    // at the last stop, where it could not be used.
    if (goods["ItemId"] && !isLastStop)
        tell(text(goods["PriceType"] == 1 ? "IS_DEAR" : "IS_CHEAP",
            {{"{goods}", goodsName(goods["ItemId"])}, {"{port}", getCityName(goods["CityId"])}}));
    if (hand()["Morale"].integer() <= 0) tell(text("HOMESICK"));
    // Told only while morale is not on sale here, since showMoraleOffer() covers that case under
    // the same flag.
    if (morale["CityId"] && !isLastStop && !voyage().getCrossSeaTradeMoraleBtnShowFlag())
        tell(text("SELLS_MORALE", {{"{port}", getCityName(morale["CityId"])}}));
    if (!news.empty()) sheet.paragraph(news);
}

// Sums up the finished hand: the money, each kind of goods sold, the events met and three grades.
// It reads the state left by the final reply, so it may run only after sailTo() has seen the end
// flag.
void showSettlement() {
    std::string lines = withAmount("VOYAGE_RESULT", money());
    for (const Value& sold : getCrossSeaTradeAllSellDetail().items())
        lines += "\n" + text("SOLD", {{"{count}", amount(sold["num"])}, {"{name}", goodsName(sold["id"])},
                                         {"{num}", amount(sold["money"])}});
    // Each event is {name, times}. The count is added only above 1, so three meetings end in ×3
    // and a single one shows the bare name.
    const std::string met = listed(getCrossSeaTradeSettlementEvent(),
        [](const Value& event) { return event[1].text() + (event[2].integer() > 1 ? " ×" + amount(event[2]) : ""); });
    if (!met.empty()) lines += "\n" + text("EVENTS_MET", {{"{events}", met}});
    const std::array<Grade, 3> grades = getCrossSeaTradeSettlementValue();
    // Matched to the grades by position, so the order and the length must follow those of
    // getCrossSeaTradeSettlementValue(). The grade's own number then picks its word from GRADES.
    const char* const graded[] = {"LUCK", "PORTS", "PROFIT"};
    std::string marks;
    for (std::size_t place = 0; place < grades.size(); place++)
        marks += (marks.empty() ? "" : ", ") + text(graded[place]) + ": " +
                 textsOf("CROSS_SEA_TRADE")["PAGE"]["GRADES"][int(grades[place])].text();
    notice({.title = text("VOYAGE_OVER"), .text = lines + "\n" + marks});
}

// The one that the next fetch of the page enters; none: that in which the ship lies.
using Port = std::shared_ptr<Value>;

// Ends the round for both sailing on and finishing; finishing passes the port where the ship
// already lies. If the reply ends the hand, the page closes and the settlement follows. Otherwise
// the city goes into `port` and the page is fetched again, which is what enters it.
void sailTo(const Value& cityId, const Port& port, const Done& done) {
    voyage().getCrossSeaTradeContinueRound(cityId, [=](const Value&) {
        if (role()["endTradeFlag"]) done.thenClose().after(showSettlement)();
        else done.thenFetchWith(port, cityId)();
    });
}

// What is known of a port before the ship gets there.
std::string newsOf(const Value& port) {
    // News of goods comes before news of morale, so a port that has both shows only the price.
    const Value goods = role()["CrossTradeSeaRoleItemInfo"], morale = role()["CrossTradeSeaRoleMoraleInfo"];
    if (goods["ItemId"] && isSameId(goods["CityId"], port))
        return text(goods["PriceType"] == 1 ? "DEAR" : "CHEAP", {{"{goods}", goodsName(goods["ItemId"])}});
    return morale["CityId"] && isSameId(morale["CityId"], port) ? text("MORALE") : "";
}

void choosePort(Callback<Value> chosen) {
    // The port where the ship lies is left out, so a choice always leads to another one. Before
    // the first port the hand's CityId is 0.
    const Value others =
        filter(configTable("TcTradeCity"), [](const Value& row) { return !isSameId(row["CityId"], hand()["CityId"]); });
    pickOne(
        {.title = text("CHOOSE_PORT"), .among = others},
        [](const Value& row) {
            return Cell{Icon::picture("glyph_anchor"), row["CityName"].text(), newsOf(row["CityId"])};
        },
        [chosen](const Value& row) { chosen(row["CityId"]); });
}

// Only what can be sold here keeps the hand from ending.
Action finishButton(const Port& port) {
    // Goods without a selling price here do not count. With two kinds aboard of which one is
    // traded, selling that one is enough to finish, and the other stays unsold.
    const auto isTraded = [](const Value& goods) { return bool(getCrossSeaTradeGoodsSellPrice(goods["goodsId"])); };
    return {.label = text("FINISH"),
        .run = [port](const Done& done) { sailTo(hand()["CityId"], port, done); },
        .refusal = filter(getCrossSeaTradeGoods(Side::selling), isTraded).size() > 0 ? text("SELL_FIRST") : ""};
}

void showMoraleOffer(Sheet& sheet) {
    if (!voyage().getCrossSeaTradeMoraleBtnShowFlag()) return;
    // 250 in funds at a price of 100 allows 2. A price of 0 would divide by zero, so the limit is
    // then set to 1. Funds below the price give 0, which the button refuses.
    const std::int64_t price = getConstantValue("MORALE_BUY_PRICE").integer(), most = price > 0 ? money() / price : 1;
    const auto buy = [=](const Done& done) {
        pickCount(countingOf(text("MORALE"), most, price),
            [done](std::int64_t count) { voyage().getCrossSeaTradeBuyMorale(count, done); });
    };
    sheet.row({.icon = Icon::picture("glyph_drum"),
        .title = text("MORALE"),
        .detail = text("HOMESICK") + "\n" + withAmount("EACH", price),
        .actions = {{.label = common("BUY"), .run = buy, .refusal = most < 1 ? text("NO_FUNDS") : ""}}});
}

void showCargo(Sheet& sheet) {
    sheet.status(text("FUNDS"), amount(money()));
    sheet.status(text("HOLD"), amount(getCrossSeaTradeUsedCapacity()) + "/" + amount(hand()["Capacity"]));
    sheet.status(text("MORALE"), amount(hand()["Morale"]));
}

void showMarket(Sheet& sheet, const Port& port) {
    showCountdown(sheet);
    // A hand without a city has not begun its first round. Only the choice of a port is offered,
    // and the return keeps the code below from reading a market that does not exist yet. The
    // choice is not sent here: it is put into `port`, and the fetch that follows enters it.
    if (hand()["CityId"].integer() == 0) {
        const auto enter = [port](const Done& done) {
            choosePort([=](const Value& id) { done.thenFetchWith(port, id)(); });
        };
        sheet.whenEmpty(text("FIRST_PORT"));
        return sheet.button({text("CHOOSE_PORT"), enter});
    }
    showCargo(sheet);
    sheet.heading(text("IN_PORT", {{"{name}", getCityName(hand()["CityId"])}, {"{num}", hand()["RoundId"].integer(1)},
                                      {"{last}", amount(getConstantValue("TRADE_ROUND_OF_HAND"))}}));
    showEvent(sheet);
    showIntelligence(sheet);
    showMoraleOffer(sheet);
    // The first list holds what the port deals in. The second adds goods in the hold that have no
    // price here, which would otherwise be missing from the page.
    const auto isUnlisted = [](const Value& goods) { return !getCrossSeaTradeGoodsSellPrice(goods["goodsId"]); };
    sheet.rows(getCrossSeaTradeGoods(Side::buying, false, true), goodsRow);
    sheet.rows(filter(getCrossSeaTradeGoods(Side::selling), isUnlisted), goodsRow);
    // In the last round finishing takes the place of both buttons below, as there is no further
    // port to sail to.
    if (voyage().getCrossSeaTradeLastRoundFlag()) return sheet.button(finishButton(port));
    // Asks first, then only marks the end and hands over to done. The settlement is not shown from
    // here, but through sailTo().
    sheet.button({.label = text("END_VOYAGE"),
        .run = [](Done done) { voyage().getCrossSeaTradeMarkEnd(done); },
        .style = Action::danger,
        .question = text("END_HERE")});
    sheet.button(
        {text("SAIL_ON"), [port](const Done& done) { choosePort([=](const Value& id) { sailTo(id, port, done); }); }});
}

void showHoldOffer(Sheet& sheet) {
    const Value sizes = configTable("TcCrossTradeSeaLvCapacityCfg");
    // Takes the size after the last one reached: with sizes 100, 150 and 200 and a hold of 150,
    // the offer is 200. At the largest size there is no next row and so no cost, and nothing is
    // offered.
    const Value next = sizes[lastReached(sizes, "Capacity", hand()["Capacity"].integer()) + 1], price = next["Cost"];
    if (!price) return;
    const Value terms{{"{count}", amount(next["Capacity"])}, {"{num}", amount(price)}};
    sheet.row({.icon = Icon::picture("glyph_ship"),
        .title = text("LARGER_HOLD"),
        .detail = text("HOLD_FOR", terms),
        .actions = {{.label = common("BUY"),
            .run = [](Done done) { voyage().getCrossSeaTradeBuyCapacity(1, done); },
            .refusal = money() < price.integer() ? text("NO_FUNDS") : ""}}});
}

Row blessingRow(const Value& row) {
    const Value cost = row["Cost"][1];
    return {.icon = Icon::picture("glyph_lantern"),
        .title = row["Name"].text(text("BLESSING")),
        .detail = row["Desc"].text(),
        .actions = {
            withPrice({.label = text("PRAY"),
                          .run = [id = row["BlessId"]](Done done) { voyage().getCrossSeaTradeBlessing(id, done); },
                          .question = cost ? text("PRAY_FOR") : ""},
                cost)}};
}

void showShip(Sheet& sheet) {
    showCountdown(sheet);
    showCargo(sheet);
    showHoldOffer(sheet);
    // Blessings are listed only while the hand has none; once IsBless is set, the rows are gone.
    if (hand()["IsBless"].integer() == 0) sheet.rows(voyage().getTcCrossTradeSeaBlessCfg(), blessingRow);
}
}

void openVoyage(Callback<> closed) {
    // Shared by the market's buttons, which fill it, and the fetch, which empties it. The
    // callbacks hold it jointly, so it lives as long as they do.
    const auto port = std::make_shared<Value>();
    const auto fetchMarket = [port](const Done& done) {
        // The choice is taken out as it is read, so it is entered once: after a choice of 7, this
        // fetch enters 7 and the next one enters the city of the hand. With neither a choice nor a
        // city there is nothing to enter, and done() is called at once so that the page can offer
        // the first port.
        const Value chosen = std::exchange(*port, {}), entered = chosen ? chosen : hand()["CityId"];
        if (entered.integer() == 0) done();
        else voyage().getCrossSeaTradeEnterDealCity(entered, done);
    };
    open({.title = text("VOYAGE"),
        .tabs = {{text("MARKET"), [port](Sheet& sheet) { showMarket(sheet, port); }}, {text("SHIP"), showShip}},
        .fetch = fetchMarket,
        .isOver = [] { return !crossSeaTradeMod().getCrossSeaTradeActivityAndEnjoy(); },
        .closed = std::move(closed)});
}
}

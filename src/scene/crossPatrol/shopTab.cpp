/*
 * Builds the shop tab of the patrol activity and the box of limited gifts that opens from it. Rows
 * are made from module data each time a sheet is shown, and each row carries the callback that
 * buys it. A gift is paid for in items through the gift or shop module, or with money through a
 * store button, depending on which price its data has. What money buttons need to know at the
 * moment of buying, such as the stock left and whether the offer still runs, is passed as
 * functions, not as values.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolGiftMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolShopMod.h"
#include "scene/crossPatrol/CrossPatrolActivityUi.h"
#include "scene/crossPatrol/patrolTabs.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "scene/store/buyButton.h"
#include "tools/lists.h"

using namespace page;

namespace patrolPage {
namespace {
constexpr int byPlayer = 1;    // `RefreshType`

// The `page::` is needed, since this one-argument function hides the two-argument one of the same
// name inside this namespace.
std::string askIfLate(const Value& awards) { return page::askIfLate(crossPatrolMod().questTimes(), awards); }

// A `Cost` is a list of items, or a number of coins.
Goods goodsOf(const Value& row) {
    const Value state = crossPatrolShopMod().getCrossPatrolShopBuyStat(CrossPatrolShopMod::goods, row),
                cost = row["Cost"];
    // Of a list of items only the entry at 1 becomes the price. A plain number is used as it
    // stands.
    Goods goods{
        .awards = row["AwardList"], .price = cost.isTable() ? cost[1] : cost, .question = askIfLate(row["AwardList"])};
    // `left` stays unset for goods without a limit, so a 0 there can only mean that a limited item
    // has run out.
    if (state["statusId"] != BuyStatus::unlimited) goods.left = state["remainNum"].integer();
    return goods;
}

bool isRunning() { return crossPatrolMod().checkActivityExist(); }

// Asks the module again at each call instead of reading the `buyStatus` stored in the gift. No
// value means no limit, which keeps it apart from 0 left.
std::optional<std::int64_t> packsLeft(const Value& gift) {
    const Value state = crossPatrolShopMod().getCrossPatrolShopBuyStat(CrossPatrolShopMod::gifts, gift);
    if (state["statusId"] == BuyStatus::unlimited) return std::nullopt;
    return state["remainNum"].integer();
}

// The product is put together only when the returned function is called. It copies the price, ids
// and name, but `kind` only as a pointer, so pass a string literal. The details begin with the
// event id, followed by `ids` in the order given: a limited gift yields event id, gift id, affair
// id.
store::Offered offered(const char* kind, const Value& price, const std::vector<Value>& ids, const std::string& name) {
    return [=] {
        Product product{crossPatrol::getCrossPatrolConstantValue(kind), price, {crossPatrolMod().eventId()}, name};
        product.details.insert(product.details.end(), ids.begin(), ids.end());
        return product;
    };
}

// Those without a price in items are sold for money.
Row shopGiftRow(const Value& gift) {
    const Value id = gift["GiftId"], state = gift["buyStatus"], price = gift["Cost"][1];
    const std::int64_t left = state["remainNum"].integer();
    const bool isSoldOut = state["statusId"] == BuyStatus::soldOut;
    Row row{.title = gift["Name"].text(text("GIFT")),
        .detail = state["statusId"] == BuyStatus::unlimited ? "" : common("LEFT", {{"{num}", amount(left)}}),
        .awards = gift["AwardList"]};
    const auto buy = [id](Done done) { crossPatrolShopMod().buyShopItem(id, 1, CrossPatrolShopMod::gifts, done); };
    // The order of the tests matters: a sold out gift gets the sold out button whatever its price,
    // and a price in items goes before one in money. A gift with neither gets no button at all.
    if (isSoldOut) row.actions = {store::soldOutButton()};
    else if (price)
        row.actions = {{.label = common("BUY"),
            .run = buy,
            .style = Action::danger,
            .question = askIfLate(gift["AwardList"]),
            .cost = price}};
    else if (gift["Amount"])
        row.actions = {store::buyButton({.product = offered("SHOP_CASH_PRODUCT_ID", gift["Amount"], {id}, row.title),
            .isOnOffer = isRunning,
            .left = [gift] { return packsLeft(gift); },
            .question = askIfLate(gift["AwardList"])})};
    return row;
}

void showShopGifts(Sheet& sheet) { sheet.rows(crossPatrolShopMod().getGiftShopData(), shopGiftRow); }

void showGoods(Sheet& sheet) {
    const auto buy = [](const Value& row, std::int64_t count, Done done) {
        crossPatrolShopMod().buyShopItem(row["ProductId"], count, CrossPatrolShopMod::goods, done);
    };
    const auto hasPrice = [](const Value& row) { return bool(row["Cost"]); };    // or it would be offered as free
    showHours(sheet, crossPatrolMod().questTimes());
    showShop(sheet, {.rows = filter(flattened(crossPatrolShopMod().getShopRoleData()), hasPrice),
                        .goodsOf = goodsOf,
                        .buy = buy,
                        .activityId = crossPatrolMod().itemsId(),
                        .currency = text("COINS"),
                        .held = own()["Coin"].integer()});
    if (crossPatrolGiftMod().getCrossPatrolCashGiftBtnTime())
        sheet.button({text("GIFTS"), [] { crossPatrolActivityUi().createCrossPatrolLimitCash({}); }});
    if (CrossPatrolShopMod::getTbCrossPatrolShopCfg().size() > 0)
        sheet.button(boxButton(text("GIFT_SHOP"), {.show = showShopGifts}));
    sheet.button(withPrice({.label = text("RENEW"),
                               .run = [](Done done) { crossPatrolShopMod().refreshShopDialog(byPlayer, done); },
                               .style = Action::plain,
                               .question = text("RENEW_FOR_GOLD")},
        priceOf(CrossPatrolShopMod::renewGoods)));
}

// Unlike the shop gifts, these take their name, price and awards from the nested `cashGiftCfg`,
// while the number left is counted by the affair id.
Row giftRow(const Value& gift) {
    const Value cfg = gift["cashGiftCfg"], price = cfg["Cost"][1], affairId = gift["limitCash"]["AffairId"];
    const std::int64_t left = crossPatrolGiftMod().getCrossPatrolLimitCashListLeftCount(affairId);
    Row row{.title = cfg["Name"].text(text("GIFT")),
        .detail = common("LEFT", {{"{num}", amount(left)}}),
        .note = timeLeft(gift["time"]),
        .awards = cfg["AwardList"]};
    const auto buy = [id = gift["giftId"]](Done done) { crossPatrolGiftMod().getCrossPatrolUseGoldLimit(id, done); };
    // Both must hold when this is called: the activity exists, and the module returns a flag that
    // is not empty for this affair.
    const auto isOnOffer = [affairId] {
        return isRunning() && !crossPatrolGiftMod().getCrossPatrolLimitGiftOverdueFlag(affairId).empty();
    };
    // An item purchase is always confirmed: if there is no warning about lateness, the ordinary
    // question takes its place. The money button gets the text as it is, even when empty.
    const std::string whetherLate = askIfLate(cfg["AwardList"]);
    if (price)
        row.actions = {withPrice(
            {.label = common("BUY"), .run = buy, .question = whetherLate.empty() ? text("GIFT_FOR") : whetherLate},
            price)};
    else if (cfg["Amount"])
        row.actions = {store::buyButton(
            {.product = offered("LIMIT_CASH_PRODUCT_ID", cfg["Amount"], {gift["giftId"], affairId}, row.title),
                .isOnOffer = isOnOffer,
                .left = [affairId] { return crossPatrolGiftMod().getCrossPatrolLimitCashListLeftCount(affairId); },
                .question = whetherLate})};
    return row;
}
}

Tab shopTab() {
    return {common("SHOP"), showGoods, [](Done done) { crossPatrolShopMod().enterShopDialog(done); }};
}
}

void CrossPatrolActivityUi::createCrossPatrolLimitCash(const Value& giftId) {
    // Reads the module's list anew at each call, so the opening test, the rows and the closing
    // test all follow purchases and expiry. Without a gift id, as from the shop's button, the
    // whole list counts; with one, only the gift that matches it.
    const auto onSale = [giftId] {
        const Value gifts = crossPatrolGiftMod().getCrossPatrolLimitCashList();
        return giftId ? filtered(gifts, {{"giftId", giftId}}) : gifts;
    };
    // No box is opened for an empty list, as `isOver` would hold from the start.
    if (onSale().size() == 0) return;
    openBox({.title = patrolPage::text("GIFTS"),
        .tabs = {{.show = [onSale](Sheet& sheet) { sheet.rows(onSale(), patrolPage::giftRow); }}},
        .isOver = [onSale] { return onSale().size() == 0; }});
}

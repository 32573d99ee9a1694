/*
 * Lets the exchange shop sell for the activity's score. The constructor adds the shop's fields to
 * the configured rows and then builds the box; the overrides supply the currency, the limits and
 * the score in hand. A purchase runs through getCallData(), which refuses what is sold out or too
 * dear and otherwise hands it to the module.
 */
#include "scene/activity/reusable/hub/ScoreShop.h"

#include "scene/activity/reusable/Counter.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/inside/looks.h"
#include "scene/activity/reusable/store/offer.h"
#include "ui/GameUi.h"
#include "ui/widgets/UiCommon.h"
#include "value/lists.h"

namespace reusable {
namespace {
constexpr int limited = 1;

std::int64_t limitOf(const Value& row) { return row["ScoreLimitTimes"].integer(); }    // 0: none
}

ScoreShop::ScoreShop(const Edition& ofEdition) : edition(ofEdition), rows(edition.mod().getReusableExchangeCfg()) {
    for (const Value& row : rows.items()) {
        row.set("LimitType", limitOf(row) > 0 ? Value(limited) : Value());
        row.set("BuyLimit", limitOf(row));
        // The two editions spell the price column differently. ShopId is what
        // getShopItemLimitNum() later searches by.
        row.merge({{"ShopId", row["Id"]}, {"CostNum", row[edition.isCross ? "Price" : "price"]},
            {"AwardList", Value::list({Value::list({row["ItemType"], row["ItemId"], 1})})}});
    }
    stackPopup().takeBackKey(group(), [this] { close(); });
    // Comes last, since the rows must carry the added fields before the box shows them.
    createBox({.title = texts()["HUB"]["EXCHANGE"].text(), .shopType = "reusableActivity"});
}

ShopStyle ScoreShop::styleOf(const Value& shopType) const {
    ShopStyle look = ShopStyle::of(shopType);
    look.currency = scorePicture();
    look.daily = {.limitType = limited, .limitText = texts()["EXCHANGE_LIMIT"].text(), .cellFrame = {}};
    return look;
}

Value ScoreShop::exchanged() const { return edition.mod().getRoleReusableActivity()["ExchangeNumList"]; }

// Unless it is known what is left, only the limit can be told.
Value ScoreShop::getShopItemLimitNum(const Value& shopId) const {
    return exchanged() ? limitOf(findRecord(rows, {{"ShopId", shopId}})) : 0;
}

std::int64_t ScoreShop::affordableCount(const Value& row) const {
    const std::int64_t paid = ExchangeShop::affordableCount(row);
    // With score enough for 7 and a limit of 3 this gives 3; with a limit of 0 it stays 7.
    return limitOf(row) > 0 ? std::min(paid, limitOf(row)) : paid;
}

std::int64_t ScoreShop::getRoleLeftGemNum() const {
    return edition.mod().getRoleReusableActivity()["ActivityScore"].integer();
}

void ScoreShop::getCallData(const BuyCall& call) {
    if (isSoldOut(call.nExitemCfg)) return uiCommon().prompt(storeText(StoreText::soldOut));
    if (costOf(call.nExitemCfg, call.chooseItemNum) > call.nowGem)
        return uiCommon().prompt(texts()["NOT_SCORE"].text());
    // The listener is copied because `call` is a reference and may be gone when the reply arrives.
    edition.mod().itemsExchange(call.nExitemCfg, call.chooseItemNum, [listener = call.listener](const Value& reply) {
        gameUi().showNewGettAwardEffect({.itemList = reply["Award"]});
        listener();
    });
}
}

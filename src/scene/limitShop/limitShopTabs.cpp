/*
 * Builds the tabs of limited gifts for day, week and month. Each tab's callbacks ask limitShopMod
 * again through giftsOf, so rows and visibility follow the module's present state. giftRow makes a
 * row of each gift and gives it either a gold button or the store's buy button, by the gift's
 * type.
 */
#include "scene/limitShop/limitShopTabs.h"

#include "enum/ITEMTYPE.h"
#include "modules/activities/common/CommonMod.h"
#include "modules/store/limitShop/LimitShopMod.h"
#include "scene/page/boxes.h"
#include "scene/page/price.h"
#include "scene/store/buyButton.h"
#include "tools/lists.h"

using namespace page;

namespace {
std::string text(Key key) { return words("LIMIT_SHOP", key); }

// isShown tests this value as well, so a period without a gift list gets no tab.
Value giftsOf(int period) {
    return findRecord(limitShopMod().getFormatClassGiftData(), {{"BoundType", period}})["BoundGiftList"];
}

Action goldButton(const Value& gift) {
    // Comes before the test for free gifts, so that a free gift already used up shows as sold out
    // and not as FREE.
    if (gift["SellAllFlag"] == limitShop::soldOut) return store::soldOutButton();
    const auto buy = [gift](const Done& done) {
        if (commonMod().checkGoldEnough(gift["Amount"].integer()))
            limitShopMod().requestBuyGoldLimitGift(gift, withAwardBox(done));
    };
    if (gift["IsFreeGoldGift"]) return {.label = common("FREE"), .run = buy, .hasDot = true};
    return {.label = common("BUY"), .run = buy, .cost = goldPrice(gift["Amount"])};
}

Row giftRow(const Value& gift) {
    // The local name comes first, then the English one, then a general word for a pack.
    const std::string name = gift["LocalName"].text(gift["Name"]["en"].text(words("CASH_GIFT", "PACK")));
    // No value means that the gift has no purchase limit, which is different from 0 left.
    const auto left = [gift]() -> std::optional<std::int64_t> {
        if (gift["BuyLimitType"] != limitShop::LIMIT) return std::nullopt;
        return limitShopMod().getGiftRemainTime(gift);
    };
    // Finds the gift again by period and id at each call instead of keeping the record. The buy
    // button thus gets the present price, and isListed turns false once the gift has left the
    // list.
    const auto now = [period = gift["BoundType"], id = gift["GiftId"]] {
        return findById(giftsOf(int(period.integer())), "GiftId", id);
    };
    const auto product = [now, name] {
        return Product{limitShop::PRODUCT_ID, now()["Amount"], {now()["BoundType"], now()["GiftId"]}, name};
    };
    const auto isListed = [now] { return bool(now()); };
    return {.title = name,
        .detail = store::leftText(left()),
        .awards = gift["AwardList"],
        .actions = {
            gift["GiftType"] == limitShop::GOLD ? goldButton(gift) : store::buyButton({product, isListed, left})}};
}

Tab periodTab(int period) {
    const auto show = [period](Sheet& sheet) {
        // The countdown takes a moment, not a duration: with the clock at 1000 and 600 remaining
        // it is given 1600.
        sheet.countdown(text("RENEWS_IN"),
            dataMod().getNowTime() + LimitShopMod::getGiftExpiredRemainTime({{"BoundType", period}}));
        sheet.holding(ITEMTYPE::GAME_GOLD, 0);
        sheet.rows(giftsOf(period), giftRow);
    };
    // Nothing is requested here: the visit is noted with the present time and done runs at once.
    const auto noteVisit = [period](const Done& done) {
        limitShopMod().setLastEnterBoundTime(period, dataMod().getNowTime());
        done();
    };
    return {.label = text(LimitShopMod::getPrimaryKeyByBoundType(period)),
        .show = show,
        .fetch = noteVisit,
        .hasDot = [period] { return bool(limitShopMod().getBoundTapRed()[period]); },
        .isShown = [period] { return bool(giftsOf(period)); }};
}
}

std::vector<Tab> limitShopDialog::tabs() {
    return {periodTab(limitShop::DAY), periodTab(limitShop::WEEK), periodTab(limitShop::MONTH)};
}

/*
 * Default rules of an exchange shop: how many pieces can be had, and how the price button,
 * discount and currency read. They work through the virtual getters, so a shop that replaces a
 * getter changes these results too. `canBuyNum` must be in the row before `isSoldOut` or
 * `mostToBuy` is asked.
 */
#include "classes/shop/ShopKeeper.h"

#include "configs/CfgManager.h"
#include "modules/timed/shopTiers.h"
#include "tools/numbers.h"
#include "tools/text.h"
#include "ui/widgets/UiCommon.h"

namespace {
constexpr std::int64_t fullPrice = 100;    // percent
}

int ShopKeeper::getShopItemListNum() const { return shopLinesOf(getShopItemList()); }

std::int64_t ShopKeeper::affordableCount(const Value& row) const {
    // Rounds down: 120 held at a price of 50 gives 2. The price must not be zero; `mostToBuy`
    // returns before it gets here with such a row.
    return getRoleLeftGemNum() / row["CostNum"].integer();
}

std::string ShopKeeper::getBtnText() const { return cfgManager().contents("HUNT")["EXCHANGE"][5].text(); }

std::string ShopKeeper::discountText(std::int64_t percent) {
    if (percent > fullPrice) return std::to_string(percent) + "%";
    // 75 percent becomes "7.5" as tenths and 25 as the part taken off; the config text picks which
    // of the two it shows.
    const std::string tenths = percent % 10 == 0 ? getDiscountNum(percent / 10)
                                                 : std::to_string(percent / 10) + "." + std::to_string(percent % 10);
    return extraStringGsub(
        cfgManager().contents("PLAYER_REGRESS")["DISCOUNT"], {{"{num}", tenths}, {"{percent}", fullPrice - percent}});
}

std::optional<std::string> ShopKeeper::getDiscount(const Value& row) const {
    const std::int64_t percent = row["Discount"].integer();
    if (percent <= 0 || percent == fullPrice) return std::nullopt;
    return discountText(percent);
}

std::string ShopKeeper::currencyText() const { return uiCommon().numberWithSeparator(getRoleLeftGemNum()); }

bool ShopKeeper::isSoldOut(const Value& row) const {
    const std::int64_t limit = row["canBuyNum"].integer();
    return limit > 0 && getRoleSubItemBuyNum(row["ShopId"]) >= limit;
}

std::int64_t ShopKeeper::mostToBuy(const Value& row) const {
    if (!row["canBuyNum"] || isSoldOut(row)) return 0;
    const std::int64_t limit = row["canBuyNum"].integer(), left = limit - getRoleSubItemBuyNum(row["ShopId"]);
    if (row["CostNum"].integer() <= 0) return limit > 0 ? left : 1;
    // With a limit of 10, 4 bought, 120 held and a price of 50, this is min(6, 2) = 2.
    const std::int64_t paid = std::max<std::int64_t>(1, affordableCount(row));
    return limit > 0 ? std::min(left, paid) : paid;
}

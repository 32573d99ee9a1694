#include "classes/shop/ShopKeeper.h"

#include "configs/CfgManager.h"
#include "modules/timed/shopTiers.h"
#include "tools/numbers.h"
#include "tools/text.h"
#include "ui/widgets/UiCommon.h"

int ShopKeeper::getShopItemListNum() const { return shopLinesOf(getShopItemList()); }

std::int64_t ShopKeeper::affordableCount(const Value& row) const {
    return getRoleLeftGemNum() / row["CostNum"].integer();
}

std::string ShopKeeper::getBtnText() const { return cfgManager().contents("HUNT")["EXCHANGE"][5].text(); }

std::string ShopKeeper::discountText(const std::string& tenths) {
    return extraStringGsub(cfgManager().contents("PLAYER_REGRESS")["DISCOUNT"], {{"{num}", tenths}});
}

std::optional<std::string> ShopKeeper::getDiscount(const Value& row) const {
    constexpr int full = 100;
    const std::int64_t percent = row["Discount"].integer();
    if (percent <= 0 || percent == full) return std::nullopt;
    if (percent > full) return std::to_string(percent) + "%";
    if (percent % 10 == 0) return discountText(getDiscountNum(percent / 10));
    return discountText(std::to_string(percent / 10) + "." + std::to_string(percent % 10));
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
    const std::int64_t paid = std::max<std::int64_t>(1, affordableCount(row));
    return limit > 0 ? std::min(left, paid) : paid;
}

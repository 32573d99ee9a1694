/*
 * Reads the palace shop's configuration, works out how much of a row can still be bought, and
 * carries out purchases. The goods queries all start from the shop table and split it by shop type
 * and by whether a row sells furniture; the catalogue in loveFurnitureMod supplies theme and type.
 * Remaining counts combine the row's limit, the purchases noted in the couple role of
 * lovePalaceMod, and the currency that itemMod holds. A purchase writes its reply back into those
 * same modules, so the next query sees the new numbers.
 */
#include "modules/social/love/LoveShopMod.h"

#include "enum/ITEMTYPE.h"
#include "enum/loveCfg.h"
#include "modules/player/item/ItemMod.h"
#include "modules/social/love/LoveFurnitureMod.h"
#include "modules/social/love/LovePalaceMod.h"
#include "modules/social/love/awardPopup.h"
#include "modules/timed/tableRows.h"
#include "tools/lists.h"
#include "ui/ItemUi.h"

namespace PALACE_SHOP_CURRENCY_BUY_TYPE = loveCfg::PALACE_SHOP_CURRENCY_BUY_TYPE;
namespace PALACE_SHOP_LIMIT_BUY_TYPE = loveCfg::PALACE_SHOP_LIMIT_BUY_TYPE;
namespace PALACE_SHOP_TYPE = loveCfg::PALACE_SHOP_TYPE;

namespace {
enum OrderType { sold = 1, notSold };

Value rowsOf(PALACE_SHOP_TYPE::Type shop) {
    return filtered(loveShopMod().getTcCrossCouplePalaceShop(), {{"ShopType", shop}});
}

// None for a row that sells something else.
Value furnitureOf(const Value& row) {
    // Only the first award is looked at. An award is a list of item type, id and count, so
    // goods[2] is the furniture's id.
    const Value goods = row["AwardList"][1];
    return goods[1] == ITEMTYPE::PALACE_FURNITURE ? goods[2] : Value();
}

// Builds a row with the fields of a real shop row, so that screens can treat both alike. Its
// ShopId is the position in the furniture table and not a shop id, and CANT with notSold marks it
// as not for purchase.
Value standIn(const Value& furniture, const Value& position) {
    const Value id = furniture["FurnitureId"];
    return {{"ShopType", PALACE_SHOP_TYPE::NORMAL}, {"ShopId", position}, {"ShopName", furniture["Name"]},
        {"AwardList", Value::list({Value::list({ITEMTYPE::PALACE_FURNITURE, id, 1})})},
        {"BuyType", PALACE_SHOP_CURRENCY_BUY_TYPE::CANT}, {"OrderType", notSold}, {"OrderId", id}, {"IsShow", 1},
        {"LimitType", PALACE_SHOP_LIMIT_BUY_TYPE::NO_LIMIT}, {"CostNum", 0}, {"LimitTimes", 9999}, {"Discount", 0}};
}

std::int64_t affordable(const Value& row) {
    const double price = row["CostNum"].number();
    const auto held = double(itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, LoveShopMod::currencyOf(row)));
    // A price of zero or less gives 0 and avoids the division. With 200 held and a price of 50 the
    // result is 4.
    return price > 0 ? saturated(held / price) : 0;
}

void tellClosed() { eventManager().dispatchEvent("love_palace_shop_awards_popup_close"); }

void showPurchase(const Value& shopType, const Value& awards) {
    // Outside the normal shop the awards share one popup.
    if (shopType != PALACE_SHOP_TYPE::NORMAL) return love::showAwardPopup(awards, "palace_shop_item", tellClosed);
    for (const Value& award : awards.items()) {
        // Each piece of furniture gets its own exchange box. The first award of another kind shows
        // the complete list in one effect and ends the loop.
        if (award["ItemType"] != ITEMTYPE::PALACE_FURNITURE) {
            gameUi().showNewGettAwardEffect({.itemList = awards});
            return tellClosed();
        }
        itemUi().showExchangeBox(award, tellClosed);
    }
}
}

LoveShopMod::Currency LoveShopMod::currencyOf(const Value& row) {
    // Whatever is not LOW counts as high, rows with CANT included.
    return row["BuyType"] == PALACE_SHOP_CURRENCY_BUY_TYPE::LOW ? low : high;
}

std::int64_t LoveShopMod::getShopLowCurrency() const { return itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, low); }

std::int64_t LoveShopMod::getShopHighCurrency() const { return itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, high); }

Value LoveShopMod::getTcCrossCouplePalaceShop() const { return configTable("TcCrossCouplePalaceShop"); }

Value LoveShopMod::getHighShopGoods() const { return rowsOf(PALACE_SHOP_TYPE::HIGH); }

Value LoveShopMod::getShopClassGoods(Key field, const Value& value) const {
    // The shop row does not hold the field itself, so the way goes from the row to its furniture
    // id and from there to the catalogue row.
    return filter(rowsOf(PALACE_SHOP_TYPE::NORMAL),
        [&](const Value& row) { return isSameId(loveFurnitureMod().getFurnitureCfg(furnitureOf(row))[field], value); });
}

Value LoveShopMod::getShopOtherGoods() const {
    return filter(rowsOf(PALACE_SHOP_TYPE::NORMAL), [](const Value& row) { return !furnitureOf(row); });
}

Value LoveShopMod::getFurnitureTypeGoods() const {
    // A type stays if at least one normal shop row sells a piece of it. Every type scans the shop
    // rows again.
    return filter(loveFurnitureMod().getTcCrossCoupleFurnitureType(),
        [&](const Value& type) { return getShopClassGoods("FurnitureType", type["FurnitureType"]).size() > 0; });
}

Value LoveShopMod::getTcCrossCoupleFurnitureTheme(const Value& themeId) const {
    return configRowOrAll("TcCrossCoupleFurnitureTheme", "ThemeId", themeId);
}

Value LoveShopMod::getCommonShopThemeItemCfg(const Value& themeId) const {
    // Walks the furniture table and not the shop, because pieces that are not sold must appear as
    // well. The order is therefore that of the furniture table.
    const Value onSale = getShopClassGoods("ThemeId", themeId), rows = Value::table();
    for (const auto& [position, furniture] : loveFurnitureMod().getFurnitureTable().fields()) {
        if (!isSameId(furniture["ThemeId"], themeId)) continue;
        const Value id = furniture["FurnitureId"];
        // If several rows sell the piece, the first one counts. The copy keeps OrderType out of
        // the shared configuration row.
        const Value row = filter(onSale, [&](const Value& one) { return isSameId(furnitureOf(one), id); })[1].copy();
        if (row) row.set("OrderType", sold);
        rows.push(row ? row : standIn(furniture, position));
    }
    return rows;
}

bool LoveShopMod::isSellClose(const Value& themeRow) const {
    // A row without a limit has no remaining count; the 1 stands in for it, so that it does not
    // read as sold out.
    return themeRow["OrderType"] == notSold || getGoodRemainLimitTimes(themeRow).value_or(1) <= 0;
}

std::optional<std::int64_t> LoveShopMod::getGoodRemainLimitTimes(const Value& row) const {
    if (row["LimitType"].integer() == PALACE_SHOP_LIMIT_BUY_TYPE::NO_LIMIT) return std::nullopt;
    // Purchases are counted by shop type and then by shop id. With a limit of 5 and 3 bought, 2
    // are left.
    const Value bought = lovePalaceMod().getCoupleRole()["PalaceShopBuyStat"][row["ShopType"]][row["ShopId"]];
    return row["LimitTimes"].integer() - bought.integer();
}

std::int64_t LoveShopMod::getGoodRemainBuyTimes(const Value& row) const {
    return getGoodRemainLimitTimes(row).value_or(affordable(row));
}

std::int64_t LoveShopMod::getGoodMaxBuyTimes(const Value& row) const {
    // If the limit leaves 5 and the currency pays for 2, the result is 2. Without a limit both
    // sides are what the currency pays for.
    return std::min(getGoodRemainBuyTimes(row), affordable(row));
}

void LoveShopMod::requestPalaceShopBuy(const Value& shopType, const Value& shopId, std::int64_t count, Reply done) {
    send(22055, {{"ShopType", shopType}, {"ShopId", shopId}, {"Count", count}}, [=](const Value& reply) {
        const Value awards = reply["AwardList"];
        itemMod().takeLeft(reply["RemainItemList"]);
        itemMod().saveAwardList(awards);
        showPurchase(shopType, awards);
        // Must come before the event below, whose listeners would otherwise read the old purchase
        // counts.
        lovePalaceMod().changeCoupleRole(picked(reply, {"PalaceShopBuyStat"}));
        // Prosperity is taken from the first award alone.
        lovePalaceMod().takeOwnProsperity(awards[1]["Extra"]["Prosperity"]);
        eventManager().dispatchEvent("update_palace_shop_theme_count");
        done(reply);
    });
}

void LoveShopMod::setCoupleShopData(const Value& buyStat) {
    // Without a loaded couple role there is nothing to write to, and the count is dropped.
    if (const Value role = lovePalaceMod().getCoupleRole(); role.size() > 0) role.set("PalaceShopBuyStat", buyStat);
}

/*
 * Answers the shop's questions about goods, limits and currency from the island's modules, and
 * carries out its purchases. `getCallData` first looks for a reason to refuse and shows it as a
 * toast; otherwise it asks for confirmation, sends the purchase and, on the answer, calls the
 * listener through which the shop refreshes. `styleOf` sets the island's own measures.
 */
#include "classes/shop/IslandShop.h"

#include "configs/CfgManager.h"
#include "i18n/I18nUiManager.h"
#include "modules/expeditions/island/IslandShopMod.h"
#include "modules/player/item/ItemMod.h"
#include "tools/numbers.h"
#include "tools/text.h"
#include "ui/GameUi.h"
#include "ui/widgets/UiCommon.h"

namespace {
Value texts() { return cfgManager().contents("ISLAND"); }

// Their places among the island's toasts.
enum Refusal { none, locked = 27, inRosterStage, notOnRoster, limitReached, tooFewGems };

// The first reason that applies decides the toast, so the order of the tests matters: the state of
// the activity comes before the goods, and the price before the limit. The result is also the
// toast's index, from 27 for `locked` to 31 for `tooFewGems`, while `none` is 0 and so tests as
// false.
Refusal refusalOf(const BuyCall& call) {
    const Value limit = call.nExitemCfg["canBuyNum"];
    if (islandMod().checkActivityInApply()) return inRosterStage;
    if (!islandMod().getIslandActivityData()["IsOnRoster"]) return notOnRoster;
    if (!limit) return locked;
    if (call.chooseItemNum * call.needCost > call.nowGem) return tooFewGems;
    // An amount of 0 costs nothing and so passes the price test; it is refused here along with a
    // limit already used up.
    if (call.chooseItemNum == 0 || limit.integer() <= call.buyNum) return limitReached;
    return none;
}
}

Value IslandShop::getShopItemList() const { return islandShopMod().getSortIsLandShopCfg(); }

int IslandShop::shelfLines() const { return IslandShopMod::getIslandShopNum(getShopItemList()); }

Value IslandShop::getShopItemLimitNum(const Value& shopId) const {
    return islandShopMod().getIslandShopItemLockStatus(shopId);
}

std::int64_t IslandShop::getIconLimitNum(const Value& shopId) const {
    return islandShopMod().getIslandShopItemTotalLimitCount(shopId).integer();
}

std::int64_t IslandShop::getRoleSubItemBuyNum(const Value& shopId) const {
    return islandShopMod().getIslandShopItemBuyCount(shopId);
}

Value IslandShop::getRoleSubItemLeftBuyNum(const Value& shopId) const {
    return islandShopMod().getIslandShopItemLeftLimitCount(shopId);
}

std::int64_t IslandShop::getRoleLeftGemNum() const { return islandShopMod().getIslandGemNum().integer(); }

std::string IslandShop::createIconUnlockTxt(const Value& row) const {
    return extraStringGsub(texts()["NEED_SCORE_TIPS"], {{"#{num}#", uiCommon().numberWithSeparator(row["Score"])}});
}

std::optional<std::string> IslandShop::getDiscount(const Value& row) const {
    constexpr int full = 10;
    // A row without a discount counts as 10 tenths and gets no badge; 7 tenths are passed on as
    // 70.
    const std::int64_t tenths = row["Discount"].integer(full);
    if (tenths == full) return std::nullopt;
    return discountText(std::min<std::int64_t>(tenths, 1000) * 10);
}

void IslandShop::getCallData(const BuyCall& call) {
    if (const Refusal refusal = refusalOf(call)) return uiCommon().prompt(texts()["PROMPT_TIPS"][int(refusal)].text());
    const Value goods = goodsOf(call.nExitemCfg);
    // Captures copies, because the dialog is confirmed after this call has returned and its
    // reference may be gone.
    const auto buy = [call, goods] {
        islandShopMod().getIsLandShopBuyItemData(call.nExitemCfg["ShopId"],
            Value::list({goods[1], goods[2], call.chooseItemNum}), [bought = call.listener](Value) { bought(); });
    };
    gameUi().showConfirmDialog({.title = getBtnText(),
        .body = texts()["shop_buy_item_confirm"].text(),
        .confirm = whileOpen(buy),
        .replaceTxt = {{"cost", {call.chooseItemNum * call.needCost, Colour::value}},
            {"num", {call.chooseItemNum, Colour::value}},
            {"name", {itemMod().getItemName(goods[1], goods[2]), Colour::value}}}});
}

// Of a shop type's entry only the currency counts here.
ShopStyle IslandShop::styleOf(const Value& shopType) const {
    const auto metric = [](const char* key) { return float(i18nUiManager()["SHOP"][key].number()); };
    const ShopStyle entry = ShopStyle::of(shopType);
    // Starts from the defaults, so whatever is not copied from `entry` below stays as `ShopStyle`
    // sets it.
    ShopStyle island;
    island.currency = entry.currency;
    island.iconItmeScale = entry.iconItmeScale;
    island.iconPageScale = entry.iconPageScale;
    island.btnExChangeY = 85;
    island.nameSize = island.buttonTextSize = 20;
    island.detailSize = metric("RIGHT_DETALIS_FONT_SIZE");
    island.detailWidth = 300;
    // Subtracted from the default distance, so a larger metric makes it smaller.
    island.aboveEffect -= metric("ITEM_STR_Y");
    island.aboveSource -= metric("ITEM_STR2_Y");
    island.unlockTextSize = metric("LEFT_SHOP_ITEM_UNLOCK_TXT_SIZE");
    return island;
}

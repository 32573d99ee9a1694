/*
 * Looks up recharge rows by price and product through CommonMod, and gives a paid unlock its price
 * by way of the Amount in its own row.
 */
#include "modules/store/recharge/CashMod.h"

#include "enum/PRODUCTID_CFG.h"
#include "modules/activities/common/CommonMod.h"

Value CashMod::getCashGiftRechargeInfo(const Value& price, const Value& productId) const {
    return commonMod().getRechargeInfo(productId, price);
}

Value CashMod::getRowOrAllRows(const Value& price, const Value& productId) const {
    const Value row = getCashGiftRechargeInfo(price, productId);
    // The fallback is a list where the first case is a single row, so a caller has to tell them
    // apart.
    return row ? row : filtered(dataMod().getTcData("TcRecharge"), {{"ProductId", productId.text()}});
}

Value CashMod::getUnlockRechargeCfg(const Value& unlockId) const {
    return findRecord(dataMod().getTcData("TcUnlockRecharge"), {{"UnlockId", unlockId}});
}

std::string CashMod::getPassCardRechargeNum(const Value& unlockId) const {
    const Value price = getUnlockRechargeCfg(unlockId)["Amount"];
    // An Amount for which the pass card product has no recharge row gives no text.
    if (!getCashGiftRechargeInfo(price, PRODUCTID_CFG::PASS_CHASH)) return "";
    return commonMod().getShowRechargeText(PRODUCTID_CFG::PASS_CHASH, price);
}

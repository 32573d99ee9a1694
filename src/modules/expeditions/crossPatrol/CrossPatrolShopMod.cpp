/*
 * Joins the shop tables with the server's record of offers and purchases to give the rows on show
 * and what may still be bought. Entering, renewing and buying each replace that shared record from
 * the reply before calling back, so the getters should be read again afterwards. Purchases also
 * update currencies, awards and tasks.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolShopMod.h"

#include "modules/expeditions/crossPatrol/CrossPatrolLotteryMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolTaskMod.h"
#include "modules/festivals/playerRegress/PlayerRegressGiftMod.h"
#include "modules/timed/purchases.h"
#include "value/lists.h"

#include <tuple>

using namespace crossPatrol;

// Offered ids without a table row are skipped. The rows are sorted before being split, so each
// list is meant to run by product id, and a row whose CostType is not 1, 2 or 3 appears in none of
// them.
Value CrossPatrolShopMod::getShopRoleData() const {
    const Value offer = crossPatrolMod().getShopRoleRecord()["ProductIdList"], rows = Value::table();
    if (offer.size() == 0) return rows;
    for (const Value& productId : offer.items())
        if (const Value row = getCrossPatrolCfg("TcCrossPatrolShop", productId)) rows.push(row);
    sortBy(rows, [](const Value& row) { return row["ProductId"].integer(); });
    const auto paidWith = [&](int costType) { return filtered(rows, {{"CostType", costType}}); };
    return Value::list({paidWith(1), paidWith(2), paidWith(3)});
}

Value CrossPatrolShopMod::getTbCrossPatrolShopCfg() { return getCrossPatrolTbData("TbCrossPatrolShopCfg"); }

Value CrossPatrolShopMod::getGiftShopData() const {
    const Value rows = Value::table();
    for (const Value& row : getTbCrossPatrolShopCfg().items()) {
        // The status is written to a copy, because it belongs to this player and moment and must
        // not stay in the shared table.
        const Value gift = tableOr(row.copy());
        gift.set("buyStatus", getCrossPatrolShopBuyStat(gifts, row));
        rows.push(gift);
    }
    // Status is compared first, so gift type and then id decide only among gifts of equal status.
    sortBy(rows, [](const Value& gift) {
        return std::tuple(
            gift["buyStatus"]["statusId"].integer(), gift["GiftType"].integer(), gift["GiftId"].integer());
    });
    return rows;
}

Value CrossPatrolShopMod::getCrossPatrolShopData(Shop shop) const {
    return tableOr(crossPatrolMod().getShopRoleRecord()[shop == goods ? "BuyStat" : "AdvancedBuyStat"]);
}

// The two shops name their id and limit fields differently, so the shop passed in must match the
// row. The bought count is looked up by the id as text.
Value CrossPatrolShopMod::getCrossPatrolShopBuyStat(Shop shop, const Value& row) const {
    const Value id = row[shop == goods ? "ProductId" : "GiftId"];
    const std::int64_t limitType = row["LimitType"].integer(1);
    // A row without an id is reported as limited with nothing remaining, so an empty slot does not
    // look purchasable.
    if (!id) return {{"limitType", limitType}, {"buyNum", 0}, {"remainNum", 0}, {"statusId", BuyStatus::limited}};
    return buyState(limitType, row[shop == goods ? "BuyLimit" : "LimitTimes"].integer(),
        getCrossPatrolShopData(shop)[id.text()].integer());
}

Value CrossPatrolShopMod::getCashRechargeInfo(const Value& amount) {
    return playerRegressGiftMod().getPlayerRegressCashGiftRechargeInfo(
        amount, getCrossPatrolConstantValue("SHOP_CASH_PRODUCT_ID"));
}

void CrossPatrolShopMod::enterShopDialog(Reply done) {
    send(22724, {}, [done](const Value& reply) {
        crossPatrolMod().setShopRoleRecord(reply["ShopRole"]);
        done(reply);
    });
}

void CrossPatrolShopMod::refreshShopDialog(int refreshType, Reply done) {
    send(renewGoods, {{"RefreshType", refreshType}}, [done](const Value& reply) {
        crossPatrolMod().setShopRoleRecord(reply["ShopRole"]);
        takeGold(reply);
        done(reply);
    });
}

void CrossPatrolShopMod::buyShopItem(const Value& productId, std::int64_t count, Shop shop, Reply done) {
    send(22726, {{"ProductId", productId}, {"Nums", count}, {"ShopType", shop}}, [this, done](const Value& reply) {
        setHeld(ITEMTYPE::ITEM_ACTIVITY, CrossPatrolLotteryMod::ofFirstPool, reply["LowTicket"]);
        crossPatrolMod().setShopRoleRecord(reply["RoleShopRecord"]);
        takeGold(reply);
        // The coin total is kept before the reply is taken in, because afterwards the earlier
        // figure could no longer be read from Coin.
        role().set("oldCoin", role()["Coin"]);
        crossPatrolMod().takeReply(reply);
        receive(reply["AwardList"]);
        crossPatrolTaskMod().updateCrossPatrolUpdateTask(22726, reply);
        done(reply);
    });
}

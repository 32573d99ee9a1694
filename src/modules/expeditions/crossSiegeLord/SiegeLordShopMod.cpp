/*
 * Runs two shops whose data is kept apart. For the siege shop, enterShopScene loads lists and
 * purchase counts into shops->siege, and changeItemShop buys and merges the new counts. For the
 * exchange, initShopCfgData builds the rows from the config table, while the player's purchases
 * lie in role()["ShopRoleRecordList"], loaded by enterShop and updated by buyShopItem. What is
 * left of a limit comes from both, so rows and records must be there first. Only the requests of
 * the siege shop are held back here during a truce.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordShopMod.h"

#include "modules/expeditions/crossSiegeLord/tables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/shopTiers.h"
#include "modules/timed/tableRows.h"
#include "tools/lists.h"
#include "ui/GameUi.h"

namespace {
const AwardFields ofSiegeShop{{{20231}, {"AwardList.1"}}};
// `Remain` is an amount of gold only if the purchase was paid in gold. Otherwise `Golds` stays
// empty and changeItemShop stores the rest as `Coin`.
const ResourcesLeft ofSiegePurchases(20231, [](const Value& reply) -> Value {
    return {{"Golds", reply["BuyType"] == SiegeLordShopMod::paidInGold ? reply["Remain"] : Value()}};
});
}

Value SiegeLordShopMod::getSiegeShopBuyStat(Shelf shelf, const Value& shopId) const {
    return tableOr(shops->siege[shelf == Shelf::gifts ? "RoleShopGiftBuyStat" : "RoleShopBuyStat"][shopId.text()]);
}

std::int64_t SiegeLordShopMod::getSiegeShopBuyStat(Shelf shelf, const Value& shopId, Bought when) const {
    return getSiegeShopBuyStat(shelf, shopId)[when == Bought::today ? "TodayBuyCount" : "BuyCount"].integer();
}

// An amount that matches no row also yields the whole list, so a caller must be ready for either
// shape.
Value SiegeLordShopMod::getCashRechargeInfo(const Value& amount) {
    const Value rows = filtered(configTable("TcRecharge"), {{"ProductId", "20"}});
    const Value row = findRecord(rows, {{"Amount", amount}});
    return row ? row : rows;
}

void SiegeLordShopMod::enterShopScene(Reply done) {
    if (isTruce()) return;
    send(20230, {}, [this, done](const Value& reply) {
        setSiegeShopCfg(picked(reply, {"ShopList", "ShopGiftList", "RoleShopBuyStat", "RoleShopGiftBuyStat"}));
        // Cleared before the event is told, so that a listener reads the new state.
        activity().set("PlentyCoin", false);
        tell("cross_siege_lord_update_coin_red");
        done(reply);
    });
}

void SiegeLordShopMod::changeItemShop(const Value& row, std::int64_t count, Reply done) {
    if (isTruce()) return;
    send(20231, {{"BuyCount", count}, {"ShopId", row["ShopId"]}}, [this, done](const Value& reply) {
        const Value left = reply["Remain"], awards = reply["AwardList"];
        // Gold is left to ofSiegePurchases above; taking it here would overwrite the coin with a
        // gold balance.
        if (reply["BuyType"] != paidInGold) {
            if (left) crossSiegeLordMod().setRoleData({{"Coin", left}});
            tell("update_cross_siege_lord_role_data");
        }
        setSiegeShopCfg(picked(reply, {"RoleShopBuyStat"}));
        // Guards awards[1], which an empty list does not have. That first award alone is booked as
        // an item of this event, while the effect shows the whole list.
        if (awards.size() > 0) {
            const Value goods = picked(ItemMod::getItemInfoDict(awards[1]), {"ItemType", "ItemId", "Count"});
            goods.set("ActivityId", itemsId());
            itemMod().addCrossItemActivity(goods);
            gameUi().showNewGettAwardEffect({.itemList = awards});
        }
        done(reply);
    });
}

void SiegeLordShopMod::initShopCfgData() {
    // Without this a second call would append all rows again. An empty result is not final: the
    // next call tries once more.
    if (shops->exchangeRows.size() > 0) return;
    const Value rows = siegeLord::getCrossSiegeLordTbData("TbCrossSiegelordCommonShop");
    for (const Value& row : filtered(rows, {{"TemplateId", activity()["TemplateId"]}}).items()) {
        const Value goods = picked(row, {"CostNum", "LimitType", "Discount", "AwardList"});
        // Renames columns to what the rest of the class reads: a table row with ProductId 12 and
        // LimitTimes 5 becomes one with `ShopId` 12 and `BuyLimit` 5, which getShopCfg(12) then
        // finds.
        goods.merge({{"ShopId", row["ProductId"]}, {"Score", row["UnlockScore"]}, {"BuyLimit", row["LimitTimes"]}});
        shops->exchangeRows.push(goods);
    }
}

Value SiegeLordShopMod::getShopCfg(const Value& productId) const {
    const Value row = findById(shops->exchangeRows, "ShopId", productId);
    return row ? row : shops->exchangeRows;
}

Value SiegeLordShopMod::getSortCrossSiegeLordShopCfg() const { return shopTiersOf(shops->exchangeRows); }

// `BuyNum` is taken from the last matching record and not summed up, as it is already a total. No
// match gives 0.
std::int64_t SiegeLordShopMod::getShopItemBuyCount(const Value& productId) const {
    std::int64_t bought = 0;
    for (const Value& record : role()["ShopRoleRecordList"].items())
        if (isSameId(record["FieldId"], itemsId()) && isSameId(record["RoleGuid"], roleMod().getRid()) &&
            isSameId(record["ProductId"], productId))
            bought = record["BuyNum"].integer();
    return bought;
}

// With a limit of 5 and 2 bought, 3 are left. The result is not held at 0, so it turns negative if
// more were bought than the limit allows.
std::int64_t SiegeLordShopMod::getCrossSiegeLordShopItemLeftLimitCount(const Value& productId) const {
    return getShopCfg(productId)["BuyLimit"].integer() - getShopItemBuyCount(productId);
}

void SiegeLordShopMod::updateShopRecord(const Value& record) {
    const Value records = role().make("ShopRoleRecordList");
    const Value known = findRecord(records,
        {{"ActivityId", record["ActivityId"]}, {"RoleGuid", record["RoleGuid"]}, {"ProductId", record["ProductId"]}});
    // A known record only has its time and count renewed, so repeated purchases do not lengthen
    // the list.
    if (known) known.merge(picked(record, {"LastBuyTime", "BuyNum"}));
    else records.push(record);
}

void SiegeLordShopMod::enterShop(Callback<> done) {
    send(20263, {}, [done](const Value& reply) {
        role().merge(picked(reply, {"ShopRoleRecordList"}));
        done();
    });
}

void SiegeLordShopMod::buyShopItem(const Value& productId, std::int64_t count, Callback<> done) {
    send(20264, {{"ProductId", productId}, {"Count", count}}, [this, done](const Value& reply) {
        // The balance is stored before the event goes out, so that listeners read the new one. The
        // record likewise goes in before `done`, which may ask what is left of the limit.
        role().merge(picked(reply, {"CommonCoin"}));
        tell("update_cross_siege_lord_top_num");
        receive(reply["AwardList"]);
        if (const Value record = reply["RoleShopRecord"]) updateShopRecord(record);
        done();
    });
}

/*
 * Runs the shop where banquet points are spent, and keeps its goods and consorts in `kept`.
 * Replies pass through takeGoods and updateConcubineInfoList, while the points and the refresh
 * counters go to dinnerMod, which holds them for the banquets as well. The getters read what was
 * stored last, so they find empty lists until a reply has filled them. Prices and the rows of
 * consorts come from the configuration tables instead.
 */
#include "modules/social/dinner/DinnerShopMod.h"

#include "modules/family/harem/HaremMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/dinner/DinnerMod.h"
#include "tools/lists.h"

namespace {
Value purchase(const Value& itemIndex, const Value& extra) {
    return {{"ItemIndex", itemIndex}, {"ExtraData", extra.json()}};
}
}

void DinnerShopMod::takeGoods(const Value& goods) {
    // A reply that brings no list must not wipe the goods on show.
    if (goods.isTable()) kept->goods = goods;
}

void DinnerShopMod::takePurchase(const Value& reply) {
    // Here `ItemLeft` is the list of goods, whereas in updateItem the same key leads to the
    // balance of gold.
    takeGoods(reply["ItemLeft"]);
    if (const Value points = reply["PointLeft"]) dinnerMod().updateDinnerRoleInfo({{"DinnerPoint", points}});
    itemMod().receive(reply["AwardList"]);
}

void DinnerShopMod::enterExtrange(Reply done) {
    send(15107, {{"ItemNum", 8}}, [this, done](const Value& reply) {
        dinnerMod().updateDinnerRoleInfo(reply["DinnerRoleInfo"]);
        takeGoods(reply["ItemList"]);
        updateConcubineInfoList(reply["ConcubineInfoList"]);
        done(reply);
    });
}

void DinnerShopMod::updateItem(const Value& forGold, Reply done) {
    send(15108, {{"IsGoldRefresh", forGold}}, [this, done](const Value& reply) {
        // A refresh that did not happen changes nothing: gold, counters and goods stay as they
        // were.
        if (reply["RefreshStatus"] == 0) return;
        roleMod().updateResource("Golds", reply["ItemLeft"][1]["GameGold"]);
        dinnerMod().updateDinnerRoleInfo(picked(reply, {"LastAuthRefreshTime", "GoldRefreshNum", "ItemRefreshNum"}));
        takeGoods(reply["ItemList"]);
        done(reply);
    });
}

void DinnerShopMod::exchangeItem(const Value& itemIndex, Reply done, const Value& extra) {
    send(15109, purchase(itemIndex, extra), [this, done](const Value& reply) {
        dinnerMod().updateDinnerRoleInfo(picked(reply, {"LastAuthRefreshTime"}));
        takePurchase(reply);
        done(reply);
    });
}

void DinnerShopMod::sendConcubineItem(const Value& itemIndex, Reply done, const Value& extra) {
    send(15121, purchase(itemIndex, extra), [this, done](const Value& reply) {
        updateConcubineInfoList(reply["ConcubineInfoList"]);
        takePurchase(reply);
        done(reply);
    });
}

Value DinnerShopMod::getItemList(const Value& itemType, const Value& itemId) const {
    // The keys 1 and 2 are places within an entry, for goods come as plain lists without names.
    return findRecord(kept->goods, {{1, itemType}, {2, itemId}});
}

Value DinnerShopMod::getExchangeItemCfg(const Value& itemType, const Value& itemId) {
    return findRecord(dataMod().getTcData("TcDinnerPointExchange"), {{"ItemType", itemType}, {"ItemId", itemId}});
}

Value DinnerShopMod::getDinnerGoldRefresh() {
    const std::int64_t times = dinnerMod().getDinnerRoleInfo()["GoldRefreshNum"].integer();
    // The row is sought by the refreshes already made: after 2 of them, the one with `Times` 2
    // gives the price. Looking into a row that was not found yields none, so no test is needed.
    return findRecord(dataMod().getTcData("TcDinnerGoldRefresh"), {{"Times", times}})["ItemConsume"][3];
}

void DinnerShopMod::showDinnerConcubineInfo(Reply done) {
    send(15120, {}, [this, done](const Value& reply) {
        updateConcubineInfoList(reply["ConcubineInfoList"]);
        done(reply);
    });
}

void DinnerShopMod::updateConcubineInfoList(const Value& consorts) {
    if (!consorts.isTable()) return;
    // The new list is compared with the stored one, so this loop has to run before the list is
    // replaced below. A consort who goes from 0 to 5 is noted as new; from 5 to 8 she is not noted
    // again.
    for (const Value& consort : consorts.items())
        if (consort["Favorability"].integer() > 0 && getDinnerConcubineFavorability(consort["CfgId"]) == 0)
            kept->newConsorts.push(consort["CfgId"]);
    kept->consorts = consorts;
}

Value DinnerShopMod::getDinnerConcubineList() {
    constexpr int atBanquets = 3;
    return filtered(dataMod().getTcData("TcConcubine"), {{"UnlockType", atBanquets}});
}

Value DinnerShopMod::getNotMarryDinnerConcubineList() {
    // A row stays as long as haremMod has nothing under its id, so the answer can change between
    // calls.
    return filter(getDinnerConcubineList(), [](const Value& row) { return !haremMod().getConcubineInfo(row["Id"]); });
}

/*
 * Compares the shop and gift tables of jadeFishMod with the player's own purchase records to tell
 * what is still for sale, and sends the requests that enter the two shops or buy in them. Replies
 * are written to jadeFishMod's login data, and the getters read from there. Entering a shop brings
 * its whole record list, while a purchase changes one record in that list.
 */
#include "modules/festivals/jadeFish/JadeFishShopMod.h"

#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "ui/GameUi.h"

std::int64_t JadeFishShopMod::getShopfloor() const {
    // An empty shop table gives 0, which is below the default unlocked floor of 1.
    std::int64_t highest = 0;
    for (const Value& goods : getShopCfg().items()) highest = std::max(highest, goods["Floor"].integer());
    return highest;
}

void JadeFishShopMod::updateShopItemList(const Value& purchase) {
    putRecord(getPurchaseRecordList(), "ProductId", purchase);
}

std::int64_t JadeFishShopMod::getRoleSubItemBuyNum(const Value& productId) const {
    return findRecord(getPurchaseRecordList(), {{"ProductId", productId}})["BuyNum"].integer();
}

bool JadeFishShopMod::updateShopRed() const {
    // One article that passes all three tests is enough. With 4 of 5 bought, a cost of 100, 120
    // coins, and floor 2 open, an article of floor 2 lights the mark; at 5 of 5 it no longer does.
    for (const Value& goods : getShopCfg().items())
        if (getRoleSubItemBuyNum(goods["ProductId"]) < goods["LimitTimes"].integer() &&
            goods["Cost"].integer() <= jadeFishMod().getCoinCount() && goods["Floor"].integer() <= getUnlockShopFloor())
            return true;
    return false;
}

Value JadeFishShopMod::getGiftDataByKey(const Value& giftId) const {
    return tableOr(findRecord(getRoleGiftDataList(), {{"GiftId", giftId}}));
}

void JadeFishShopMod::updateGiftDataList(const Value& gift) { putRecord(getRoleGiftDataList(), "GiftId", gift); }

Value JadeFishShopMod::sortGiftBag(const Value& entries) {
    // Sorts the caller's list in place, with the lowest status first, then type, then id: (0, 2,
    // 5) comes before (1, 1, 1).
    sortBy(entries, [](const Value& entry) {
        return std::tuple(entry["status"].integer(), entry["GiftType"].integer(), entry["GiftId"].integer());
    });
    return entries;
}

void JadeFishShopMod::updateGiftRed() {
    bool isOneLeft = false;
    // Gifts of other types don't affect the mark. A gift without a record counts as bought 0
    // times.
    for (const Value& gift : filtered(getPromotionGiftCfg(), {{"GiftType", 1}}).items())
        isOneLeft = isOneLeft || getGiftDataByKey(gift["GiftId"])["BuyCount"].integer() < gift["LimitTimes"].integer();
    jadeFishMod().updateRedDictByKey("GiftRed", isOneLeft);
}

void JadeFishShopMod::enterShopScene(Reply done) {
    send(22506, {}, [=](const Value& reply) {
        jadeFishMod().updateJadeFishLoginData(picked(reply, {"ShopRoleRecordList"}));
        done(reply);
    });
}

void JadeFishShopMod::jadeFishShopBuyItem(const Value& goods, Reply done) {
    send(22507, picked(goods, {"ProductId", "Count"}), [=, this](const Value& reply) {
        // The purchase record and the role data must be stored before the events below go out, as
        // listeners may read the bought count or the unlocked floor at once.
        updateShopItemList(reply["RoleShopRecord"]);
        jadeFishMod().updateJadeFishLoginData(picked(reply, {"PromotionRole"}));
        if (reply["BuyAwardList"]) toast(cfgManager().contents("JADE_FISH")["JADE_SHOP"][13].text());
        itemMod().saveAwardList(reply["AwardList"], itemsId());
        if (const Value extra = reply["GuaranteeAwardList"]; extra.size() > 0) gameUi().awardPopupBox2(extra, {});
        takeLeft(reply["ItemLeft"]);
        for (const char* event : {"update_jade_fish_tokens_num_37_32", "jade_fish_floor_lock_event",
                 "jade_fish_bottom_tip_update", "jade_fish_update_floor_tips"})
            eventManager().dispatchEvent(event);
        done(reply);
    });
}

void JadeFishShopMod::enterGiftShop(Reply done) {
    send(22508, {}, [=](const Value& reply) {
        jadeFishMod().updateJadeFishLoginData(picked(reply, {"GiftDataList"}));
        done(reply);
    });
}

void JadeFishShopMod::jadeFishBuyGiftpack(const Value& giftId, Reply done) {
    send(22509, {{"GiftId", giftId}}, [=, this](const Value& reply) {
        updateGiftDataList(reply["GiftData"]);
        itemMod().saveAwardList(reply["AwardList"], itemsId());
        done(reply);
    });
}

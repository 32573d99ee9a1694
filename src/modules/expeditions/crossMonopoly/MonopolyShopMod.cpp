/*
 * Builds the shop's goods from the event's template rows and answers questions on limits and
 * prices from them, together with the purchase records and balances in the role record.
 * `initShopCfgData` has to run before the goods are asked for. `enterShop` fetches the records,
 * and each purchase then updates its own. The figures are handled beside the goods: which are
 * unlocked, which one is worn, and which cash gift sells each.
 */
#include "modules/expeditions/crossMonopoly/MonopolyShopMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/player/imageGuide/ImageGuideMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/shopTiers.h"
#include "modules/timed/tableRows.h"
#include "tools/firstOf.h"
#include "tools/lists.h"

namespace {
// The last match in the list wins, and none gives an empty value. The record is not copied, so
// `updateShopRecord` can change it in place.
Value lastPurchase(const Value& records, const Value& like) {
    Value last;
    for (const Value& record : records.items())
        if (isSameId(record["ActivityId"], like["ActivityId"]) && isSameId(record["RoleGuid"], like["RoleGuid"]) &&
            isSameId(record["ProductId"], like["ProductId"]))
            last = record;
    return last;
}
}

void MonopolyShopMod::initShopCfgData() {
    if (shelves->goods.size() > 0) return;
    for (const Value& row : event.templateRows("TbCrossMonopolyShopCfg").items()) {
        // The goods get names of their own for three columns; the rest keep those of the table.
        const Value goods = {
            {"ShopId", row["ProductId"]}, {"Score", row["UnlockScore"]}, {"BuyLimit", row["LimitTimes"]}};
        goods.merge(picked(row, {"CostNum", "LimitType", "Discount", "AwardList"}));
        shelves->goods.push(goods);
    }
}

Value MonopolyShopMod::getSortCrossMonopolyShopCfg() const { return shopTiersOf(shelves->goods); }

Value MonopolyShopMod::getShopCfg(const Value& shopId) const {
    return firstOf({findById(shelves->goods, "ShopId", shopId), shelves->goods});
}

// A product never bought has no record, and counts as 0.
std::int64_t MonopolyShopMod::getShopItemBuyCount(const Value& productId) const {
    const Value own = {{"ActivityId", eventId()}, {"RoleGuid", runtime().rid}, {"ProductId", productId}};
    return lastPurchase(role()["ShopRoleRecordList"], own)["BuyNum"].integer();
}

// A limit of 5 with 3 bought leaves 2. For an unknown id `getShopCfg` gives the whole list, which
// has no `BuyLimit`, so nothing is left to buy.
std::int64_t MonopolyShopMod::getCrossMonopolyShopItemLeftLimitCount(const Value& productId) const {
    return getShopCfg(productId)["BuyLimit"].integer() - getShopItemBuyCount(productId);
}

// An award of another type is never owned in this sense, so it does not keep its goods out of
// `checkExchange`.
bool MonopolyShopMod::ownsImage(const Value& award) const {
    constexpr int lastLastingImage = 6;    // later ones are held for one event
    const Value item = ItemMod::getItemInfoDict(award), type = item["ItemType"], id = item["ItemId"];
    if (type != ITEMTYPE::MONOPOLY_IMAGE_ITEM) return false;
    if (id.integer() > lastLastingImage) return itemMod().getItemNum(type, id, eventId()) > 0;
    return bool(itemMod().getItemInfo(type, id));
}

bool MonopolyShopMod::checkExchange() const {
    if (!crossMonopolyMod().getMonopolyShowPointDay()) return false;
    // One article is enough, but it must pass every test: some left, its first award not an image
    // already owned, and both price and unlocking score within what the player has.
    for (const Value& goods : shelves->goods.items())
        if (getCrossMonopolyShopItemLeftLimitCount(goods["ShopId"]) > 0 && !ownsImage(goods["AwardList"][1]) &&
            goods["CostNum"].number() <= role()["Coin"].number() && goods["Score"].number() <= role()["Score"].number())
            return true;
    return false;
}

void MonopolyShopMod::enterShop(Callback<> done) {
    send(20030, {}, [this, done](const Value& reply) {
        role().merge(picked(reply, {"ShopRoleRecordList"}));
        done();
    });
}

void MonopolyShopMod::buyShopItem(const Value& productId, std::int64_t count, Callback<> done) {
    send(20031, {{"ProductId", productId}, {"Count", count}}, [this, done](const Value& reply) {
        // The new balance is recorded before the event, so that whoever listens reads the coupons
        // left after the purchase.
        role().merge(picked(reply, {"Coin"}));
        eventManager().dispatchEvent("update_cross_monopoly_top_num");
        receive(reply["AwardList"]);
        updateShopRecord(reply["RoleShopRecord"]);
        done();
    });
}

// `BuyNum` replaces the old count and is not added to it: 2 on record and 3 in the reply make 3.
// Anything but a table is ignored.
void MonopolyShopMod::updateShopRecord(const Value& record) {
    if (!record.isTable()) return;
    const Value records = role().make("ShopRoleRecordList");
    if (const Value known = lastPurchase(records, record)) known.merge(picked(record, {"LastBuyTime", "BuyNum"}));
    else records.push(record);
}

bool MonopolyShopMod::getMonopolyImageUnlocked(const Value& figureId) const {
    return figureId && imageGuideMod().getImageGuideUnlockList(eventId())[figureId];
}

void MonopolyShopMod::selectMonopolyCharacter(const Value& characterId, Reply done) {
    send(20003, {{"CharacterId", characterId}}, [this, characterId, done](const Value& reply) {
        role().set("CharacterId", characterId);
        done(reply);
    });
}

// Offers are keyed by the figure's id as text, and `getMonopolyImageAmount` must look them up in
// the same form. Gifts without a figure are left out, and of two for the same figure the later one
// stays.
void MonopolyShopMod::initMonopolyImageAmount() {
    constexpr int codexScene = 2;
    const Value offers = event.activity().make("imageGuideAmountInfo");
    for (const Value& gift :
        filtered(configTable("TcActivityCashGift"), {{"ActivityType", event.activityType}, {"SceneId", codexScene}})
            .items())
        if (const Value figureId = gift["Tag"]["FigureId"]) offers.set(figureId.text(), gift);
}

Value MonopolyShopMod::getMonopolyImageAmount(const Value& figureId) const {
    return figureId ? event.activity()["imageGuideAmountInfo"][figureId.text()] : Value();
}

Value MonopolyShopMod::getCharacterTcCfg(const Value& itemId) {
    return configRow("TcItemCharacter", {{"ItemId", itemId}});
}

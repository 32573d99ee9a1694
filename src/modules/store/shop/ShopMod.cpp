/*
 * Offers the rows of the shop's table whose features are open, and buys from the shop and its
 * gifts. enterShop loads the purchase counts that getBuyNum reads and buyItem updates; getGiftData
 * loads the gift data that buyGift updates. Both lists live in `kept`, so each has to be loaded
 * before its counts mean anything. After a purchase, gold and awards are booked before the caller
 * is told.
 */
#include "modules/store/shop/ShopMod.h"

#include "enum/ITEMTYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/store/limitShop/LimitShopMod.h"
#include "modules/timed/tableRows.h"
#include "runtime/Switches.h"
#include "tools/lists.h"

namespace {
bool hasReincarnation() { return bool(switches().i18n["IF_OPEN_REINCARNATION"]); }

// The item id counts only for special items. A row of another type with id 23 is offered whatever
// is open, and so is a special item not named here.
bool isOffered(const Value& row) {
    constexpr int forReincarnation = 23, forSeasons = 106, forOtherSex = 109;    // special items
    if (row["ItemType"] != ITEMTYPE::SPECIAL_ITEM) return true;
    switch (row["ItemId"].integer()) {
    case forReincarnation: return hasReincarnation();
    case forSeasons: return seasonMod().getSeasonVersionNewFlag();
    case forOtherSex: return ShopMod::getChangeSexNewFlag();
    default: return true;
    }
}

// The two purchases name their awards differently, "Award" and "AwardList", hence the key. Gold is
// touched only if the reply has GameGold.
void takePurchase(const Value& reply, Key awards) {
    if (const Value gold = reply["GameGold"]) roleMod().updateResource("Golds", gold);
    itemMod().receive(reply[awards]);
}
}

Value ShopMod::getTcShopCfg() const { return filter(configTable("TcShop"), isOffered); }

Value ShopMod::getSingleShopCfg(const Value& id) const {
    const Value row = findById(configTable("TcShop"), "Id", id);
    // A row that is not offered looks just like one that does not exist, so callers have one case
    // to handle. An unknown id gives none as well.
    return isOffered(row) ? row : Value();
}

bool ShopMod::isInShop(const Value& itemType, const Value& itemId) const {
    return bool(findRecord(getTcShopCfg(), {{"ItemType", itemType}, {"ItemId", itemId}}));
}

std::int64_t ShopMod::getShopItemVipLimitNum(const Value& id, const Value& vipLv) const {
    // The limits are keyed by the level as text: level 3 reads VipLimitNum["3"]. Without a level
    // given, the role's own is used.
    return getSingleShopCfg(id)["VipLimitNum"][std::to_string(vipLv.integer(roleMod().getVipLv()))].integer();
}

bool ShopMod::getChangeSexNewFlag() {
    // Both have to be open: the version's unlock and reincarnation. isOffered uses this for the
    // special item, so the two cannot disagree.
    return versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::SHOP::CHANGE_SEX_CLOTHE) &&
           hasReincarnation();
}

void ShopMod::enterShop(Callback<> done) {
    send(13401, {}, [=, this](const Value& reply) {
        // This replaces all the counts of an earlier visit. setBuyNum later pushes onto the list,
        // so it has to be a table even when nothing was bought yet.
        kept->buyList = joined({reply["ShopBuyList"]});
        done();
    });
}

void ShopMod::buyItem(const Value& request, Reply done) {
    // A record that has been sent once would go as a repetition.
    send(13403, request.copy(), [=, this](const Value& reply, const Value& sent) {
        takePurchase(reply, "Award");
        // Gold, awards and this count are updated before the event and `done`, whose receivers may
        // read them. The shop id comes from the request that was sent, not from the reply.
        if (reply["BuyNum"]) setBuyNum(sent["ShopId"], reply["BuyNum"]);
        // The callback gets only the reply, so the item's id is added to it from the request.
        reply.set("ItemCfgId", sent["ItemCfgId"]);
        eventManager().dispatchEvent("shop_buyItem", sent["ShopId"]);
        done(reply);
    });
}

std::int64_t ShopMod::getBuyNum(const Value& shopId) const {
    return findById(kept->buyList, "ShopId", shopId)["BuyNum"].integer();
}

void ShopMod::setBuyNum(const Value& shopId, const Value& count) {
    // The server's number replaces the old one and is not added to it: a count of 2 and a reply of
    // 3 give 3. A shop item without a record gets its first one.
    if (const Value record = findById(kept->buyList, "ShopId", shopId)) record.set("BuyNum", count);
    else kept->buyList.push({{"ShopId", shopId}, {"BuyNum", count}});
}

void ShopMod::getGiftData(Reply done, Callback<> over) {
    constexpr int giftsAreOver = 100;
    // The callback uses this module, so whileAlive keeps it from running once the module is gone.
    netProtocol().action(13402, Value::table(), life.whileAlive([=, this](const Value& reply) {
        // The end of the gifts is an answer of its own and not an error. The kept data is emptied,
        // and `over` runs instead of `done`.
        if (reply["Stat"] == giftsAreOver) {
            kept->gifts = {};
            return over();
        }
        // For any other status the player sees the server's text. Neither callback runs, and the
        // gift data from before stays.
        if (reply["Stat"] != 0) return toast(reply["Info"].text());
        kept->gifts = reply["GiftData"];
        limitShopMod().updateResponseData(reply);
        done(reply);
    }));
}

void ShopMod::buyGift(const Value& indexId, std::int64_t count, Callback<> done) {
    send(13404, {{"IndexId", indexId}, {"Count", count}}, [=, this](const Value& reply) {
        takePurchase(reply, "AwardList");
        // The numbers are stored before `done`, so that a dialog that redraws there shows what is
        // left after this purchase.
        if (reply["BuyNumList"]) setLocalGiftData("BuyNumList", reply["BuyNumList"]);
        done();
    });
}

void ShopMod::setLocalGiftData(Key field, const Value& value) {
    // Only a field that the gift data already has is replaced. Before getGiftData has loaded it,
    // or once the gifts are over, the value is dropped, so no partial record comes into being.
    if (kept->gifts[field]) kept->gifts.set(field, value);
}

// The red point is worked out from LimitShopMod at each call, so no copy here can go stale.
bool ShopMod::getBoundPageRed() { return limitShopMod().getBoundTapRed().size() > 0; }

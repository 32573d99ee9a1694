/*
 * Runs the gift shop: it buys gifts, gives them to friends and tells how much of each product may
 * still be bought. The shop's rows come from the configuration and the player's purchases from
 * `ShopRoleRecordList` in the store; the two meet where a row's `ShopId` equals a record's
 * `ProductId`. Entering the shop fetches the records, and purchases made meanwhile are put in
 * again afterwards. Giving a gift updates the items and the intimacy before the screens are told.
 */
#include "modules/social/friendlyCountry/FriendGiftMod.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/social/friendlyCountry/FriendlyCountryMod.h"
#include "modules/timed/purchases.h"
#include "tools/lists.h"
#include "tools/text.h"
#include "value/lists.h"

namespace {
using friendlyCountry::store;
}

void FriendGiftMod::enterFriendlyGiftShop(Reply done) {
    // The redo is taken as the request is sent and runs once the fetched records are in, as these
    // may be older than a purchase made in between.
    send(15246, {}, [done, redo = purchases.fromNow()](const Value& reply) {
        store().merge(picked(reply, {"ShopRoleRecordList"}));
        redo();
        done(reply);
    });
}

void FriendGiftMod::buyFriendlyGift(const Value& productId, std::int64_t count, const Value& section, Reply done) {
    send(15247, {{"ProductId", productId}, {"Count", count}, {"ShopType", section}}, [this, done](const Value& reply) {
        roleMod().updateResource("Golds", reply["GameGold"]);
        itemMod().saveAwardList(reply["AwardList"]);
        // Stored before `done`, so that a screen which asks for the buy status there gets the new
        // count.
        setProductRecord(reply["ProductRecord"]);
        done(reply);
    });
}

void FriendGiftMod::giveFriendlyGift(const Value& giftId, std::int64_t count, const Value& friendId, Reply done) {
    send(15248, {{"CfgId", giftId}, {"Count", count}, {"FriendId", friendId}}, [=](const Value& reply) {
        // The items left are taken over first, for the listeners of the events below.
        itemMod().takeLeft(reply["ItemLeft"]);
        // The friends' list is refreshed only if `setIntimacy` returns true; the number of gifts
        // held is announced in either case.
        if (friendlyCountryMod().setIntimacy(friendId, reply["IntimacyNum"])) {
            friendlyCountryMod().tellIntimacy(friendId);
            eventManager().dispatchEvent("update_friendly_country_list");
        }
        eventManager().dispatchEvent("update_friendly_gift_have_num");
        done(reply);
    });
}

Value FriendGiftMod::getTcFriendGiftShop(const Value& section) const {
    // Without a section the rows of all sections pass; entries that are no tables are dropped.
    const Value rows = filter(dataMod().getTcData("TcFriendGiftShop"),
        [&](const Value& row) { return row.isTable() && (!section || row["ShopType"] == section); });
    sortBy(rows, [](const Value& row) { return row["SortId"].integer(); });
    // Only a call for the limited section adds `buyStatus`. Asking for all sections returns its
    // rows without one.
    if (section != limitedSection) return rows;
    // `buyStatus` depends on the player's purchases, so it is set on copies and the configuration
    // stays as it was.
    const Value limited = rows.copy();
    for (const Value& row : limited.items()) row.set("buyStatus", getGiftBuyStat(row));
    sortBy(limited, [](const Value& row) { return row["buyStatus"]["statusId"].integer(); });
    return limited;
}

Value FriendGiftMod::getTcFriendGiftShop(const Value& section, const Value& shopId) const {
    // Searches all sections, so even a row of the limited one comes without `buyStatus`.
    return findRecord(getTcFriendGiftShop(), {{"ShopType", section}, {"ShopId", shopId}});
}

Value FriendGiftMod::getGiftBuyStat(const Value& row) const {
    const std::int64_t limitType = row["LimitType"].integer();
    // Without a `ShopId` no purchases can be looked up, and the row counts as limited with nothing
    // remaining.
    if (row["ShopId"]) return buyState(limitType, row["LimitNum"].integer(), getProductRecord(row["ShopId"]));
    return {{"limitType", limitType}, {"remainNum", 0}, {"buyNum", 0}, {"statusId", BuyStatus::limited}};
}

Value FriendGiftMod::getCashRechargeInfo(const Value& amount) {
    const Value offers = filtered(dataMod().getTcData("TcRecharge"), {{"ProductId", cashProduct}});
    const Value offer = findRecord(offers, {{"Amount", amount}});
    // An amount that no offer has gives the list as well, so a caller must be ready for either a
    // single row or many.
    return offer ? offer : offers;
}

void FriendGiftMod::setProductRecord(const Value& record) {
    // The record is put in whole by its `ProductId` instead of adding to `BuyNum`, so making the
    // change again does not count a purchase twice.
    if (record) purchases.make([=] { putRecord(store().make("ShopRoleRecordList"), "ProductId", record); });
}

std::int64_t FriendGiftMod::getProductRecord(const Value& productId) const {
    return findRecord(store()["ShopRoleRecordList"], {{"ProductId", productId}})["BuyNum"].integer();
}

std::string FriendGiftMod::getChatMsg(const Value& extension) {
    if (!extension) return "";
    constexpr int giftLine = 21;
    const Value receiver = extension["ReceiveRole"], serverId = receiver["SrvId"];
    // Without a server id the name stays empty and the text shows "[]" for the area.
    const std::string server = serverId ? loginMod().getData("getServerInfo", serverId)["name"].text() : "";
    return extraStringGsub(cfgManager().contents("FRIENDLY_COUNTRY")["GIFT_SHOP"][giftLine],
        {{"#{area}#", "[" + server + "]"}, {"#{playerName}#", receiver["NickName"].text()},
            {"#{item}#", itemMod().getItemName(ITEMTYPE::FRIENDLY_SHOP_GIFT, extension["CfgId"])},
            {"#{num}#", extension["Count"].integer()}});
}

void FriendGiftMod::setCrossFriendlyGiftGuideStatus(const Value& status) { store().set("GiftGuideStatus", status); }
Value FriendGiftMod::getCrossFriendlyGiftGuideStatus() const { return store()["GiftGuideStatus"]; }

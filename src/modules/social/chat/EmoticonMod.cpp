/*
 * Answers whether the player owns an emoticon or one of its type, and redeems vouchers for them.
 * Answers are cached per login and filled on first demand from the item counts; awards and
 * redemptions then write into the cache directly, since a cached answer is not looked up again.
 */
#include "modules/social/chat/EmoticonMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/social/chat/ChatTables.h"

void EmoticonMod::init() {
    login = {};
    hear("item_save", onAward);
}

void EmoticonMod::takeAward(const Value& award) {
    if (award["ItemType"] != ITEMTYPE::ITEM_EMOTICONS) return;
    setEmoticonsStatus(award["ItemId"], true);
    if (const Value row = ChatTables::getEmoticonsCfg(award["ItemId"]))
        setEmoticonsTypeStatus(row["EmoticonsType"], true);
}

bool EmoticonMod::getEmoticonsStatus(const Value& itemId) {
    // None means not asked yet, whereas false is a known answer, so a lack is cached as well.
    if (login.owned[itemId.text()].isNone())
        setEmoticonsStatus(itemId, itemMod().getItemNum(ITEMTYPE::ITEM_EMOTICONS, itemId) > 0);
    return bool(login.owned[itemId.text()]);
}

bool EmoticonMod::getEmoticonsTypeStatus(const Value& type) {
    if (login.ownedTypes[type.text()].isNone()) {
        bool isOwned = false;
        for (const Value& row : ChatTables::getEmoticonsCfg()[type.text()].items())
            isOwned = isOwned || getEmoticonsStatus(row["ItemId"]);
        setEmoticonsTypeStatus(type, isOwned);
    }
    return bool(login.ownedTypes[type.text()]);
}

Value EmoticonMod::getHeldVoucher(const Value& itemId) const {
    const Value voucherId = itemMod().switchExchangeItem(ITEMTYPE::ITEM_EMOTICONS, itemId)["ItemId"];
    return voucherId && itemMod().getItemNum(ITEMTYPE::VOUCHER_FRAME, voucherId) > 0 ? voucherId : Value();
}

bool EmoticonMod::getEmoticonsRed() {
    for (const Value& row : ChatTables::getCanSeeEmoticonsCfg().items())
        if (!getEmoticonsStatus(row["ItemId"]) && getHeldVoucher(row["ItemId"])) return true;
    return false;
}

void EmoticonMod::useRedeemVoucher(const Value& voucherId, const Value& itemId, Reply done) {
    send(11110, {{"ItemType", ITEMTYPE::VOUCHER_FRAME}, {"ItemId", voucherId}}, [=, this](const Value& reply) {
        if (!reply["status"]) return toast("CHAT", "NOT_OPEN");
        if (const Value left = reply["RemainCount"]) {
            // The voucher count is replaced by the server's remainder, while the emoticon count
            // grows by one.
            itemMod().updateItemNum(ITEMTYPE::VOUCHER_FRAME, voucherId, left);
            itemMod().addItemNum(ITEMTYPE::ITEM_EMOTICONS, itemId, 1);
            // Without this, an earlier cached false would outlast the redemption.
            setEmoticonsStatus(itemId, true);
        }
        done(reply);
    });
}

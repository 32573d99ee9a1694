/*
 * Decides which prize posters are due by comparing the awards of the present recharge event with
 * what the player owns. The login block fills the event, and the same step clears the notes of
 * what was shown. The checks look at the note of their own poster first, then gather the prizes
 * from the awards, often by way of the vouchers that are exchanged for them, and drop what the
 * player has. Checks that depend on whether a tier was taken walk the tiers one by one, the others
 * use one flat list.
 */
#include "modules/store/topUp/TopUpPosterMod.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/unpacked.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/chat/ChatTables.h"
#include "modules/store/cashGiftShop/skinPreview.h"
#include "modules/store/topUp/TopUpMod.h"
#include "tools/lists.h"

using skinPreview::idsIn;

namespace {
enum TakeState { notReached = 0, taken = 2 };

// What these vouchers are exchanged for, as far as it is of this type.
Value exchangedFor(const Value& voucherIds, int itemType) {
    const Value ids = Value::table();
    for (const Value& voucherId : voucherIds.items()) {
        const Value voucher = itemMod().getItemCfg(ITEMTYPE::VOUCHER_FRAME, voucherId), id = voucher["ExchangeItemId"];
        // Vouchers for items 5, 5 and 9 of the wanted type yield the list 5, 9; a voucher without
        // an exchange item adds nothing.
        if (voucher["ExchangeItemType"] == itemType && id && !containsId(ids, id)) ids.push(id);
    }
    return ids;
}

// Only packages to choose from are looked into, and not those inside them.
Value vouchersAtHand(const Value& awards) {
    const Value ids = Value::table();
    for (const Value& award : unpacked(awards, {ITEMTYPE::CHOOSE_PACKAGE}).items())
        if (award["ItemType"] == ITEMTYPE::VOUCHER_FRAME) ids.push(award["ItemId"]);
    return ids;
}

Value lacking(const Value& ids, int itemType) {
    return filter(ids, [&](const Value& id) { return itemMod().getItemNum(itemType, id) <= 0; });
}

// One id is enough to make the poster due, and an empty list means that there is nothing to show.
TopUpPosterMod::Poster posterOf(const Value& ids) { return {ids.size() > 0, ids}; }

void addNew(const Value& ids, const Value& more) {
    for (const Value& id : more.items())
        if (!containsId(ids, id)) ids.push(id);
}
}

void TopUpPosterMod::init() {
    login = {};
    const Value block = dataMod().getRoleData("ShowWelfare");
    // Tiers and period are replaced together or not at all, so that an award list never stands
    // beside the period of another block.
    if (block[TopUpMod::tiers] && block[TopUpMod::period])
        kept->event.merge({{"AwardList", block[TopUpMod::tiers]}, {"ActivityTime", block[TopUpMod::period]}});
    // The states are set on their own, so a block that has no tiers can still renew them.
    if (const Value states = block[TopUpMod::takeStates]) kept->event.set("TakeState", states);
}

// Flattening loses the tier of an award, so whatever needs `TakeState` must go through `AwardList`
// itself.
Value TopUpPosterMod::allAwards() const { return flattened(kept->event["AwardList"]); }

bool TopUpPosterMod::checkShowRechargeJoinBox() const {
    return !wasShown("show") &&
           lacking(exchangedFor(vouchersAtHand(allAwards()), ITEMTYPE::CLOTHES), ITEMTYPE::CLOTHES).size() > 0;
}

TopUpPosterMod::Poster TopUpPosterMod::checkShowDoubletenthBox() const {
    // This flag is true once the poster was shown, so it is tested without a negation, unlike the
    // checks below.
    if (getShowDoubletenthBoxFlag()) return posterOf(Value::table());
    const Value heads = exchangedFor(vouchersAtHand(allAwards()), ITEMTYPE::HEAD_ITEM);
    const auto isFeatured = [](const Value& id) { return containsId(cfgManager()["envset"]["HEAD_LIST"], id); };
    // Only lacking heads of `HEAD_LIST` make the poster due, but the ids hold all heads: if 1 is
    // owned and 2 is lacking and listed, the poster is due with 1 and 2.
    return {filter(lacking(heads, ITEMTYPE::HEAD_ITEM), isFeatured).size() > 0, heads};
}

TopUpPosterMod::Poster TopUpPosterMod::checkShowHeadFramePopups() const {
    if (!checkShowFramePopups()) return posterOf(Value::table());
    const Value vouchers = idsIn(allAwards(), ITEMTYPE::VOUCHER_FRAME), withoutPoster = Value::list({7, 100});
    // These are ids of vouchers, not of frames, so they have to go before the exchange is looked
    // up.
    vouchers.removeIf([&](const Value& id) { return containsId(withoutPoster, id); });
    return posterOf(lacking(exchangedFor(vouchers, ITEMTYPE::HEAD_FRAME), ITEMTYPE::HEAD_FRAME));
}

TopUpPosterMod::Poster TopUpPosterMod::checkShowExpressionPopups() const {
    if (!checkExpressionPopups()) return posterOf(Value::table());
    const Value emoticons = exchangedFor(idsIn(allAwards(), ITEMTYPE::VOUCHER_FRAME), ITEMTYPE::ITEM_EMOTICONS);
    // An emoticon without a row in the chat tables is left out and cannot make the poster due.
    return posterOf(filter(lacking(emoticons, ITEMTYPE::ITEM_EMOTICONS),
        [](const Value& id) { return bool(ChatTables::getEmoticonsCfg(id)); }));
}

TopUpPosterMod::Poster TopUpPosterMod::checkShowPalaceCostumePopups() const {
    Poster poster = posterOf(Value::table());
    if (!getShowPalaceCostume()) return poster;
    const Value costumes = Value::list({81, 102, 103, 104, 111, 113});
    for (const auto& [tier, awards] : kept->event["AwardList"].fields()) {
        const Value found =
            filter(idsIn(awards, ITEMTYPE::SPECIAL_ITEM), [&](const Value& id) { return containsId(costumes, id); });
        addNew(poster.ids, found);
        // The ids come from every tier, but only a tier that is not taken makes the poster due:
        // with 81 in a taken tier and 102 in an open one, both are listed and it is due.
        if (found.size() > 0 && kept->event["TakeState"][tier] != taken) poster.isDue = true;
    }
    return poster;
}

// A costume is listed once even if several tiers hold it, and it stays as long as one of those
// tiers is still at state 0.
Value TopUpPosterMod::getTopUpSkinTable() const {
    const Value ids = Value::table();
    for (const auto& [tier, awards] : kept->event["AwardList"].fields())
        if (kept->event["TakeState"][tier] == notReached) addNew(ids, idsIn(awards, ITEMTYPE::COSTUME_ITEM));
    return ids;
}

Value TopUpPosterMod::dealTopUpSkin() const { return skinPreview::costumesOf(getTopUpSkinTable()); }

bool TopUpPosterMod::checkShowCostumePostersJoinBox() const {
    // A tutorial only holds the poster back: nothing is noted here, so the check can still turn
    // true afterwards.
    return !guideMod().isRunning() && !wasShown("jointTips");
}

Value TopUpPosterMod::addGetIsHaveShow(const Value& id) {
    // Without an id this only reads the set; adding the same id twice changes nothing.
    if (id) login.shownIds.set(id.text(), true);
    return login.shownIds;
}

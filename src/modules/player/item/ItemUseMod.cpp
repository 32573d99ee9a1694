/*
 * Sends uses and sales of items to the server and turns the replies into stored counts, gains and
 * popups. A use picks its request by item type, and the reply handler stores what is left, applies
 * the gains, announces the event and then calls the caller back. On the way the reply may be given
 * RoleLv or EquipmentNum, so the caller sees the state after the gains.
 */
#include "modules/player/item/ItemUseMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/shows.h"
#include "modules/player/role/RoleMod.h"
#include "ui/GameUi.h"
#include "ui/RoleUi.h"
#include "value/isOneOf.h"
#include "value/lists.h"

namespace {
using namespace ITEMTYPE;
constexpr int travelStrength = 12;    // a SPECIAL_ITEM

// Their screens show the awards themselves.
bool isShownElsewhere(const Value& item) {
    return isOneOf(item["ItemType"],
        {VOUCHER_FRAME, CHOOSE_PACKAGE, ALL_COLLECTION_BOX, RANDOM_COLLECTION_BOX, M_CHOOSE_N_COLLECTION_BOX});
}

// The range includes both ends. These packages skip the general award effect, but takeAwards still
// passes their awards to getAwardPack.
bool isQuietPackage(const Value& item) {
    const std::int64_t id = item["ItemId"].integer();
    return item["ItemType"] == PACKAGE_ITEM && id >= 212 && id <= 214;
}

bool isPackage(const Value& item) {
    return isOneOf(item["ItemType"], {CHOOSE_PACKAGE, PACKAGE_ITEM, M_CHOOSE_N_COLLECTION_BOX, ALL_COLLECTION_BOX,
                                         RANDOM_COLLECTION_BOX, LOVE_FEAST_GIFT_TYPE});
}

void takeGain(const Value& gain, const Value& reply) {
    // The level has to be read before the award is saved, since the level-up box is given the one
    // from before the gain.
    const Value level = roleMod().getRoleInfo("RoleLv");
    const Value award = {{"ItemType", gain["AddType"]}, {"ItemId", 1}, {"Count", gain["AddNum"]}};
    // Extra goes only into the copy that is saved; the award that is shown stays without it.
    const Value saved = award.copy();
    saved.set("Extra", gain["Extra"]);
    itemMod().saveAward(saved);
    showAwards(Value::list({award}));
    roleUi().createRoleLvUpBox(level.integer());
    reply.set("RoleLv", roleMod().getRoleInfo("RoleLv"));
}

void takeAwards(const Value& item, const Value& reply, const Value& awards, bool isShown) {
    itemMod().saveAwardList(awards);
    if (isShown) showAwards(awards);
    if (item["ItemType"] == PACKAGE_ITEM)
        gameUi().getAwardPack(awards, itemMod().getItemName(item["ItemType"], item["ItemId"]));
    // The number is read after saving, so it includes the new pieces.
    if (findRecord(awards, {{"ItemType", EQUIP}})) reply.set("EquipmentNum", equipMod().getEquipmentNum());
}

// The branches exclude each other and the first match wins: with AddType and AddNum present, an
// AwardList in the same reply is not looked at.
void takeUpdateFields(const Value& item, const Value& reply) {
    const Value fields = reply["UpdateFields"];
    if (fields["AddType"] && fields["AddNum"]) {
        takeGain(fields, reply);
    } else if (const Value skills = fields["MinisterAddSkillPoint"]) {
        for (Value entry : skills.items()) ministerMod().addMinisterSkillPoint(entry["CfgId"], entry["SkillPoint"]);
        gameUi().ministerAwardPopup(skills, item["ItemNum"].integer());
    } else if (const Value growths = fields["MinisterAddGrowPoint"]) {
        for (Value entry : growths.items()) ministerMod().addMinisterGrowPoint(entry["CfgId"], entry["Growth"]);
        gameUi().ministerAwardPopup(growths, item["ItemNum"].integer());
    } else if (const Value awards = fields["AwardList"]) {
        takeAwards(item, reply, awards, !isShownElsewhere(item) && !isQuietPackage(item));
    } else if (fields[1]) {
        // A plain list is only shown here, not stored.
        showAwards(fields);
    }
}

// The item type decides the event's name, and listeners get a copy, so they cannot alter the item
// that the handlers hold.
void tellUse(const Value& item) {
    eventManager().dispatchEvent(isPackage(item) ? "item_use" : "use_single", item.copy());
}
}

void showAwards(const Value& awards) { gameUi().showNewGettAwardEffect({.itemList = awards, .notInBag = true}); }

void ItemUseMod::useItem(const Value& used, Reply done) {
    // A copy, because the handlers run when the reply arrives and the caller may have changed its
    // table by then.
    const Value item = used.copy(), type = item["ItemType"], id = item["ItemId"];
    if (itemMod().getItemNum(type, id) <= 0) return toast("TIPS", "GOODS_LACK");

    const auto wasUsed = [=](const Value& reply) {
        // The reply's Count is what is left, not what was used; if it is absent, the record stays
        // as it is.
        itemMod().updateItemNum(type, id, reply["Count"], bool(item["notDelete"]));
        takeUpdateFields(item, reply);
        tellUse(item);
        done(reply);
    };
    const auto wasFeastGiftUsed = [=](const Value& reply) {
        if (const Value awards = reply["AwardList"]) takeAwards(item, reply, awards, true);
        // The totals are written after the awards were added, so for an item in both lists the
        // server's total stands.
        for (Value left : reply["RemainItemList"].items()) itemMod().updateItemNum(left[1], left[2], left[3]);
        tellUse(item);
        done(reply);
    };
    // This request takes only a count, named Count instead of ItemNum; its reply is handled like
    // that of an ordinary use.
    if (type == SPECIAL_ITEM && id == travelStrength) send(11406, {{"Count", item["ItemNum"]}}, wasUsed);
    else if (type == LOVE_FEAST_GIFT_TYPE)
        send(22027, picked(item, {"ItemType", "ItemId", "ItemNum"}), wasFeastGiftUsed);
    else send(11102, picked(item, {"ItemType", "ItemId", "ItemNum", "ChooseList"}), wasUsed);
}

void ItemUseMod::sellItem(const Value& item, Reply sold) {
    // What is left is booked under the fields that were sent, so later changes to the caller's
    // item do not matter. Silvers is a gain and is added, while RemainCount and GameGold are
    // totals.
    send(11103, picked(item, {"ItemId", "ItemType", "ItemNum"}), [=](const Value& reply, const Value& sent) {
        if (const Value silver = reply["Silvers"]) {    // what the sale brought
            roleMod().addResource("Silvers", silver.integer());
            showAwards(Value::list({{{"ItemType", SILVER}, {"ItemId", 1}, {"Count", silver}}}));
        }
        itemMod().updateItemNum(sent["ItemType"], sent["ItemId"], reply["RemainCount"]);
        roleMod().updateResource("Golds", reply["GameGold"]);
        eventManager().dispatchEvent("item_use", picked(sent, {"ItemId", "ItemType", "ItemNum"}));
        sold(reply);
    });
}

void ItemUseMod::useChooseGrowAndSkillPoint(const Value& itemId, const Value& ministerId, Callback<> done) {
    const Value fields = {{"ItemId", itemId}, {"MinisterId", ministerId}, {"ItemNum", 1}};
    send(11014, fields, [=](const Value& reply) {
        if (const Value total = reply["SkillPoint"]) {
            // SkillPoint is a total, so the gain must be worked out before the update: 120 in the
            // reply with 100 held shows 20. Growth and ExploitPoint are added as they come.
            const std::int64_t gain = total.integer() - ministerMod().getMinisterSkillPoint(ministerId).integer();
            ministerMod().updateMinisterSkillPoint(ministerId, total);
            gameUi().ministerAwardPopup(Value::list({{{"CfgId", ministerId}, {"SkillPoint", gain}}}), 1);
        }
        if (const Value growth = reply["Growth"]) {
            ministerMod().addMinisterGrowPoint(ministerId, growth);
            gameUi().ministerAwardPopup(Value::list({{{"CfgId", ministerId}, {"Growth", growth}}}), 1);
        }
        if (const Value exploit = reply["ExploitPoint"]) ministerMod().addMinisterExploit(ministerId, exploit);
        itemMod().updateItemNum(PEOPLE_NUMERIC_ITEM, itemId, reply["LeftNum"]);
        // Here the caller is called back before the event goes out, the reverse of useItem.
        done();
        eventManager().dispatchEvent(
            "item_use", {{"ItemType", PEOPLE_NUMERIC_ITEM}, {"ItemId", itemId}, {"ItemNum", 1}});
    });
}

/*
 * Asks the server for head and clothes changes and copies each reply into the role record and the
 * item counts. Nothing changes locally before the reply arrives, so a handler takes what is left,
 * the sex and the new lists from it. The caller's callback runs last, when role and items are
 * already up to date.
 */
#include "enum/ITEMTYPE.h"
#include "modules/family/clothes/ClothesMod.h"
#include "modules/festivals/activitySign/ActivitySignMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/HeadMod.h"
#include "modules/player/role/RoleMod.h"

namespace {
constexpr int silk = 16, clothesChange = 97, sexChange = 109;    // a SPECIAL_ITEM each
constexpr int signDays = 7;

// `left` is the count that remains, as the reply tells it, not the number that was used.
void useUp(int itemId, const Value& left) {
    itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, itemId, left);
    eventManager().dispatchEvent("item_use", {{"ItemType", ITEMTYPE::SPECIAL_ITEM}, {"ItemId", itemId}});
}

// An empty or absent list means no change and leaves the held items alone. Otherwise the old ones
// must go before the first is added, or the new ones would be deleted with them.
void replaceAll(int itemType, const Value& items) {
    if (items.size() == 0) return;
    itemMod().deleteNullItem(itemType);
    for (Value item : items.items())
        itemMod().addItemNum(itemType, item["ItemId"], item["Count"], item["ExpireTime"], item["IsTimeLimit"]);
}
}

void HeadMod::changeHead(const Value& itemId, Callback<> done) {
    send(10106, {{"ItemId", itemId}}, [=](const Value&) {
        roleMod().updateRoleInfo("SmallHeadId", itemId);
        eventManager().dispatchEvent("role_change_head");
        toast("ROLE", "CHANGE_HEAD_SUCCESS");
        done();
    });
}

void HeadMod::updateHead(const Value& itemId, Callback<> done) {
    send(10102, {{"ItemId", itemId}}, [=](const Value& reply) {
        roleMod().updateResource("Golds", reply["GameGold"]);
        itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, silk, reply["GoldSilk"]);
        // Awards and colours are optional in the reply; the sex and the head are written each
        // time.
        if (const Value award = reply["Award"]) itemMod().saveAward(award);
        for (const char* field : {"Sex", "HeadId"}) roleMod().updateRoleInfo(field, reply[field]);
        if (const Value colours = reply["ClothesColor"])
            clothesMod().updateAllColorItemIdList(reply["HeadId"], colours);
        done();
    });
}

// Sets both ids to the clothes, whereas changeHead touches the small one alone.
void HeadMod::wear(const Value& clothesId) {
    for (const char* field : {"HeadId", "SmallHeadId"}) roleMod().updateRoleInfo(field, clothesId);
}

void HeadMod::changeRoleInitCloth(const Value& itemId, Reply done) {
    send(10117, {{"ItemId", itemId}}, [=, this](const Value& reply) {
        wear(itemId);
        eventManager().dispatchEvent("role_change_head");
        useUp(clothesChange, reply["RemainItem"]);
        const Value before = reply["OldClothe"], now = reply["NewClothe"];
        // Either side may be missing. The old clothes leave the list and one piece of the new is
        // added, so a plain exchange keeps the total.
        if (before) itemMod().deleteNullItem(ITEMTYPE::CLOTHES, before);
        if (now) itemMod().addItemNum(ITEMTYPE::CLOTHES, now, 1);
        eventManager().dispatchEvent("ui_dress_update_img", now);
        done(reply);
    });
}

void HeadMod::changeRoleSexCloth(const Value& itemId, const Value& sex, Reply done) {
    send(10122, {{"ItemId", itemId}, {"Sex", sex}}, [=, this](const Value& reply) {
        wear(itemId);
        roleMod().updateRoleInfo("Sex", reply["Sex"]);
        eventManager().dispatchEvent("role_change_head");
        useUp(sexChange, reply["RemainItem"]);
        replaceAll(ITEMTYPE::CLOTHES, reply["ClotheList"]);
        eventManager().dispatchEvent("ui_dress_update_img", itemId);
        // The sign-in button is refreshed up to SignDay 6; from 7 on the event is not sent.
        if (activitySignMod().getSevenDaySignDay()["SignDay"].integer() < signDays)
            eventManager().dispatchEvent("change_role_sex_update_seven_day", "btn_seven_day_sign_");
        eventManager().dispatchEvent("ui_update_vip_btn_change_sex", "btn_vip_info_");
        replaceAll(ITEMTYPE::HEAD_ITEM, reply["HeadList"]);
        done(reply);
    });
}

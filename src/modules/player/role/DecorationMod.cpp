/*
 * Asks the server for changes of background and theme, and writes them into the role's data and
 * the items when the reply is handled; until then the old look stays. It also tells whether a
 * theme can be chosen. Themes 1 to 3 are opened by the role's level, the others by an item, and
 * the exchange table links such items with those that turn into them.
 */
#include "modules/player/role/DecorationMod.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/OTHER.h"
#include "modules/Module.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
void tell(int text) { Module::toast(cfgManager().contents("ROLE")["DECORATE"][text].text()); }

// The role level that opens a theme which is there from the start
std::optional<std::int64_t> levelOf(const Value& themeId) {
    const Value conditions = cfgManager()["envset"]["OTHER_UNLOCK_CONDITION"];
    switch (themeId.integer()) {
    // Level 0, so this theme is open to each role.
    case 1: return 0;
    case 2: return conditions[OTHER::THEME_2][2].integer();
    case 3: return conditions[OTHER::THEME_3][2].integer();
    }
    // No starting theme; the caller then goes by the item.
    return std::nullopt;
}
}

void DecorationMod::unlockBackground(const Value& backgroundId, const Payment& payment, Callback<> done) {
    const Value fields = {{"BackgroundId", backgroundId}, {"ItemType", payment.itemType}, {"ItemId", payment.itemId},
        {"ItemNum", payment.itemNum}};
    // `done` runs last, when the role and the items already show the change.
    send(10119, fields, [=](const Value& reply) {
        roleMod().updateRoleInfo("BackgroundId", backgroundId);
        itemMod().saveAwardList(reply["AwardList"]);
        tell(5);
        done();
    });
}

void DecorationMod::changeBackground(const Value& backgroundId, Callback<> done) {
    send(10120, {{"BackgroundId", backgroundId}}, [=](const Value&) {
        roleMod().updateRoleInfo("BackgroundId", backgroundId);
        tell(6);
        done();
    });
}

// Changes only the data held here and sends "role_update_info"; `changeTheme` is the one that asks
// the server.
void DecorationMod::setThemeId(const Value& themeId) { roleMod().updateRoleInfo("AmbienceId", themeId); }

void DecorationMod::changeTheme(const Value& ambienceId, Reply done) {
    send(10115, {{"AmbienceId", ambienceId}}, [=, this](const Value& reply) {
        setThemeId(ambienceId);
        done(reply);
    });
}

void DecorationMod::changeMainUiSkin(
    const Value& itemType, const Value& itemId, const Value& ambienceId, Callback<> done) {
    send(11106, {{"itemtype", itemType}, {"itemid", itemId}}, [=](const Value& reply) {
        // The reply brings what is left of the item, so the count is set and not reckoned here.
        itemMod().updateItemNum(itemType, itemId, reply["remain_count"]);
        // The theme's own item is put together here, as an award of one, because it is not read
        // from the reply.
        const Value ambience = {{"ItemType", ITEMTYPE::ITEM_AMBIENCE}, {"ItemId", ambienceId}, {"Count", 1}};
        itemMod().saveAwardList(Value::list({ambience}));
        // Unlike `setThemeId`, this sends no "role_update_info"; who needs to know is told by
        // `done`.
        roleMod().getRoleInfo().set("AmbienceId", ambienceId);
        done();
    });
}

DecorationMod::Ambience DecorationMod::getAmbienceChangeStatus(const Value& themeId) const {
    // If theme 2 needs level 5, a role of level 4 gets {false, false} and one of level 5 {true,
    // false}.
    if (const auto level = levelOf(themeId)) return {roleMod().getRoleInfo("RoleLv").integer() >= *level, false};
    // Without a row the theme is unknown and is neither open nor an item.
    if (!getAmbienceCfg(themeId)) return {};
    return {itemMod().getItemNum(ITEMTYPE::ITEM_AMBIENCE, themeId) > 0, true};
}

Value DecorationMod::getAmbienceCfg(const Value& ambienceId) const {
    return findRecord(dataMod().getTcData("TcItemAmbience"), {{"ItemId", ambienceId}});
}

Value DecorationMod::getAmbienceExchangeId(const Value& ambienceId) const {
    return itemMod().switchExchangeItem(ITEMTYPE::ITEM_AMBIENCE, ambienceId)["ItemId"];
}

Value DecorationMod::getExchangeOf(const Value& itemId) const {
    // The search goes by the id alone; the item's type is not asked.
    return picked(findRecord(dataMod().getTcData("TcItemExchange"), {{"ItemId", itemId}}),
        {"ExchangeItemType", "ExchangeItemId"});
}

/*
 * Sends a member's building and shop requests and spreads each reply over the modules that hold
 * the changed values: alliance records, gold and items. Those values are stored before `done`
 * runs, so a caller can read the new state through the getters. The getters keep no copy of their
 * own and look into the member's record or the tables at each call.
 */
#include "modules/social/alliance/AllianceHallMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "tools/lists.h"

void AllianceHallMod::buildForAlliance(const Value& buildType, const Value& itemId, Reply done) {
    send(13817, {{"BuildType", buildType}}, [=](const Value& reply) {
        allianceMod().takeRecords(reply);
        roleMod().updateResource("Golds", reply["GameGold"]);
        // Without an item there is no id under which `LeftItem` could be booked.
        if (itemId) itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, itemId, reply["LeftItem"]);
        done(reply);
        for (const char* event : {"alliance_builded", "alliance_hall_opt", "update_alliance_tip_status"})
            eventManager().dispatchEvent(event);
    });
}

std::int64_t AllianceHallMod::getBuildType() const { return allianceMod().getAllianceMember()["BuildType"].integer(); }
Value AllianceHallMod::getTcAllianceDonate() const { return dataMod().getTcData("TcAllianceDonate"); }

Value AllianceHallMod::getAllianceDonate(const Value& buildType) const {
    return findById(getTcAllianceDonate(), "Type", buildType);
}

void AllianceHallMod::allianceBuyItem(
    const Value& shopId, std::int64_t count, const Value& itemType, const Value& itemId, Reply done) {
    const Value fields = {{"ShopId", shopId}, {"Count", count}, {"ItemType", itemType}, {"ItemId", itemId}};
    send(13819, fields, [=](const Value& reply) {
        itemMod().receive(reply["Award"]);
        allianceMod().setAllianceMember(reply["AllianceMember"]);
        eventManager().dispatchEvent("alliance_buyItem", Value::table());
        done(reply);
    });
}

std::int64_t AllianceHallMod::getBuyNum(const Value& itemId) const {
    return allianceMod().getAllianceMember()["ItemExchangeTime"][itemId].integer();
}

Value AllianceHallMod::getItemUnlockLv(const Value& itemId) const {
    int position = 0;
    for (const Value& row : dataMod().getTcData("TcAllianceLv").items()) {
        // The limit counts rows, not `Lv`: with a highest level of 10 the eleventh row ends the
        // search, and an item first sold there yields none.
        if (++position > AllianceMod::highestLevel()) break;
        if (row["ItemExchangeTime"][itemId]) return row["Lv"];
    }
    return {};
}

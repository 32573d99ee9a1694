/*
 * Holds the player's equipment for one login: login.store has what the server sent, login.local
 * what screens noted. init fills the store, and later replies are merged into it through
 * setEquipData, updateRoleEquipInfoWithUid and takeDailyCounts. The daily counts have no timer;
 * they are refilled when they are next looked at or received on a new day, judged by LastClickTime
 * in login.local.
 */
#include "modules/ministers/equip/EquipMod.h"

#include "enum/GIVING_GIFTS_TB_TASK_ID.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/store/givingGifts/GivingGiftsMod.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>

void EquipMod::init() {
    // Drops the notes as well as the store, so LastClickTime is gone and the first look refills
    // nothing.
    login = {};
    const Value indicators = dataMod().getRoleData("TbIndicators");
    setEquipData(tableOr(dataMod().getRoleData("Equipment")));
    // The scores come from the indicators, so they are set after the equipment data, and are 0 if
    // absent.
    for (const char* score : {"ArtifactScore", "WearArtifactScore"})
        login.store.set(score, firstOf({indicators[score], 0}));
}

void EquipMod::setEquipData(const Value& changes, bool reset) {
    // Puts a new table in place instead of clearing the old one, so a Value taken earlier from
    // getEquipData still shows the old contents. Without a reset, fields that the changes do not
    // name stay.
    if (reset || !changes) login.store = Value::table();
    if (changes) login.store.merge(changes);
}

Value EquipMod::getConstantValue(Key name) const { return firstOf({dataMod().getEnvCfg(name), 0}); }

bool EquipMod::checkEquipSystemWork() const {
    return versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::EQUIP_ROOM::ENTER_ICON);
}

void EquipMod::refillOnNewDay() {
    const Value last = login.local["LastClickTime"];
    if (!last || isToday(last)) return;
    login.store.merge({{"RemainTransformEquipmentTimes", getConstantValue("EquipmentTransformTimes")},
        {"RemainReplaceEquipmentTimes", getConstantValue("EquipmentReplaceTimes")}});
    // Noting the day keeps a second call from refilling again. After a look at 23:50, one at 00:10
    // refills, and one at 00:20 does not.
    setLocalData("LastClickTime", dateRecord(dataMod().getNowTime()));
}

Value EquipMod::checkLastClickTime(int kind) {
    refillOnNewDay();
    // This covers the first look, where refillOnNewDay returns early. It has to follow that call:
    // noted before it, the time would be today's and the refill would never happen.
    setLocalData("LastClickTime", dateRecord(dataMod().getNowTime()));
    switch (kind) {
    case replacements: return login.store["RemainReplaceEquipmentTimes"];
    case exchanges: return login.store["RemainTransformEquipmentTimes"];
    }
    return {};
}

void EquipMod::takeDailyCounts(const Value& reply) {
    const Value counts = picked(reply, {"RemainReplaceEquipmentTimes", "RemainTransformEquipmentTimes"});
    // A reply with neither count changes nothing, not even LastClickTime.
    if (counts.size() == 0) return;
    refillOnNewDay();    // or else the next look would do so, and forget these
    setEquipData(counts);
}

Value EquipMod::getRoleEquipInfoWithUid(const Value& uid) const {
    return findRecord(getPieces(), {{"EquipmentUid", uid}});
}

void EquipMod::updateRoleEquipInfoWithUid(const Value& uid, const Value& fields, bool addAnyway) {
    // With addAnyway the search is skipped, so a piece is added even if its uid is already stored.
    // An unknown uid without an EquipmentId changes no piece.
    const Value known = addAnyway ? Value() : getRoleEquipInfoWithUid(uid), id = fields["EquipmentId"];
    if (known) known.merge(fields);
    else if (id) {
        // Built in layers: the kind's starting values, then uid, wearer and owner, then any
        // quality, stage or level from the fields. Other fields are dropped here, whereas a known
        // piece takes them all.
        const Value piece = newPiece(id);
        piece.merge({{"EquipmentUid", firstOf({uid, fields["EquipmentUid"]})},
            {"MinisterId", firstOf({fields["MinisterId"], 0})}, {"RoleGuid", roleMod().getRid()}});
        piece.merge(picked(fields, {"QualityId", "StageId", "EquipmentLv"}));
        login.store.make("RoleEquipmentList").push(piece);
    }
    // Runs after the change, since the condition is given the highest level among the pieces as
    // they now stand.
    givingGiftsMod().checkPlayerActionCondition(GIVING_GIFTS_TB_TASK_ID::TREASURE_LV, Value::list({getMaxEquipLv()}));
}

Value EquipMod::newPiece(const Value& equipmentId) const {
    const Value kind = getTcEquipCfg(equipmentId);
    return {{"EquipmentId", equipmentId}, {"QualityId", firstOf({kind["StartQuality"], 1})},
        {"StageId", firstOf({kind["StartStage"], 0})}, {"EquipmentLv", firstOf({kind["StartLv"], 1})}};
}

std::int64_t EquipMod::getMaxEquipLv() const {
    std::int64_t highest = 0;
    for (Value piece : getPieces().items()) highest = std::max(highest, piece["EquipmentLv"].integer());
    return highest;
}

Value EquipMod::getUnwornPieces() const {
    // A piece without a MinisterId reads as 0 and so counts as unworn.
    return filter(getPieces(), [](const Value& piece) { return piece["MinisterId"].integer() == 0; });
}

Value EquipMod::getSameCondationEquip(const Value& fields) const {
    // Without fields the result is an empty list, not all unworn pieces.
    if (!fields) return Value::table();
    return filter(getUnwornPieces(), [&](const Value& piece) {
        for (auto [name, value] : fields.fields())
            if (piece[name] != value) return false;
        return true;
    });
}

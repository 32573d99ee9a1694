/*
 * Books awards that change more than a count: the role's experience and level, a concubine's
 * intimacy, a minister's destiny, equipment and image items. For most of them Extra carries the
 * values the server worked out, which are handed to the modules that keep them, and buffs in it go
 * to buffMod.
 */
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/buff/BuffMod.h"
#include "modules/ministers/destinyAwaken/DestinyAwakenMod.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/imageGuide/ImageGuideMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/awards.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/login/LoginMod.h"
#include "sdkManager/SdkManager.h"
#include "ui/ImageGuideUi.h"

namespace {
void reportLevel() {
    const RoleMod& role = roleMod();
    const Value before = {{"roleId", role.getRid()}, {"serverId", loginMod().getData("sid")},
        {"extra", {{"roleBasicInfo", role.getBasicInfo()}}}};
    sdkManager().sendEvent("roleLevelUp", {{"oldParam", before}, {"newParam", role.getNewRoleBasic()}});
}

Value valueOr(const Value& value, const Value& otherwise) { return value ? value : otherwise; }
}

void saveExperience(const Value& award) {
    const Value extra = award["Extra"];
    // Without Extra, Count is added. With it RoleExp is the new total, and adding Count as well
    // would count the award twice.
    if (!extra) return roleMod().addRoleInfo("RoleExp", award["Count"]);
    roleMod().updateRoleInfo("RoleExp", extra["RoleExp"]);
    if (const Value level = extra["RoleLv"]) {
        roleMod().updateRoleInfo("RoleLv", level);
        reportLevel();
    }
    if (const Value buff = extra["RoleBuff"]) buffMod().updateBuffData(buff);
    // Sent last, so that listeners find experience, level and buffs updated.
    eventManager().dispatchEvent("role_lv_up");
}

void saveIntimacy(const Value& award) {
    const Value extra = award["Extra"], concubine = haremMod().getConcubineInfo(award["ItemId"]);
    // Without the server's values, or for a concubine haremMod has no record of, nothing changes.
    if (!extra || !concubine) return;
    haremMod().takeIntimacy(award["ItemId"], extra);
    if (const Value buff = extra["RoleBuff"]) buffMod().updateBuffData(buff);
    if (extra["MinisterPower"]) ministerMod().updateMinisterPowerWithList(extra);
}

void saveDestiny(const Value& award) {
    const Value extra = award["Extra"], ministerId = extra["MinisterId"];
    if (!ministerId) return;
    destinyAwakenMod().updateMinisterDestiny(ministerId, extra);
    if (const Value buff = extra["RoleBuff"])
        buffMod().updateBuffData(buff, ministerId, extra["Attribute"], false);    // the attributes are final
}

void saveEquipment(const Value& award) {
    const Value extra = award["Extra"], id = extra["EquipmentId"], cfg = equipMod().getTcEquipCfg(id);
    // One record is made per uid, and the other fields are the same for all of them. A field
    // missing from Extra takes its start value: with EquipmentLv 5 and no QualityId a piece gets
    // level 5 and StartQuality.
    for (Value uid : extra["EquipmentUidList"].items())
        equipMod().updateRoleEquipInfoWithUid(uid,
            {{"EquipmentUid", uid}, {"EquipmentId", id}, {"MinisterId", valueOr(extra["MinisterId"], 0)},
                {"StageId", valueOr(extra["StageId"], cfg["StartStage"])},
                {"EquipmentLv", valueOr(extra["EquipmentLv"], cfg["StartLv"])},
                {"QualityId", valueOr(extra["QualityId"], cfg["StartQuality"])}},
            true);
}

void saveImageItem(const Value& award) {
    const Value row = imageGuideMod().getImageGuideByItemId(award["ItemId"]), figure = row["FigureId"];
    if (figure && !imageGuideMod().getImageGuideUnlockList(award["ActivityId"])[figure.text()])
        imageGuideUi().unlockImageDialog(row);
    // CharacterType 0 and 2 go to the ordinary count, together with ExpireTime. The others are
    // filed by event, and addCrossItemActivity drops them if they have no ActivityId.
    if (row["CharacterType"] == 0 || row["CharacterType"] == 2)
        itemMod().addItemNum(award["ItemType"], award["ItemId"], award["Count"], award["ExpireTime"]);
    else itemMod().addCrossItemActivity(award);
}

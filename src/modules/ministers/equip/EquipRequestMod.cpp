/*
 * Sends the player's equipment changes to the server and spreads each reply over the modules that
 * hold the state. takePiece stores a changed piece, takeMinisters the ministers' attributes and
 * the scores, and takeStep does both after removing what was sacrificed. The caller's listener
 * runs after these, so it finds the new state in place. Sharing a piece only reports back and
 * stores nothing.
 */
#include "modules/ministers/equip/EquipRequestMod.h"

#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "value/lists.h"

namespace {
// All three lists are sent, but only the one that matches filterType carries the chosen uids; the
// others are empty. Type 2, for example, fills SameQualitySuitIdList. Any type outside 1 to 3
// would send no uids at all.
Value stepFields(const EquipRequestMod::Improvement& asked) {
    const EquipRequestMod::Sacrifice& chosen = asked.equipCostCfg;
    const auto chosenFor = [&](int type) { return (type == chosen.filterType ? chosen.uids : Value::table()).json(); };
    return {{"EquipmentUid", asked.equipmentUid}, {"SameQualityList", chosenFor(1)},
        {"SameQualitySuitIdList", chosenFor(2)}, {"SameQualityNameList", chosenFor(3)}};
}

void takeMinisters(const Value& reply) {
    if (const Value ministers = reply["MinisterDataDict"])
        ministerAttributeMod().updateMinisterListAttribute({.ministerList = ministers, .bShow = true});
    // The two scores are taken together or not at all, so the store does not mix a new one with an
    // old one.
    if (reply["ArtifactScore"] && reply["WearArtifactScore"])
        equipMod().setEquipData(picked(reply, {"ArtifactScore", "WearArtifactScore"}));
    reply.set("DontCal", true);    // the new attributes have the reply's buffs already
}

void takePiece(const Value& piece) {
    // A uid that is not stored yet is added if the piece names its kind.
    if (piece) equipMod().updateRoleEquipInfoWithUid(piece["EquipmentUid"], piece);
}

void takeStep(const Value& reply, const Value& sacrificed = {}) {
    // Sacrificed pieces go first, because takePiece leads to a check of the highest level, which
    // must not count pieces that are used up. Raising a level sacrifices nothing and skips this.
    if (const Value pieces = equipMod().getPieces(); pieces && sacrificed)
        pieces.removeIf([&](const Value& piece) { return containsId(sacrificed, piece["EquipmentUid"]); });
    takePiece(reply["EquipmentData"]);
    takeMinisters(reply);
}

// Fits a callback without arguments to the failure handler that send expects, dropping the reply.
Reply withoutReply(const Callback<>& failed) {
    return [=](const Value&) { failed(); };
}
}

void EquipRequestMod::requestReplaceEquip(const Replacement& asked) {
    send(
        20401, {{"MinisterData", asked.askParams.json()}},
        [done = asked.listener](const Value& reply) {
            equipMod().takeDailyCounts(reply);
            takeMinisters(reply);
            done(reply);
        },
        asked.failListener);
}

void EquipRequestMod::requestImproveEquipLv(const Value& uid, Reply done, Callback<> failed, std::int64_t levels) {
    Value fields = {{"EquipmentUid", uid}};
    // Until the feature is unlocked the request carries no Count, whatever number of levels was
    // asked for.
    if (versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::EQUIP_ROOM::TEN_STRENGTHEN))
        fields.set("Count", levels);
    send(
        20402, fields,
        [=](const Value& reply) {
            roleMod().updateResource("EquipmentStuffNormal", reply["RemainStuffNormal"]);
            roleMod().updateResource("EquipmentStuffAdvance", reply["RemainStuffAdvance"]);
            takeStep(reply);
            done(reply);
            reply.merge(picked(reply["EquipmentData"], {"EquipmentLv"}));    // the gift offers look for it there
        },
        withoutReply(failed));
}

void EquipRequestMod::requestImproveEquipStage(const Improvement& asked) {
    // The uids are copied when the request is sent. The caller's list is shared, and a change to
    // it before the reply would remove the wrong pieces.
    send(
        20403, stepFields(asked),
        [done = asked.listener, uids = asked.equipCostCfg.uids.copy()](const Value& reply) {
            for (Value left : reply["LeftItemList"].items())
                itemMod().updateItemNum(left["ItemType"], left["ItemId"], left["Count"]);
            takeStep(reply, uids);
            done(reply);
        },
        withoutReply(asked.failListener));
}

void EquipRequestMod::requestImproveEquipQuality(const Improvement& asked) {
    send(
        20404, stepFields(asked),
        [done = asked.listener, uids = asked.equipCostCfg.uids.copy()](const Value& reply) {
            // Uses the uids as they were at sending, as for a stage, but has no left-over items to
            // update.
            takeStep(reply, uids);
            done(reply);
        },
        withoutReply(asked.failListener));
}

void EquipRequestMod::requestExchangeEquipAttributes(const Value& exchanges, Reply done) {
    send(20405, {{"EquipmentTransformList", exchanges.json()}}, [=](const Value& reply) {
        // The new pieces come in groups, so two loops are needed to reach each one. Pieces, daily
        // counts and ministers are all stored before done runs.
        for (Value group : reply["NewEquipmentData"].items())
            for (Value piece : group.items()) takePiece(piece);
        equipMod().takeDailyCounts(reply);
        takeMinisters(reply);
        done(reply);
    });
}

void EquipRequestMod::shareEquip(const Value& uid, Callback<> done) {
    send(20409, {{"EquipmentUid", uid}}, [=](const Value&) { done(); });
}

/*
 * Keeps the role's vitality: its configuration, its regrowth over time and its purchase. The
 * amount is stored in the role record as VitData and is brought up to date when getVit is called,
 * not by a timer here. Changes from regrowth go through updateRoleRecord, which tells the
 * listeners.
 */
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/naadam/NaadamMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/regeneration.h"
#include "tools/time.h"
#include "ui/GameUi.h"
#include "value/lists.h"

Value NaadamMod::getVitCfg(int index) const {
    static constexpr struct { int type, id; } rows[] = {{1, 1}, {1, 2}, {1, 3}, {2, 1}, {3, 1}};
    // Indexes run from 1 to 5, and others give an empty value. Index 4, for example, reads the
    // fourth pair and looks for type 2 with id 1.
    if (index < 1 || index > std::ssize(rows)) return {};
    auto [type, id] = rows[index - 1];
    return findRecord(dataMod().getTcData("TcCommonVitCfg"), {{"VitType", type}, {"VitId", id}});
}

std::int64_t NaadamMod::getRoleFullVit() const { return getVitCfg(regeneration)["InitVit"].integer(); }

std::int64_t NaadamMod::getVit() {
    const Value cfg = getVitCfg(regeneration);
    // Asking for the vitality can change it: a regrown amount is written to the role record, which
    // also sends the vitality and role events. If nothing is gained, the record is left as it is
    // and no event goes out.
    if (Value gained = regenerated(
            getRoleRecord()["VitData"], {cfg["InitVit"].integer(), cfg["VitCd"].integer(), cfg["VitAdd"].integer()}))
        updateRoleRecord({{"VitData", gained}});
    return getRoleRecord()["VitData"]["Remaining"].integer();
}

std::string NaadamMod::getVitRecoverRemainTime() const {
    return getRemainTimeInFormat(getRoleRecord()["VitData"]["ChargeAt"]).text;
}

void NaadamMod::crossNaadamBuyPower(int vitId, Reply done) {
    send(17309, {{"VitId", vitId}}, [=, this](Value reply) {
        // The reply is stored before the events are sent, so that listeners find the new vitality
        // in the role record. The caller's done comes last, after the items and the award display.
        updateNaadamData(reply);
        takeRoleField("VitData", reply["VitData"]);
        eventManager().dispatchEvent("cross_naadam_vit_value", reply);
        takeRoleField("VitBuyCountStat", reply["VitBuyStat"]);
        if (vitId == forGold) itemMod().takeLeft(reply["RemainItemList"]);
        // The item way takes one vitality item off the local count, whereas the gold way takes the
        // remaining items from the reply.
        if (vitId == forItem) itemMod().reuduceItemNum(ITEMTYPE::SPECIAL_ITEM, vitalityItem, 1);
        // The amount shown comes from the configuration row of the bought vitId and not from the
        // reply.
        const Value gained{{"AddType", "naadam_power"}, {"Count", getVitCfg(vitId)["VitAdd"].integer()}};
        gameUi().showNewGettAwardEffect({.itemList = Value::list({gained})});
        eventManager().dispatchEvent("cross_naadam_add_power", reply);
        done(reply);
    });
}

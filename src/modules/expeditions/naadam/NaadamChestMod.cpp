/*
 * Follows one chest from its appearance to the player's share. Pushes and the reply to opening it
 * both go through updateSecretRed, which raises the events, and the two checks compare the stored
 * chest with its config row.
 */
#include "modules/expeditions/naadam/NaadamChestMod.h"

#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/tableRows.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/successors.h"

namespace {
const AwardFields ofNaadamChests{{{17338}, {"BoxItemList"}}};
}

void NaadamChestMod::updateSecretRed(const Value& changes) {
    const bool isNew = mergeOrBegin(login->chest, changes, "RedGuid");
    if (isNew) raise("naadam_secret_chest_new");
    if (changes["ReceiveStatus"]) raise("naadam_secret_chest_update");
}

Value NaadamChestMod::getSecretRedCfg(const Value& redBoxId) {
    return tableOr(configRow("TcRedBoxCfg", {{"RedBoxId", redBoxId}}));
}

// ExpireTime is a span in seconds: created at 100 with 60 to live, the chest still exists at 160
// but not at 161.
bool NaadamChestMod::checkSecretRedExist() const {
    const Value chest = login->chest;
    return dataMod().getNowTime() <=
           dateToSec(chest["CreateTime"]) + getSecretRedCfg(chest["RedId"])["ExpireTime"].integer();
}

bool NaadamChestMod::checkSecretRedReceived() const {
    // Each receipt uses up one share, so 9 receipts of 10 shares give true and 10 give false.
    return login->chest["RedBoxInfo"].size() < getSecretRedCfg(login->chest["RedId"])["RedBoxNum"].integer();
}

void NaadamChestMod::openSecretChest(Reply done) {
    send(17338, picked(login->chest, {"RedGuid"}), [this, done](const Value& reply) {
        constexpr int hadShare = 1, noneLeft = 2;
        const Value awards = reply["BoxItemList"], receipts = reply["RedBoxInfo"];
        const bool gaveNothing = awards && awards.size() == 0 && receipts;
        // An empty award has two causes. If the player is among the receipts he had his share
        // before; if not, the others took them all.
        const bool isTooLate = gaveNothing && !findById(receipts, "RoleGuid", roleMod().getRid());
        itemMod().receive(awards);
        if (isTooLate) raise("naadam_secret_chest_open_status", true);
        if (gaveNothing) toast(cfgManager().contents("NAADAM")["SECRET_CHEST"][isTooLate ? noneLeft : hadShare].text());
        const Value changes = picked(reply, {"RedBoxInfo"});
        // One who came too late received nothing, so his chest is not marked as received, though
        // the receipts are still stored.
        if (!isTooLate) changes.set("ReceiveStatus", 1);
        updateSecretRed(changes);
        done(reply);
    });
}

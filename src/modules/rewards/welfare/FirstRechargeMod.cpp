/*
 * Keeps which first-payment awards wait and which are claimed, and sends the two claims. The
 * states start from the role data and later change through server replies and
 * getFirstRechargeGetStatus. isNewfirstRecharge decides between the one award and the tiers: while
 * it holds, the plain award never counts as waiting. Both claims store the awards and the new
 * state before they call done, so a screen that redraws there reads current states.
 */
#include "modules/rewards/welfare/FirstRechargeMod.h"

#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/welfare/VipAwardMod.h"
#include "modules/rewards/welfare/WelfareMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "runtime/Switches.h"
#include "tools/firstOf.h"
#include "value/lists.h"

void FirstRechargeMod::init() {
    const Value welfare = dataMod().getRoleData("TbRoleWelfare");
    // The fallback is an empty table and not 0, because 0 is plainClaimable and would offer the
    // award.
    record = {{"getStatus", firstOf({welfare["FirstRechargeStatus"], Value::table()})},
        {"buyAwards", tableOr(dataMod().getEnvCfg("FirstRechargeAward"))},
        {"newGetStatus", tableOr(welfare["SpecialFirstRechargeStatus"])}};
    marks = firstOf({dataMod().getRoleData("SpecialFirstRechargeCfg"), dataMod().getEnvCfg("SpecialFirstRechargeCfg")});
}

bool FirstRechargeMod::hasPaid() { return roleMod().getRoleInfo("HasFirstRecharge") == 1; }

bool FirstRechargeMod::isPlainAwardWaiting() const {
    return hasPaid() && !isNewfirstRecharge() && record["getStatus"] == plainClaimable;
}

void FirstRechargeMod::getFirstRechargeAwards(Callback<> done) {
    send(13302, {}, [=, this](const Value& reply) {
        vipAwardMod().receive(reply["AwardList"]);
        record.set("getStatus", plainClaimed);
        done();
        VipAwardMod::tellClaim();
    });
}

bool FirstRechargeMod::isNewfirstRecharge() const {
    return versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::VIP_AWARDS::NEW_SPECIAL_RECHARGE) &&
           switches().i18n["OPEN_FRIST_RECHARGE"];
}

bool FirstRechargeMod::isFourGoldRecharge() const { return isNewfirstRecharge() && getNewRechargeCfg().size() > 0; }

Value FirstRechargeMod::getNewRechargeCfg() const {
    constexpr int specialTier = 4;
    const Value rows = filtered(welfareMod().getRechargeCfgList(), {{"ProductId", "0"}});
    // A row stays if marks holds its amount with mark 4. With marks {6: 4, 30: 1} the row of 6
    // stays and those of 30 and 98 go. Amounts are compared as numbers, whatever type the key has.
    rows.removeIf([this](const Value& row) {
        for (auto [amount, mark] : marks.fields())
            if (mark == specialTier && amount.number() == row["Amount"].number()) return false;
        return true;
    });
    return rows;
}

Value FirstRechargeMod::newFirstRechargeAward(const Value& id) const {
    const Value rows = tableOr(dataMod().getTcData("TcFirstRechargeAward")), row = findRecord(rows, {{"Id", id}});
    return row ? row["AwardList"] : rows;
}

void FirstRechargeMod::getFirstRechargeGetStatus(const Value& states, int tier) {
    if (states.size() > 0) record.set("newGetStatus", states);
    // Only a tier that has a state already is changed; none is added.
    if (record["newGetStatus"][tier]) record["newGetStatus"].set(tier, tierClaimable);
}

// With states {2, 1} the button shows, since a tier is unclaimed. With {2, 2}, or no states at
// all, it shows only until the first payment.
bool FirstRechargeMod::getNewRechargeBtn() const {
    for (Value state : record["newGetStatus"].items())
        if (state != tierClaimed) return true;
    return !hasPaid();
}

bool FirstRechargeMod::getNewRechargeBtnRed() const {
    return hasPaid() && containsId(record["newGetStatus"], tierClaimable);
}

void FirstRechargeMod::getNewFirstRechargeAward(int tier, Reply done) {
    send(13303, {{"Index", tier}}, [=, this](const Value& reply) {
        if (const Value states = reply["SpecialFirstRechargeStatus"]) record.set("newGetStatus", states);
        itemMod().saveAwardList(reply["AwardList"]);
        eventManager().dispatchEvent("ui_update_first_recharge_btn");
        if (reply["FirstRechargeStatus"] == plainClaimed) record.set("getStatus", plainClaimed);
        done(reply);
    });
}

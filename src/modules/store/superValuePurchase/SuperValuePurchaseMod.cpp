/*
 * Tracks the super value activity in `login`: settings from the sync, and activity data and the
 * player's record from server replies. Entering picks the page to show, and claiming merges the
 * new award states into the record, from which the red dot and the unlock page are worked out.
 */
#include "modules/store/superValuePurchase/SuperValuePurchaseMod.h"

#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/timed/tableRows.h"

namespace {
enum Status { notReached, claimable };    // any other is claimed
}

void SuperValuePurchaseMod::init() {
    login = {};
    updateSuperWelfareActivityCfg(dataMod().getRoleData("SuperWelfare"));
}

void SuperValuePurchaseMod::updateSuperWelfareActivityCfg(const Value& block) {
    const Value settings = tableOr(block["SuperWelfareActivity"]);
    // Goes before the merge, since `forgetEvent` resets `login` and with it any settings merged
    // earlier.
    noteEvent(settings["ActivityId"]);
    login.settings.merge(settings);
}

void SuperValuePurchaseMod::updateActivityData(const Value& fields) {
    noteEvent(fields["ActivityId"]);
    // This block carries the ID too, and `eventId` reads it from the settings.
    login.settings.merge(picked(fields, {"ActivityId"}));
    mergeInto(login.activity, tableOr(fields));
}

Value SuperValuePurchaseMod::getShowCharacter(const Value& id) { return configRow("TcCommonCharacter", {{"Id", id}}); }

void SuperValuePurchaseMod::enterSuperValuePurchase(Reply done) {
    send(19201, {}, [=, this](const Value& reply) {
        if (reply["SuperWelfareActivity"]) updateActivityData(reply["SuperWelfareActivity"]);
        if (reply["SuperWelfareRecord"]) updateRoleRecord(reply["SuperWelfareRecord"]);
        // Stops at the first page whose award is not claimed yet: statuses 2, 1, 0 give the
        // second. If all are claimed, the last page stays.
        for (const auto& [page, status] : login.record["CumulateAwardStatus"].fields()) {
            login.showPage = page;
            if (status == notReached || status == claimable) break;
        }
        done(reply);
    });
}

void SuperValuePurchaseMod::getPurchaseAward(AwardType type, const Value& awardId, Reply done) {
    send(19202, {{"AwardId", awardId}, {"AwardType", type}}, [=, this](const Value& reply) {
        updateRoleRecord(picked(reply, {"DailyAwardStatus", "CumulateAwardStatus", "UltimateAwardStatus"}));
        itemMod().saveAwardList(reply["AwardList"]);
        done(reply);
    });
}

bool SuperValuePurchaseMod::getActivityRedDotStatus() const {
    const Value& record = login.record;
    return containsId(record["CumulateAwardStatus"], claimable) || record["UltimateAwardStatus"] == claimable ||
           record["DailyAwardStatus"] == claimable;
}

double SuperValuePurchaseMod::getRechargeOfToday() const {
    // `CurrentDayIdx` counts from 0 and the list from 1, so day 0 reads entry 1.
    return login.record["Recharge"][login.record["CurrentDayIdx"].integer() + 1].number();
}

// With 2 unlocked days and an amount of 100, a recharge of 60 today gives page 3, and one of 100
// gives 2. Before both records have arrived it gives 0.
std::int64_t SuperValuePurchaseMod::checkUnlockPageToRecharge() const {
    if (!login.record || !login.activity) return 0;
    const bool isUnlocked = getRechargeOfToday() >= login.activity["CumulateAmount"].number();
    return login.record["HasUnlockDays"].integer() + !isUnlocked;
}

void SuperValuePurchaseMod::rechargeSuccessAdExt() const {
    if (login.isShown) adExtMod().sendAdExt(cfgManager()["enum"]["AD_EXT_BURIED"]["SUPER_VALUE_PURCHASE_SUCCESS"]);
}

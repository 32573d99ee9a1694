// What goes to the operator: saved reports, and the pages where players write.
#include "engine/Browser.h"
#include "modules/publisher/adExt/AdExtMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"
#include "value/lists.h"

void DataMod::diapatchURL() { sdkManager().appReview(); }

void DataMod::diapatchFB() { browser().open(switches().i18n["FB_URL"].text()); }

// saveReqErrorInfo asks this first, so failures of this action never enter the saved list.
bool DataMod::checkReqErrorSkipActionId(const Value& action) const {
    constexpr int claimPlatformGift = 19902;
    return action.integer() == claimPlatformGift;
}

// Gathers errors of the updater, failed requests and differences, sends them and then empties all
// three stores, so that the next call doesn't tell them again. With nothing waiting it sends
// nothing.
void DataMod::sendRequestError() {
    std::string& updateErrors = switches().UPDATER.UPDATER_ERROR_LOG;
    const Value requestErrors = archiveMod().getReqErrorData(), differences = archiveMod().getCostumeData();
    if (updateErrors.empty() && !requestErrors && !differences) return;
    const Value errors = joined({requestErrors});    // a list, also of what older versions kept as a record
    // The updater's log goes along as a named field beside the numbered entries.
    if (!updateErrors.empty()) errors.set("HotUpdateError", updateErrors);
    adExtMod().sendNetworkErrorLog(errors);
    if (differences) {
        adExtMod().sendNetworkErrorLog(differences);
        archiveMod().cleanCostumeInfo();
    }
    archiveMod().cleanReqErrorInfo();
    // `updateErrors` is a reference, so this empties the log in the switches themselves.
    updateErrors.clear();
}

void DataMod::clearServiceRed(Reply done) {
    constexpr int clearBadge = 17101;
    // `done` is captured by value, so it outlives this call if the reply comes later. It runs only
    // when the server agreed; a refusal passes without a word to the caller.
    netProtocol().action(clearBadge, Value::table(), [done](const Value& reply) {
        if (reply["Stat"] == 0) done(reply);
    });
}

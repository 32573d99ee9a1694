/*
 * Stores reports in the archive until they are cleaned, one for each ActionId. A failed request
 * replaces the earlier entry of its action, whereas a costume entry is merged into it, so fields
 * that the new one lacks remain.
 */
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

void ArchiveMod::saveReqErrorInfo(const Value& entry) {
    const Value action = entry["ActionId"];
    if (dataMod().checkReqErrorSkipActionId(action)) return;
    const Value errors = joined({data["reqErrorListData"]});    // older versions kept it as a record
    int at = 1;
    while (at <= errors.size() && !isSameId(errors[at]["ActionId"], action)) ++at;
    // If no entry has this action, `at` ends one past the list: 4 with three entries, which means
    // push.
    at <= errors.size() ? errors.set(at, entry) : errors.push(entry);
    data.set("reqErrorListData", errors);
    save();
}

void ArchiveMod::cleanReqErrorInfo() {
    data.set("reqErrorListData", {});
    data.set("reqErrorData", {});    // of older versions
    save();
}

void ArchiveMod::saveCostumeInfo(const Value& entry) {
    const Value action = entry["ActionId"];
    if (!action) return;
    data.make("costumeLogData").make(action.text()).merge(entry);
    save();
}

void ArchiveMod::cleanCostumeInfo() { set("costumeLogData", {}); }

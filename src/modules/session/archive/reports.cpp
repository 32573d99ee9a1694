#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

void ArchiveMod::saveReqErrorInfo(const Value& entry) {
    const Value action = entry["ActionId"];
    if (dataMod().checkReqErrorSkipActionId(action)) return;
    const Value errors = data.make("reqErrorListData");
    int at = 1;
    while (at <= errors.size() && !isSameId(errors[at]["ActionId"], action)) ++at;
    errors.set(at, entry);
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

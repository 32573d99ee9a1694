/*
 * Keeps named values in one table, data, and calls save() after each change made through set or
 * setForRole. Values written by set are shared by all roles, while setForRole files them under the
 * id of the current role. The small savers and getters below are pairs that must use the same
 * name.
 */
#include "modules/archive/ArchiveMod.h"

#include "config/Runtime.h"
#include "modules/unbuilt.h"

void ArchiveMod::load() {}

void ArchiveMod::save() { unbuilt(); }

void ArchiveMod::set(Key name, const Value& value) {
    data.set(name, value);
    save();
}

// Writes to data[name][rid]: for role 7, "deployIntroduceBox" goes to the entry "7" of that name's
// table, and the entries of other roles stay.
void ArchiveMod::setForRole(Key name, const Value& value) {
    data.make(name).set(runtime().rid.text(), value);
    save();
}

// Reads the path that setForRole writes. The role id is taken at the time of the call, so the
// answer changes with the role.
Value ArchiveMod::getForRole(Key name) const { return data[name][runtime().rid.text()]; }

void ArchiveMod::savePlayTime(PlayTime, bool, std::int64_t) { unbuilt(); }
double ArchiveMod::getPlayTime() const { return unbuilt(); }

void ArchiveMod::saveRedPacketRecord(const Value&, const Value&) { unbuilt(); }
Value ArchiveMod::getRedPacketStatus(const Value&) const { return unbuilt(); }
void ArchiveMod::saveLocalTouchTime(const Value&, const Value&) { unbuilt(); }
std::int64_t ArchiveMod::getLocalTouchTime(const Value&) const { return unbuilt(); }

void ArchiveMod::saveDeployIntroduceBox(const Value& value) { setForRole("deployIntroduceBox", value); }
Value ArchiveMod::getDeployIntroduceBox() const { return getForRole("deployIntroduceBox").integer(); }
void ArchiveMod::saveCrossSiegeBuildCityLookStatus(const Value& value) { setForRole("tCrossSiegeBuildCity", value); }
Value ArchiveMod::getCrossSiegeBuildCityLookStatus() const { return getForRole("tCrossSiegeBuildCity").integer(); }
// The stored value is a constant 0, and the getter returns the entry without integer(), unlike the
// two pairs above.
void ArchiveMod::saveRechargeRuleBoxState() { setForRole("rechargeRuleBoxState", 0); }
Value ArchiveMod::getRechargeRuleBoxState() const { return getForRole("rechargeRuleBoxState"); }
void ArchiveMod::saveTimeLimitBoxState() { setForRole("timeLimitBoxState", 0); }
Value ArchiveMod::getTimeLimitBoxState() const { return getForRole("timeLimitBoxState"); }

void ArchiveMod::saveReqErrorInfo(const Value&) { unbuilt(); }
void ArchiveMod::cleanReqErrorInfo() { unbuilt(); }
void ArchiveMod::saveCostumeInfo(const Value&) { unbuilt(); }
void ArchiveMod::cleanCostumeInfo() { unbuilt(); }

// An empty argument leaves the versions saved earlier in place; otherwise the new value replaces
// them whole.
void ArchiveMod::saveLocalTcTableNameDict(const Value& versions) {
    if (versions) set("LocalTcTableNameDict", versions);
}

void ArchiveMod::saveLocalTbVersion(const Value& versions) {
    if (versions) set("LocalTbVersion", versions);
}

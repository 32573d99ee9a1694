// Which edition runs here, and what the server controls for it.
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Switches.h"
#include "value/isOneOf.h"

namespace {
Value app() { return loginMod().getData("appid"); }
Value auditServer() { return loginMod().getData("getServerInfo")["auditServer"]; }
}

bool DataMod::isIosRetail(const Value& retailId) const {
    // Without a retailId from the caller, the one of the login counts.
    return isOneOf(retailId ? retailId : loginMod().getData("retailId"), {1, 3, 164, 10001, 20001, 30001, 40001});
}

bool DataMod::isMorvikRetail() const {
    return isOneOf(app(), {1010, 1050}) && isOneOf(loginMod().getData("retailId"), {162});
}

bool DataMod::isOfficialApp() const { return isOneOf(app(), {1010, 1012, 1013, 1015, 1018, 1030, 1031, 1032, 1033}); }

bool DataMod::isPlatformApp() const { return isOneOf(app(), {1011}); }
bool DataMod::isAppleVerify() const { return auditServer().number() == 1; }
bool DataMod::isOfficialAppBindingAward() const { return isOneOf(app(), {1010, 1012}); }
bool DataMod::isVisibleTarnelInfo() const { return isOneOf(app(), {1016}); }

Value DataMod::getCtrlCfgValue(std::string_view name) const {
    // For this one name the login's auditServer goes before both tables.
    if (const Value audit = auditServer(); audit && name == "APPLE_VERIFY") return audit.integer();
    const Value ofClient = tbData["ClientCfg"][name];
    // CtrlCfg is asked only if ClientCfg has nothing under the name. Once there is an entry, its
    // value is final, even if it turns out to be none.
    if (!ofClient) return tbData["CtrlCfg"][name];
    // The entry for this appKey counts from its version on. If it says 3.2, a client of 3.1 gets
    // the default and one of 3.2 gets the entry. An entry without a version also leaves it to the
    // default.
    const Value ours = ofClient[loginMod().getData("appKey")];
    // Versions are decimal numbers here: 3.10 comes before 3.9.
    const bool isNewEnough = ours["version"] && Value(switches().VERSION).number() >= ours["version"].number();
    return (isNewEnough ? ours : ofClient["default"])["value"];
}

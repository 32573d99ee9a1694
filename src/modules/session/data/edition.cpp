// Which edition runs here, and what the server controls for it.
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Switches.h"

#include <algorithm>

namespace {
template <std::size_t n> bool isOneOf(const std::int64_t (&ids)[n], const Value& id) {
    return std::ranges::count(ids, id.integer());
}

Value app() { return loginMod().getData("appid"); }
Value auditServer() { return loginMod().getData("getServerInfo")["auditServer"]; }
}

bool DataMod::isIosRetail(const Value& retailId) const {
    return isOneOf({1, 3, 164, 10001, 20001, 30001, 40001}, retailId ? retailId : loginMod().getData("retailId"));
}

bool DataMod::isMorvikRetail() const {
    return isOneOf({1010, 1050}, app()) && isOneOf({162}, loginMod().getData("retailId"));
}

bool DataMod::isOfficialApp() const { return isOneOf({1010, 1012, 1013, 1015, 1018, 1030, 1031, 1032, 1033}, app()); }

bool DataMod::isPlatformApp() const { return isOneOf({1011}, app()); }
bool DataMod::isAppleVerify() const { return auditServer().number() == 1; }
bool DataMod::isOfficialAppBindingAward() const { return isOneOf({1010, 1012}, app()); }
bool DataMod::isVisibleTarnelInfo() const { return isOneOf({1016}, app()); }

Value DataMod::getCtrlCfgValue(std::string_view name) const {
    if (const Value audit = auditServer(); audit && name == "APPLE_VERIFY") return audit.integer();
    const Value ofClient = tbData["ClientCfg"][name];
    if (!ofClient) return tbData["CtrlCfg"][name];
    const Value ours = ofClient[loginMod().getData("appKey")];
    // Versions are decimal numbers here: 3.10 comes before 3.9.
    const bool isNewEnough = ours["version"] && Value(switches().VERSION).number() >= ours["version"].number();
    return (isNewEnough ? ours : ofClient["default"])["value"];
}

/*
 * Gives the session's values by name, so that callers need not know which SDK query stands behind
 * a key. Nothing is stored here: each call asks the SDK again, so a value can change between two
 * calls.
 */
#include "modules/session/login/LoginMod.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"

namespace {
// Points to a member of `SdkManager` that can be called, not to its result. The table can thus be
// constant, and a new plain key takes one more row.
struct Source {
    std::string_view key;
    SdkManager::Query<> SdkManager::*question;
};
constexpr Source sources[] = {
    {"sid", &SdkManager::getServerId},
    {"uid", &SdkManager::getUserId},
    {"appid", &SdkManager::getCurrentRegionId},
    {"token", &SdkManager::getToken},
    {"deviceId", &SdkManager::getDeviceId},
    {"retailId", &SdkManager::getRetailId},
    {"appKey", &SdkManager::getAppKey},
    {"uuid", &SdkManager::getUUId},
    {"routeData", &SdkManager::getRoute},
    {"serverState", &SdkManager::getServerState},
    {"getAccountInfo", &SdkManager::getAuthAccountInfo},
    {"getauthswitch", &SdkManager::getAuthSwitch},
    {"getsceneswitch", &SdkManager::getSceneSwitch},
    {"getbindidswitch", &SdkManager::getBindIdSwitch},
    {"getLoginPlatform", &SdkManager::getLoginType},
    {"getThirdUserInfo", &SdkManager::getThirdUserInfo},
};
}

Value LoginMod::getData(const std::string& key, const Value& server) const {
    const SdkManager& sdk = sdkManager();
    if (key == "ver" || key == "showVer") return switches().VERSION;
    // Kept out of the table because it takes an argument. Without a server the query gets an empty
    // value.
    if (key == "getServerInfo") return sdk.getServerInfo(server ? Value(server.text()) : Value());
    for (const Source& source : sources)
        if (source.key == key) return (sdk.*source.question)();
    // An unknown key gives an empty value and no error, so a misspelt one goes unnoticed.
    return {};
}

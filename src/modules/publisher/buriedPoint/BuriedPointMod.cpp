/*
 * Turns progress of the player and agreed replies of the server into named events for the
 * publisher's statistics. `login` holds the values seen last; the checks compare them with the
 * role's present ones and send what lies between. noteMilestones has to fill it first, or
 * everything reached long ago would look new. Events leave through sdkSendEvent, which adds the
 * role and the server.
 */
#include "modules/publisher/buriedPoint/BuriedPointMod.h"

#include "log/log.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/login/LoginMod.h"
#include "sdkManager/SdkManager.h"
#include "tools/time.h"

namespace {
std::int64_t vipLevel() { return roleMod().getVipLv(); }
std::int64_t nationalPower() { return roleMod().getIndicators("Comprehensive"); }
std::int64_t purchased() { return roleMod().getRoleInfo("HasFirstRecharge").integer(); }

// The event of an action that the server agreed to, or none.
const char* eventOf(const Value& reply) {
    constexpr int emperorFund = 401;
    // Some actions count only in one case, such as 13109 for a role created today. No name means
    // that nothing is sent.
    switch (reply["ActionId"].integer()) {
    case 13107: return reply["randomType"] == 1 ? "AttendConcubine" : nullptr;
    case 14201: return reply["SignDay"] == 2 ? "Sign2nd" : nullptr;
    case 13817: return "AllianceBuild";
    case 16902: return "GetAdsAward";
    case 16903: return "WatchAds";
    case 13109: return isToday(roleMod().getRoleInfo("CreateDate")) ? "ChangeSex1st" : nullptr;
    case 18301: return reply["fundType"] == emperorFund ? "EmperorFundScene" : "ConcubineFundScene";
    default: return nullptr;
    }
}
}

void BuriedPointMod::init() {
    noteMilestones();
    hear("__login", onLogin);    // by then the features have completed the national power
}

void BuriedPointMod::noteMilestones() { login = {vipLevel(), nationalPower(), purchased()}; }

void BuriedPointMod::updateBuriedPointData(const Value& reply) {
    constexpr int orderCheck = 90102;
    if (reply["ActionId"].integer() == orderCheck) {
        checkVipLevel();
        checkFirstPurchase();
    }
    // The checks above and this one compare states, so they run after a refused reply too. Only
    // the event of the action itself needs `Stat` 0.
    checkPower();
    if (const char* event = reply["Stat"] == 0 ? eventOf(reply) : nullptr) sdkSendEvent(event);
}

void BuriedPointMod::checkVipLevel() {
    constexpr int tooMany = 10;
    const std::int64_t risen = vipLevel() - login.vipLevel;
    if (risen >= tooMany) return note("不能一次性发送超过10个埋点" + std::to_string(risen));
    // A rise from 3 to 5 sends VIPLvUP, VIP4, VIPLvUP and VIP5. The record moves on after each
    // level, hence the + 1 in the name.
    for (; login.vipLevel < vipLevel(); ++login.vipLevel) {
        sdkSendEvent("VIPLvUP");
        sdkSendEvent("VIP" + std::to_string(login.vipLevel + 1));
    }
}

void BuriedPointMod::checkPower() {
    // Going from 25000 to 120000 sends Power30000 and Power100000. A record of exactly 30000 does
    // not send that milestone again.
    const std::int64_t power = nationalPower();
    for (int milestone :
        {1200, 30000, 100000, 200000, 300000, 400000, 500000, 800000, 1000000, 2000000, 5000000, 10000000})
        if (login.power < milestone && milestone <= power) sdkSendEvent("Power" + std::to_string(milestone));
    login.power = power;
}

void BuriedPointMod::checkFirstPurchase() {
    if (login.hasPurchased >= 1 || purchased() < 1) return;
    // The record is set from the role, so later order checks in this login stop at the test above.
    login.hasPurchased = purchased();
    sdkSendEvent("first_purchase");
}

void BuriedPointMod::sdkSendEvent(const std::string& event) {
    note("埋点：" + event);
    const Value player = {
        {"roleId", roleMod().getRid()}, {"serverId", loginMod().getData("sid")}, {"extra", Value::table()}};
    sdkManager().sendEvent(event, {{"newParam", player}, {"oldParam", {{"extra", Value::table()}}}});
}

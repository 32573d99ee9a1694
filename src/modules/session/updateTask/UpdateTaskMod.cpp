#include "modules/session/updateTask/UpdateTaskMod.h"

#include "modules/player/role/RoleMod.h"
#include "modules/publisher/banAddict/BanAddictMod.h"
#include "modules/session/alarm/AlarmMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"

#include <array>

using namespace syncReply;

void UpdateTaskMod::init() {
    timer().cancel(ticking);
    login = {};
    ticking = timer().performWithDelay(1000, life.whileAlive([this] { tick(); }), 0);
}

void UpdateTaskMod::tick() {
    syncGameDate();
    banAddictMod().syncAntiAddictionServer();
    alarmMod().trigger();
}

void UpdateTaskMod::syncGameDate() {
    constexpr int patience = 30;    // seconds between two parts, and ticks until an answer counts as lost
    if (login.ticksWaited) {
        if (++*login.ticksWaited > patience) login.ticksWaited.reset();
        return;
    }
    if (!loginMod().getLoginFlag()) return;
    const std::int64_t now = dataMod().getNowTime(), passed = now - lastTurn;
    const bool isClockSetBack = passed < 0;
    if (lastTurn != 0 && passed <= patience && !isClockSetBack) return;
    lastTurn = now;
    login.ticksWaited = 0;
    static constexpr std::array rotation{entrances, state, crossServer};
    askSyncData1(rotation[login.turn++ % rotation.size()], [this] { resetSyncAskStatus(); });
}

void UpdateTaskMod::compulsorySyncGameData(
    int action, Callback<> done, Callback<std::string> failed, const Value& fields) {
    if (action == entrances) login.deliveries++;
    askSyncData1(action, done, failed, fields);
}

void UpdateTaskMod::askSyncData1(int action, Callback<> done, Callback<std::string> failed, const Value& fields) {
    auto ask = [=, this](const Value& isAdult) {
        if (isAdult == Value(false)) return;
        const Value request = fields ? fields : Value{{"notRequest", true}};
        request.merge({{"IsAdult", isAdult}, {"Comprehensive", roleMod().getIndicators("Comprehensive")}});
        auto answered = [=, this, deliveries = login.deliveries](const Value& reply) {
            if (reply["Stat"] != 0) {
                resetSyncAskStatus();
                return failed(reply["Info"].text());
            }
            take(action, reply, deliveries);
            done();
        };
        netProtocol().action(action, request, life.whileAlive(answered));
        banAddictMod().updateSDKTime();
        banAddictMod().banAddictLimitNotify();
    };
    banAddictMod().getIsAdult(life.whileAlive(ask), true);
    askCustomerService();
}

void UpdateTaskMod::take(int action, const Value& reply, int deliveriesBefore) {
    const bool isOutdated = deliveriesBefore != login.deliveries;
    switch (action) {
    case entrances:
        if (!isOutdated) takeEntrances(reply);
        break;
    case state:
        if (isOutdated)
            for (const char* offer : {"PushGift", "BoundGift", "CashTimeLimitGift"}) reply.set(offer, {});
        takeState(reply);
        break;
    case crossServer:
    case crossServerHub: takeCrossServer(reply); break;
    case cashGifts: takeCashGifts(reply); break;
    }
}

// Its answer is heard like a push of the game server.
void UpdateTaskMod::askCustomerService() {
    if (!sdkManager().getUnreadMsgCount || !switches().i18n["IS_WISDOM_TOOTH_SERVICE"]) return;
    const RoleMod& role = roleMod();
    const Value player = {{"roleId", role.getRid()}, {"roleName", role.getNickName()},
        {"serverId", loginMod().getData("sid")}, {"vip", role.getVipLv()},
        {"serverName", loginMod().getData("getServerInfo")["name"]}, {"showId", role.getRoleInfo("ServiceId")}};
    sdkManager().getUnreadMsgCount(player, [](const Value& answer) {
        const int isWaiting = answer["count"].integer() > 0;
        eventManager().dispatchEvent("push2000", {{"data", {{"CustomerRedDot", isWaiting}}}});
    });
}

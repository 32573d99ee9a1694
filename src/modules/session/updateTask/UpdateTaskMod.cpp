#include "modules/session/updateTask/UpdateTaskMod.h"

#include "modules/player/role/RoleMod.h"
#include "modules/publisher/banAddict/BanAddictMod.h"
#include "modules/session/alarm/AlarmMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "net/Traffic.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"
#include "value/lists.h"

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
    if (lastTurn == 0 || passed > patience || isClockSetBack) {
        lastTurn = now;
        static constexpr std::array rotation{entrances, state, crossServer};
        const int part = rotation[login.turn++ % rotation.size()];
        login.isPressing = login.outdated.contains(part) && !traffic().isQuiet();
        askInTurn(part, {{"notRequest", true}});
    } else if (!login.outdated.empty() && traffic().isQuiet()) {
        askInTurn(login.outdated.begin()->first, {{"notRequest", true}, {"notLoading", true}});
    }
}

void UpdateTaskMod::askInTurn(int action, const Value& fields) {
    login.ticksWaited = 0;
    askSyncData1(
        action, [this](bool) { resetSyncAskStatus(); }, {}, fields);
}

void UpdateTaskMod::compulsorySyncGameData(
    int action, Callback<> done, Callback<std::string> failed, const Value& fields) {
    const auto answered = [=, this](bool isTaken) {
        if (isTaken) done();
        else compulsorySyncGameData(action, done, failed, fields);
    };
    askSyncData1(action, answered, failed, fields);
}

// `done` is told whether the reply was taken, or was outdated.
void UpdateTaskMod::askSyncData1(int action, Callback<bool> done, Callback<std::string> failed, const Value& fields) {
    auto ask = [=, this](const Value& isAdult) {
        if (isAdult == Value(false)) return;
        const Value request = fields ? fields.copy() : Value{{"notRequest", true}};
        request.merge({{"IsAdult", isAdult}, {"Comprehensive", roleMod().getIndicators("Comprehensive")}});
        auto answered = [=, this](const Value& reply) {
            traffic().ignore();
            if (reply["Stat"] != 0) {
                resetSyncAskStatus();
                login.outdated.erase(action);
                return failed(reply["Info"].text());
            }
            done(take(action, reply));
        };
        netProtocol().action(action, request, life.whileAlive(answered));
        banAddictMod().updateSDKTime();
        banAddictMod().banAddictLimitNotify();
    };
    banAddictMod().getIsAdult(life.whileAlive(ask), true);
    askCustomerService();
}

// If the player's requests follow each other without a pause, the next turn asks for the part in the midst of them. It
// would never come if those that were sent before it counted, too. Nor would it beside a page that asks for its own state
// every second, so in the end it is taken as it is.
bool UpdateTaskMod::isOutdated(int action) {
    constexpr int tooOften = 10;
    const auto earlier = login.outdated.find(action);
    if (earlier == login.outdated.end()) return traffic().isOvertaken();
    const bool wasPressing = std::exchange(login.isPressing, false);
    return earlier->second < tooOften && (wasPressing ? traffic().isOvertakenByNewer() : traffic().isOvertaken());
}

bool UpdateTaskMod::take(int action, const Value& reply) {
    if (!isOutdated(action)) {
        login.outdated.erase(action);
        syncReply::hand(action, reply);
        return true;
    }
    login.outdated[action]++;
    syncReply::hand(action, reply, true);
    const Value left = picked(reply, {"ActionId", "Stat"});    // the tasks and red dots read the reply, too
    reply.clear();
    reply.merge(left);
    return false;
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

// The role's way into the game: created or logged in, completed, and handed to every feature.
#include "event/EventManager.h"
#include "log/log.h"
#include "modules/Module.h"
#include "modules/ministers/buff/BuffMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/publisher/banAddict/BanAddictMod.h"
#include "modules/publisher/buriedPoint/BuriedPointMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/httpEvent/HttpEventMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/session/login/listeners.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "modules/store/recharge/OrderWatch.h"
#include "net/NetProtocol.h"
#include "net/PushMod.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"
#include "ui/LoginUi.h"
#include "value/lists.h"

namespace {
// The server asks for newer resources than these. After some restarts that did not help, the player gets in anyway.
bool needsUpdate(const Value& reply) {
    Updater& updater = switches().UPDATER;
    // Without a resource version there is nothing to compare. Counts 0 to 3 may still lead to an
    // update; from 4 on the check is skipped.
    if (updater.RES_VERSION.empty() || runtime().reloadCount > 3) return false;
    std::string client = updater.VERSION;
    // Each "-test" is removed, so that a client "1.2-test" is compared as "1.2".
    for (std::size_t at; (at = client.find("-test")) != std::string::npos;) client.erase(at, 5);
    for (Value wanted : reply["CtrlCfg"]["CLIENT_HOTFIX_VERSION"][switches().LANGUAGE].items()) {
        // Only entries that contain the client's version concern it, and the first of them
        // decides. For client "1.2" an entry "1.3.1" is passed over; "1.2.7" means no update if it
        // equals the resource version, and otherwise becomes the version to fetch.
        if (wanted.text().find(client) == std::string::npos) continue;
        if (wanted == updater.RES_VERSION) return false;
        updater.SERVER_HOT_VER = wanted.text();
        return true;
    }
    return false;
}
}

// Success needs both `Stat` 0 and an empty `Info`. A reply that asks for a captcha ends quietly,
// without a role and without calling `created`.
void LoginMod::createRole(Value role, Callback<> created) {
    const Value fields = account(
        {{"NickName", role["nickName"]}, {"HeadId", role["headId"]}, {"Sex", role["sex"]}, {"needUserToken", true}});
    netProtocol().action(10000, fields, login->life.whileAlive([=, this](const Value& reply) {
        if (reply["Stat"] != 0 || !reply["Info"].text().empty()) return tellRefusal(reply["Info"].text());
        if (reply["Captcha"]) return;
        dataMod().initRid(reply["Rid"]);
        // Stays in the record until `startGame`, which reports "roleCreate" to the SDK because of
        // it.
        reply.set("CreateRoleFlag", true);
        takeRole(reply);
        eventManager().dispatchEvent("login_sceneChange", reply);
        sdkManager().doMonitor({{"trackId", "event_17"}, {"trackName", "创建角色成功"}});
        created();
    }));
}

// The age is asked first, since the login request carries it. An outdated client gets the update
// box instead of a role: no record is taken and "role_login_success" isn't raised.
void LoginMod::loginRole() {
    askAge([this](const Value& isAdult) {
        // Keeps the role id for which the request was sent. If another one has been chosen by the
        // time the reply comes, the reply is dropped.
        auto answered = [this, asked = runtime().rid](const Value& reply) {
            if (asked != runtime().rid || !letsIn(reply)) return;
            if (needsUpdate(reply)) loginUi().getNewUpdateBox();
            else {
                takeRole(reply);
                eventManager().dispatchEvent("role_login_success", reply);
            }
            banAddictMod().banAddictLimitNotify(true);
        };
        netProtocol().action(10001, account({{"IsAdult", isAdult}}), login->life.whileAlive(answered));
    });
}

// Parks the first reply in `login`, where `getExtraLoginRoleData` completes it and `startGame`
// takes it out.
void LoginMod::takeRole(const Value& reply) {
    login->record = reply;
    login->isRoleLoggedIn = true;
    dataMod().initServerTime(reply);
}

void LoginMod::getExtraLoginRoleData() {
    netProtocol().action(10004, Value::table(), login->life.whileAlive([this](const Value& reply) {
        if (reply["Stat"] != 0) return tellRefusal(reply["Info"].text());
        // `startGame` empties the record, so a second reply finds none and can't start the
        // features twice.
        if (!login->record) return;
        // The role's data comes in two parts, one with the login and one here. They are joined
        // before any feature sees the record.
        const Value blocks = tableOr(login->record["RoleData"]);
        blocks.merge(tableOr(reply["RoleData"]));
        login->record.set("RoleData", blocks);
        // Set only after `startGame` has returned. If it throws, `guarded` keeps the error and the
        // flag stays false, which leads to the logout below.
        bool isRunning = false;
        guarded("login", [&] {
            startGame();
            isRunning = true;
        });
        if (!isRunning) return handleLogout();    // nobody plays with features that still hold another player's state
        buriedPointMod().sdkSendEvent("Login");
        if (dataMod().getRoleData("IsRechargeYesterday") == 1) buriedPointMod().sdkSendEvent("PurchaseAndLogin2nd");
        eventManager().dispatchEvent("get_extra_roledata_success");
    }));
}

void LoginMod::startGame() {
    // Taken out before anything can fail, so the record is used once at most.
    const Value record = std::exchange(login->record, {});
    // Comes before the modules and events, so that whoever reads role data in a "__login" handler
    // finds this login's.
    dataMod().init(record);
    // These hear replies first, in this order.
    buffMod();
    httpEventMod();
    updateTaskMod();
    // Makes the modules that no one has asked for yet. It must precede the events below, or they
    // would miss them.
    makeListeners();
    eventManager().dispatchEvent("__login_reset");
    eventManager().dispatchEvent("__login", record);
    // The event goes out only if the role's sex differs from the last one applied, which
    // `defaultSex` remembers.
    if (const Value sex = roleMod().getSex(); sex != defaultSex) {
        defaultSex = sex;
        eventManager().dispatchEvent("__login_update_cfg_sex");
    }
    eventManager().dispatchEvent("__login_update_newbie_guide_cfg");
    if (record["CreateRoleFlag"]) sdkManager().sendEvent("roleCreate", roleEvent());
    sdkManager().sendEvent("roleLogin", roleEvent());
    pushMod().init();
    dataMod().sendRequestError();
    orderWatch().begin();
}

// Built afresh from the role module at each call, so `handleLogout` must ask for it while the
// role's data is still there.
Value LoginMod::roleEvent() const {
    return {{"oldParam", {{"roleId", roleMod().getRid()}, {"serverId", getData("sid")},
                             {"extra", {{"roleBasicInfo", roleMod().getBasicInfo()}}}}},
        {"newParam", roleMod().getNewRoleBasic()}};
}

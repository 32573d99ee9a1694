#include "modules/session/login/LoginMod.h"

#include "engine/crypto/keyExchange.h"
#include "engine/device.h"
#include "event/EventManager.h"
#include "log/log.h"
#include "modules/Module.h"
#include "modules/publisher/banAddict/BanAddictMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "net/NetProtocol.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"
#include "value/lists.h"

namespace {
constexpr int playTimeOver = 304;

}

void LoginMod::tellRefusal(const std::string& reason) {
    if (reason.empty()) Module::toast("NET_POPUP", "LOGIN_FAILED");
    else Module::toast(reason);
}

bool LoginMod::handleLogin() {
    if (getData("serverState") == 0 && !switches().GM) {
        Module::toast("TIPS", "WAIT_TEXT");
        return true;
    }
    if (login->entering.isOpen()) return true;
    enterServer();
    auto askRole = [this] { askAge(login->entering.answer([this](const Value& isAdult) { checkRole(isAdult); })); };
    sdkManager().createSession(login->life.whileAlive([this](const Callback<>& created) { createSession(created); }),
        login->entering.answer(askRole));
    return false;
}

void LoginMod::enterServer() {
    login = std::make_unique<Login>();
    const Value server = getData("getServerInfo");
    Runtime& now = runtime();
    now.httpUrl = server["http"].text();
    now.serverId = getData("sid").integer();
    now.ver = getData("ver").text();
    now.hotver = switches().UPDATER.RES_VERSION;
    now.appid = getData("appid");
    now.RetailId = getData("retailId");
    now.uuid = getData("uuid").text();
    now.Appkey = getData("appKey").text();
    now.showInNoticeFlag = false;
    now.loginCount++;
}

void LoginMod::createSession(Callback<> created) {
    keys = switches().BUILDVER ? std::make_shared<const KeyExchange>() : nullptr;
    netProtocol().action(9999, {{"CPub", clientKey()}, {"token", getData("token")}, {"Uid", getData("uid")}},
        login->life.whileAlive([=, this](const Value& reply) {
            if (reply["code"] != 0) refuseSession(reply);
            else if (takeSession(reply)) created();
            else tellRefusal({});
        }));
}

bool LoginMod::takeSession(const Value& reply) {
    if (reply["jwt"]) runtime().jwt = reply["jwt"].text();
    if (!keys) return true;
    const auto key = keys->sharedKey(reply["info"].text());
    if (!key) report("the server's half of the session key is none");
    runtime().SK = key.value_or("");
    return key.has_value();
}

void LoginMod::refuseSession(const Value& reply) {
    if (reply["code"] != playTimeOver || !dataMod().isPlatformApp()) return tellRefusal(reply["info"].text());
    banAddictMod().getIsAdult(login->life.whileAlive([](Value) { netProtocol().banAdditctLogout(playTimeOver); }));
}

void LoginMod::getNewJwt(Callback<> renewed, Callback<> failed) {
    auto renew = [=](const Value& reply) {
        if (!reply["jwt"]) return failed();
        runtime().jwt = reply["jwt"].text();
        renewed();
    };
    netProtocol().action(9998, {{"CPub", clientKey()}, {"jwt", runtime().jwt}}, login->life.whileAlive(renew), failed);
}

std::string LoginMod::clientKey() const { return keys ? keys->publicKey() : "test"; }

void LoginMod::askAge(Callback<Value> goOn) {
    banAddictMod().getIsAdult(login->life.whileAlive([=](const Value& isAdult) {
        if (isAdult != Value(false)) goOn(isAdult);
    }));
}

void LoginMod::checkRole(const Value& isAdult) {
    dataMod().initRid({});
    auto checked = [this](const Value& reply) {
        if (!letsIn(reply)) return;
        dataMod().initRid(reply["Rid"]);
        eventManager().dispatchEvent("login_sceneChange", reply);
    };
    netProtocol().action(
        10002, account({{"IsAdult", isAdult}, {"needUserToken", true}}), login->entering.answer(checked));
}

// What the server asks of everybody who comes in.
Value LoginMod::account(const Value& more) const {
    Value fields = {{"Uid", getData("uid").text()}, {"Sid", runtime().jwt}, {"RetailId", getData("retailId")},
        {"PlaySecond", archiveMod().getPlayTime()}, {"DeviceId", getData("deviceId")}, {"DeviceType", deviceModel()},
        {"DeviceOS", devicePlatform()}, {"captcha_id", ""}, {"final_point_x", ""}, {"speed", ""}};
    fields.merge(more);
    return fields;
}

bool LoginMod::letsIn(const Value& reply) const {
    const Value status = reply["Stat"];
    const std::string info = reply["Info"].text();
    if (status == -1) eventManager().dispatchEvent("login_initRole", reply);
    else if (status == -4) sdkManager().startCaptcha(picked(reply, {"captchaId", "captchaHost"}));
    else if (status != 0 || !info.empty()) tellRefusal(info);
    else return !reply["Captcha"];    // nobody here could solve one
    return false;
}

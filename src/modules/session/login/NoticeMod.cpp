/*
 * Fetches the operator's notices over HTTP and hands the parsed JSON to the caller's callback. The
 * notice before login and the contact notice are files under a common address, while the notice in
 * the game is asked of the address that the selected server's record names. Each reply is bound to
 * this object's life, and the one in the game also to the login that asked.
 */
#include "modules/session/login/NoticeMod.h"

#include "configs/CfgManager.h"
#include "engine/Http.h"
#include "event/EventManager.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "tools/timeSlot.h"
#include "value/lists.h"

namespace {
std::string noticeFile(const std::string& path) {
    // A build with BUILDVER reads from the address in the route data, which must have arrived by
    // then; others read from the configured development service.
    const std::string address =
        switches().BUILDVER ? loginMod().getData("routeData")["Root"]["ossUrl"].text()
                            : cfgManager()["services"]["DevelopmentNotices"].text() + "/intranet/game_operation/104";
    // The time slot makes the address differ from one slot to the next, so a cache that goes by
    // address doesn't serve an old notice for longer than that.
    return address + path + "?rd=" + timeSlot();
}
}

void NoticeMod::getGameNotice(Callback<Value> shown) {
    const std::string name = loginMod().getData("appid").text() + "_" + loginMod().getData("retailId").text() + "_" +
                             switches().LANGUAGE + ".json";
    // A failed request and an unreadable reply both end up as an empty value, and then neither the
    // callback nor the event follows.
    auto answered = [=](const HttpAnswer& answer) {
        const Value notice = answer.isError ? Value() : Value::parse(answer.response);
        if (!notice) return;
        shown(notice);
        eventManager().dispatchEvent("get_game_out_notice", notice);
    };
    http().request({.url = noticeFile("/notice/out_game_notice/" + name)}, life.whileAlive(answered));
}

void NoticeMod::getContactNotice(Callback<Value> shown) {
    const std::string file = "/notice_" + loginMod().getData("appKey").text() + "/contact_notice.json";
    http().request({.url = noticeFile(file)}, life.whileAlive([=](const HttpAnswer& answer) {
        if (!answer.isError && !answer.response.empty()) shown(tableOr(Value::parse(answer.response)));
    }));
}

void NoticeMod::getGameInNotice(Callback<Value> shown) {
    // The flag is set before the other checks, so a call that finds no open notice uses up the
    // turn as well. It lives in the runtime, which logging out replaces.
    if (std::exchange(runtime().showInNoticeFlag, true)) return;
    const Value server = loginMod().getData("getServerInfo");
    if (server["noticestate"] != 1) return;
    const std::string url = server["noticeurl"].text();
    if (url.empty()) return shown({});
    const Value question{{"app_id", loginMod().getData("appid")}, {"server_id", loginMod().getData("sid").integer()}};
    // Logging out raises `loginCount`. A reply that was asked for under count 4 and arrives under
    // 5 belongs to the earlier login and is dropped.
    auto answered = [=, session = runtime().loginCount](const HttpAnswer& answer) {
        if (session != runtime().loginCount) return;
        const Value reply = answer.isError ? Value() : Value::parse(answer.response);
        if (reply["status"] == 0) shown(reply["notice"]);
    };
    http().request({.url = url,
                       .headers = {{"Content-Type", "application/json"}, {"Accept-Language", "zh-CN"}},
                       .body = question.json()},
        life.whileAlive(answered));
}

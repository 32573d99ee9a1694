/*
 * Keeps the list of servers played on in the local archive, fills it from a recent-servers
 * service, and tells whether the account has a role on the chosen server. The lookups for last
 * servers and nicknames go through `getPreServers`, which answers at once from the archive or
 * first asks the service for a region it doesn't know. Callbacks may therefore run before the call
 * returns. `load` must run for the role flags to be reset at logout.
 */
#include "modules/session/login/ServerListMod.h"

#include "configs/CfgManager.h"
#include "engine/DeviceClock.h"
#include "engine/Http.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/login/LoginMod.h"
#include "net/NetProtocol.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"
#include "value/lists.h"

namespace {
constexpr int official = 1010;    // has its own service for recent servers

Value user() { return loginMod().getData("uid").text(); }

Value regionOr(const Value& region) { return region ? region : loginMod().getData("appid"); }

// Returns the archive's own table, not a copy: callers push entries into it and then only need
// `save`. The table is created and saved on first use, so it is there to push into.
Value savedServers() {
    const Value settings = archiveMod().getLocalData();
    if (settings["servers"].isTable()) return settings["servers"];
    settings.set("servers", Value::table());
    archiveMod().save();
    return settings["servers"];
}

// Positions count from 1: user, server, nickname, region, as `getLastLoginServerList` writes them.
bool isIn(const Value& region, const Value& entry) { return isSameId(entry[4], region); }

std::string recentServersUrl(const Value& region) {
    if (region.integer() != official) return sdkManager().getRcentUrl().text();
    return cfgManager()["services"]["RecentServers"].text() + "/frontend/distribute/get_recent";
}
}

void ServerListMod::load() { eventManager().addEventListener("__logout", onLogout); }

void ServerListMod::selectServer(const Value& server) {
    sdkManager().setServerId(server);
    eventManager().dispatchEvent("login_selectServer");
}

void ServerListMod::getOwnServer(Callback<Value> answer, const Value& appId, const std::string& address) {
    const Value app = regionOr(appId).integer();
    // A refused request changes neither flag and calls nobody, so `loginServerStatus` turns true
    // only once a server has really answered.
    auto answered = [=, this](const Value& reply) {
        if (reply["code"] != 0) return;
        const Value found = reply["data"];
        // The data may be a table or a text; either one counts as a role when it isn't empty.
        hasRole = found.isTable() ? found.size() > 0 : !found.text().empty();
        hasAnswered = true;
        answer(reply);
    };
    auto askGameServer = [=] {
        // A reference into the runtime, so the address chosen here stays in force for later
        // requests. A given address replaces it, while the server's own is taken only if none is
        // set.
        std::string& url = runtime().httpUrl;
        if (!address.empty()) url = address;
        else if (url.empty()) url = loginMod().getData("getServerInfo")["http"].text();
        netProtocol().action(100, {{"Uid", user()}, {"appId", app}}, answered);
    };
    sdkManager().distributeToGlobalStorage({{"actionId", 100}, {"appId", app}}, answer, life.whileAlive(askGameServer));
}

void ServerListMod::getPreServers(const Value& region, Callback<Value> answer) {
    const Value saved = savedServers(), wanted = regionOr(region);
    // Without several regions everything counts as known and the archive alone answers. Otherwise
    // one saved entry of the region is enough.
    bool isKnown = !switches().i18n["MULTIPLE_REGIONS"];
    for (Value entry : saved.items()) isKnown = isKnown || isIn(wanted, entry);
    // The region is noted before its reply comes, so a second call in the meantime, or after a
    // failed request, gets the saved list instead of asking again.
    if (isKnown || !askedRegions.insert(wanted.text()).second) answer(saved);
    else getLastLoginServerList(wanted, answer);
}

void ServerListMod::getLastLoginServerList(const Value& region, Callback<Value> answer) {
    // `data` travels as JSON text inside the JSON body. The reply does the same, which is why it
    // is parsed twice below.
    const Value question{
        {"version", "1.8"}, {"act_id", "kvo_route"}, {"data", Value{{"Uid", loginMod().getData("uid")}}.json()}};
    auto answered = [=](const HttpAnswer& found) {
        const Value saved = savedServers();
        const Value data = found.isError ? Value() : Value::parse(Value::parse(found.response)["data"].text());
        // The service gives only server ids, so the nickname stays empty. The order of the reply
        // is kept, behind what was saved before.
        for (Value server : data["ServerIdList"].items()) saved.push(Value::list({user(), server.text(), "", region}));
        if (data.isTable()) archiveMod().save();
        answer(saved);
    };
    http().request(
        {.url = recentServersUrl(region), .headers = {{"Content-Type", "application/json"}}, .body = question.json()},
        life.whileAlive(answered));
}

void ServerListMod::getLastLoginServer(const Value& region, Callback<Value> answer) {
    const bool hasRegions = bool(switches().i18n["MULTIPLE_REGIONS"]);
    getPreServers(region, [=, wanted = regionOr(region)](const Value& saved) {
        const Value last = Value::table();
        for (Value entry : saved.items())
            if (last.size() < 2 && isSameId(entry[1], user()) && (!hasRegions || isIn(wanted, entry))) last.push(entry);
        // The same server can be saved twice for a region. If both entries name server 12, only
        // the first is kept.
        if (hasRegions && isSameId(last[1][2], last[2][2])) last.remove(2);
        answer(last);
    });
}

void ServerListMod::getNowServerNickName(const Value& region, Callback<std::string> answer, const Value& server) {
    // The wanted server is settled now, not when the list arrives, so a change of selection in
    // between doesn't alter the question. The first matching entry wins; none gives an empty text.
    getPreServers(region, [=, wanted = server ? server : loginMod().getData("sid")](const Value& saved) {
        for (Value entry : saved.items())
            if (isSameId(entry[1], user()) && isSameId(entry[2], wanted)) return answer(entry[3].text());
        answer("");
    });
}

Value ServerListMod::getSingleServerData(const Value& list, const Value& server) const {
    // The last record stands in until something better turns up. A merge is only noted while the
    // search goes on, because a later record may carry the id itself: with records 1 (merged 3), 2
    // and 3, asking for 3 gives the third. Without that third record it gives the first, and
    // asking for 9 gives the last.
    Value found = list[list.size()];
    for (Value record : list.items()) {
        if (isSameId(record["id"], server)) return record;
        for (Value merged : Value::parse(record["mergeIds"].text()).items())
            if (isSameId(merged, server)) found = record;
    }
    return found;
}

void ServerListMod::setAreaServerData(const Value& area, const Value& servers) {
    areas.set(area.text(), {{"serverList", servers}, {"time", deviceSeconds()}});
}

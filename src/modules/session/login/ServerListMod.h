// The servers to choose from, and those this account has played on.
#pragma once
#include "engine/Callback.h"
#include "engine/Life.h"
#include "engine/registry.h"
#include "event/EventManager.h"

#include <set>
#include <string>

class ServerListMod {
public:
    void load();

    void selectServer(const Value& server);    // raises "login_selectServer"

    // Whether the account has a role there. The answer comes only if the server could tell.
    void getOwnServer(Callback<Value> answer, const Value& appId = {}, const std::string& address = {});
    bool isRoleInServer() const { return hasRole; }
    bool loginServerStatus() const { return hasAnswered; }

    // Entries {user, server, nickname, region}, the last login first. In an edition with several regions a region that
    // has none yet is asked about once.
    void getPreServers(const Value& region, Callback<Value> answer);
    void getLastLoginServer(const Value& region, Callback<Value> answer);    // up to two of this account's
    void getNowServerNickName(const Value& region, Callback<std::string> answer, const Value& server = {});

    // The record of a server, also if it was merged into another one; else the last of the list.
    Value getSingleServerData(const Value& list, const Value& server) const;

    void setAreaServerData(const Value& area, const Value& servers);
    Value getAreaServerData(const Value& area) const { return areas[area.text()]; }    // {serverList, time}

private:
    void getLastLoginServerList(const Value& region, Callback<Value> answer);

    bool hasRole = false, hasAnswered = false;
    std::set<std::string> askedRegions;
    Value areas = Value::table();
    Listener onLogout{[this](Value) { hasRole = hasAnswered = false; }};
    Life life;
};

inline ServerListMod& serverListMod() { return module<ServerListMod>(); }

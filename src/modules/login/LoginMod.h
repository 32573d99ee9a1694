// The session: from the platform account to a running game, and back to the login screen.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/value.h"

#include <string>

class LoginMod {
public:
    // In this order; the events "login_sceneChange" and "login_initRole" tell the screens how to go on.
    bool handleLogin();                                 // true: nothing began, as the server is closed or a login runs
    void createRole(Value role, Callback<> created);    // {nickName, headId, sex}
    void loginRole();
    void getExtraLoginRoleData();    // ends in the running game, with "get_extra_roledata_success"

    bool getLoginFlag() const;    // from the role's login to the logout

    // To the login screen, or with an option elsewhere: {reStart} begins again at the publisher's screen, {sdkScene} shows
    // that the platform account logged out, {params} go to the login screen.
    void handleLogout(Value options = {}, Callback<> shown = {});

    void getNewJwt(Callback<> renewed);    // a new session token in place of the expired one

    // A value of the session: "uid", "sid", "appid", "retailId", "deviceId", "getServerInfo" (of this server) ...
    Value getData(const std::string& key, const Value& server = {}) const;
    bool isdeviceLogin() const;

    // Kinds: 1 player, 2 alliance, 3 heir, 4 mark on the siege map, 5 pet; a text names the limit itself.
    bool judgeNameLength(const std::string& name, const Value& kind) const;    // false after telling why
};

inline LoginMod& loginMod() { return module<LoginMod>(); }

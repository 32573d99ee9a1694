// The session: from the platform account to a running game, and back to the login screen.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "net/OneRequest.h"
#include "value/value.h"

#include <memory>
#include <string>

class KeyExchange;

class LoginMod {
public:
    // In this order; the events "login_sceneChange" and "login_initRole" tell the screens how to go on. However a step
    // ends, it can be tried again.
    bool handleLogin();                                 // true: nothing began, as the server is closed or a login runs
    void createRole(Value role, Callback<> created);    // {nickName, headId, sex}
    void loginRole();
    void getExtraLoginRoleData();    // ends in the running game, with "get_extra_roledata_success"

    bool getLoginFlag() const { return login->isRoleLoggedIn; }    // until the logout

    // To the login screen, or with an option elsewhere: {reStart} begins again at the publisher's screen, {sdkScene} shows
    // that the platform account logged out, {params} go to the login screen.
    void handleLogout(Value options = {}, Callback<> shown = {});

    void getNewJwt(Callback<> renewed, Callback<> failed = {});    // a new session token in place of the expired one

    // A value of the session: "uid", "sid", "appid", "retailId", "deviceId", "getServerInfo" (of this server) ...
    Value getData(const std::string& key, const Value& server = {}) const;

    // Kinds: 1 player, 2 alliance, 3 heir, 4 mark on the siege map, 5 pet; a text names the limit itself.
    bool judgeNameLength(const std::string& name, const Value& kind) const;       // false after telling why
    std::string clippedName(const std::string& name, const Value& kind) const;    // as much as is not too long

private:
    void enterServer();
    void createSession(Callback<> created);
    bool takeSession(const Value& reply);
    void refuseSession(const Value& reply);
    std::string clientKey() const;
    // Asks the play-time rules whether the player is an adult. While they cannot tell, `goOn` is not called.
    void askAge(Callback<Value> goOn);
    void checkRole(const Value& isAdult);
    Value account(const Value& more) const;
    bool letsIn(const Value& reply) const;
    static void tellRefusal(const std::string& reason);    // no step ends without a word, even if the server gives none
    void takeRole(const Value& reply);
    void startGame();
    Value roleEvent() const;

    struct Login {
        OneRequest entering;    // from the choice of the server until it has told about the role
        Value record;           // of the role, until the game runs with it
        bool isRoleLoggedIn = false;
        Life life;
    };
    std::unique_ptr<Login> login = std::make_unique<Login>();    // a new one with every login and logout
    std::shared_ptr<const KeyExchange> keys;
    Value defaultSex;
};

inline LoginMod& loginMod() { return module<LoginMod>(); }

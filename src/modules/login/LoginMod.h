// Logging in and out.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class LoginMod : public Module {
public:
    // Of the account and its server: "uid", "sid", "appid", "routeData"
    Value getData(Key /*key*/) const { return unbuilt(); }
    bool getLoginFlag() const { return unbuilt(); }    // the role is logged in
    bool judgeNameLength(const Value& /*name*/, int /*kind*/) const {
        return true;
    }    // unbuilt(); or says in a toast what is wrong
    void handleLogout(const Value& /*options*/ = {}) { unbuilt(); }
};

inline LoginMod& loginMod() { return module<LoginMod>(); }

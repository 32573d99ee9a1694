/*
 * Holds the bodies of the session's steps, from login to logout. Creating a role, logging out and
 * renewing the token take a callback, while the queries return their answer directly.
 */
#include "modules/login/LoginMod.h"

#include "modules/unbuilt.h"

bool LoginMod::handleLogin() { return unbuilt(); }
void LoginMod::createRole(Value, Callback<>) { unbuilt(); }
void LoginMod::loginRole() { unbuilt(); }
void LoginMod::getExtraLoginRoleData() { unbuilt(); }
bool LoginMod::getLoginFlag() const { return unbuilt(); }
void LoginMod::handleLogout(Value, Callback<>) { unbuilt(); }
void LoginMod::getNewJwt(Callback<>) { unbuilt(); }
bool LoginMod::isdeviceLogin() const { return unbuilt(); }
bool LoginMod::judgeNameLength(const std::string&, const Value&) const { return true; }    // unbuilt()

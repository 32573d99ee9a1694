/*
 * Gives the friend tests a player who is logged in with the push listeners set, and short ways to
 * play the server's part and to read what the mod then holds.
 */
#pragma once
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "modules/social/friendlyCountry/FriendlyCountryMod.h"
#include "tools/column.h"

// The player, role 7 of server 1, begins with the friend "a".
class FriendsTest : public ClientTest {
protected:
    FriendsTest() { loginWithFriend(); }

    void loginWithFriend() {
        login(Value::parse(R"({"TbRole":{"RoleLv":2,"VipLv":1},"TbResource":{"Golds":100},"LoginDataOfFriendSys":{
            "VisitRedDot":true,"ApplyRedDot":true,"FriendDict":{"a":{"IntimacyNum":5,"ReadTimeStamp":"x"}}}})"));
        friendlyCountryMod().addPushListener();
    }
    void enter(const char* reply) {
        friendlyCountryMod().enterFriendCountry({});
        agree(15231, reply);
    }
    static void push(int number, const char* data) {
        eventManager().dispatchEvent("push" + std::to_string(number), {{"data", Value::parse(data)}});
    }
    // What comes back is the mod's own table, not a copy: calling set on it changes the mod.
    static Value stored(Key name) { return friendlyCountryMod().getFriendCountryData()[name]; }
    static void switchOff(int feature) { cfgManager()["versionUnlock"].set(feature, false); }
};

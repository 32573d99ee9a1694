// Ann, role 7, may look for love since noon, and has a secret friend, 8.
#pragma once
#include "ClientTest.h"
#include "modules/social/love/LoveMod.h"
#include "tools/column.h"

class LoveTest : public ClientTest {
protected:
    LoveTest() { enter(); }

    // The constructor has already logged in once with these defaults, so a test calls this again
    // just to start from another block or level.
    void enter(
        const char* block = R"({"CrossCoupleOpenTime": "2026-05-01 12:00:00", "RedDotData": {"NoSubmitDemandRed": true},
        "LoginDataOfSecretFriendSys": {"SecretFriendDict": {"8": {"PrivateId": "w8"}}}})",
        int level = 15) {
        login({{"CrossCouple", Value::parse(block)}, {"TbResources", {{"Golds", 100}}},
            {"TbRole", {{"RoleGuid", role}, {"RoleLv", level}, {"NickName", "Ann"}}}});
    }

    static void marry(const char* more = "{}") {
        // The fields of more are laid over this record before it goes to loveMod(), so a test
        // names just what differs, such as another MarryTime.
        const Value couple = Value::parse(
            R"({"CoupleId": 5, "RoleGuid": 8, "ReceiveRoleGuid": 7, "CoupleStatus": 1, "MarryTime": "2026-05-01 11:00:00"})");
        couple.merge(Value::parse(more));
        loveMod().updateCoupleRecord(couple);
    }
};

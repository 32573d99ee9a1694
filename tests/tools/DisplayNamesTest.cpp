/*
 * Checks the names shown for servers, countries and the player's own row, each looked up in data
 * that the test puts in place first.
 */
#include "tools/displayNames.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "sdkManager/SdkManager.h"

using DisplayNamesTest = ClientTest;

TEST_F(DisplayNamesTest, APlayerIsShownWithTheServer) {
    sdkManager().getRoute = [] {
        return Value::parse(
            R"({"Root": {"servers": [{"ZoneId": "1", "name": "S1 Dawn"}, {"ZoneId": "2", "name": "S2 Dusk"}]}})");
    };
    EXPECT_EQ(getServerName(2), "S2 Dusk");
    EXPECT_EQ(getServerName("2", "Ann"), "Ann (S2 Dusk)");
    // No server has the number 3, so the name stands without brackets.
    EXPECT_EQ(getServerName(3, "Ann"), "Ann");
}

TEST_F(DisplayNamesTest, ACountryKeepsItsFirstNameUntilItIsChanged) {
    cfgManager().contents("ALLIES").set("THE_COUNTRY_NAME", Value::list({"North", "South"}));
    // Countries count from 1, so 2 is the second name. A first argument of 0 or none gives the
    // listed name, 1 gives the player's own.
    EXPECT_EQ(getAlliesCountryName(0, 2, "Ours"), "South");
    EXPECT_EQ(getAlliesCountryName(1, "2", "Ours"), "Ours");
    EXPECT_EQ(getAlliesCountryName({}, "2", {}), "South");
    EXPECT_EQ(getAlliesCountryName(0, 3, {}), Value());
}

TEST_F(DisplayNamesTest, ThePlayersOwnRowShowsWhatHoldsNow) {
    login({{"TbRole", {{"NickName", "New"}, {"RoleLv", 5}}}});
    const Value rows = Value::list(
        {{{"RoleGuid", 3}, {"NickName", "Other"}}, {{"RoleGuid", role}, {"NickName", "Old"}, {"SmallHeadId", 4}}});
    // Only fields the row already has are renewed: RoleLv is not added, and SmallHeadId stays 4
    // because TbRole has none.
    EXPECT_TRUE(same(unityUpdateRoleLocalShow(rows), R"([{"RoleGuid": 3, "NickName": "Other"},
        {"RoleGuid": 7, "NickName": "New", "SmallHeadId": 4}])"));
}

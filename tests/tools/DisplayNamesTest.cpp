#include "tools/displayNames.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"

using DisplayNamesTest = ClientTest;

TEST_F(DisplayNamesTest, ACountryKeepsItsFirstNameUntilItIsChanged) {
    cfgManager().contents("ALLIES").set("THE_COUNTRY_NAME", Value::list({"North", "South"}));
    reports.clear();    // the table may not be written yet
    EXPECT_EQ(getAlliesCountryName(0, 2, "Ours"), "South");
    EXPECT_EQ(getAlliesCountryName(1, "2", "Ours"), "Ours");
    EXPECT_EQ(getAlliesCountryName({}, "2", {}), "South");
    EXPECT_EQ(getAlliesCountryName(0, 3, {}), Value());
}

TEST_F(DisplayNamesTest, ThePlayersOwnRowShowsWhatHoldsNow) {
    login({{"TbRole", {{"NickName", "New"}, {"RoleLv", 5}}}});
    const Value rows = Value::list(
        {{{"RoleGuid", 3}, {"NickName", "Other"}}, {{"RoleGuid", role}, {"NickName", "Old"}, {"SmallHeadId", 4}}});
    EXPECT_TRUE(same(unityUpdateRoleLocalShow(rows), R"([{"RoleGuid": 3, "NickName": "Other"},
        {"RoleGuid": 7, "NickName": "New", "SmallHeadId": 4}])"));
}

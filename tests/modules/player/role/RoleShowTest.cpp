/*
 * Checks which items and titles of clothes, bubbles and badges a player gets to see, as roleMod()
 * works it out from switches and tables. Language and overseas switch select an app id and retail
 * id, TcChannel turns that pair into a channel name, and the TcShow tables list items by that
 * name. TcShowClass skips the name and is looked up by the id pair itself. Tables are set after
 * login() and read when the query runs, so a test can change them between two queries.
 */
#include "modules/player/role/RoleShow.h"
#include "ClientTest.h"
#include "enum/SHOW_CLASS_TYPE.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"

using RoleShowTest = ClientTest;

TEST_F(RoleShowTest, DevelopersSeeWhatTheirLanguageSees) {
    struct Case {
        const char* language;
        bool isOverseas;
        int appId, retailId;
    };
    // The language counts when isOverseas is true: zh-cn gives 1012/4 abroad but 1010/9 at home.
    // An unknown language abroad falls back to that same 1010/9.
    for (const auto& [language, isOverseas, appId, retailId] :
        {Case{"th-la", true, 1033, 2}, Case{"vi-vn", true, 1036, 154}, Case{"zh-cn", true, 1012, 4},
            Case{"zh-cn", false, 1010, 9}, Case{"xx-xx", true, 1010, 9}}) {
        switches().LANGUAGE = language;
        switches().ISOVERSEASVS = isOverseas;
        const auto channel = roleMod().getAppidRetailId();
        EXPECT_EQ(channel.appId, appId) << language;
        EXPECT_EQ(channel.retailId, retailId) << language;
    }
}

TEST_F(RoleShowTest, WhatAChannelSeesIsForAllOrForOwners) {
    login();
    setTable(
        "TcChannel", R"([{"AppID":1,"RetailId":1,"Channel":"*other"},{"AppID":1030,"RetailId":2,"Channel":"*en"}])");
    // The channel here is *en, and *default fits it too. Item 1 names *en in both lists and is
    // reported under AllCanSee alone; item 4 is for *other and drops out.
    setTable("TcShowBubble", R"([{"ItemId":1,"AllCanSee":["*en"],"OnlyOwnerCanSee":["*en"]},
        {"ItemId":2,"AllCanSee":["*default"]}, {"ItemId":3,"AllCanSee":["*other"],"OnlyOwnerCanSee":["*default"]},
        {"ItemId":4,"AllCanSee":["*other"]}])");
    EXPECT_TRUE(
        same(roleMod().getCanSeeByClassCfg(SHOW_CLASS_TYPE::BUBBLE), R"({"AllCanSee":[1,2],"OnlyOwnerCanSee":[3]})"));
    EXPECT_FALSE(roleMod().getCanSeeByClassCfg(3));
}

TEST_F(RoleShowTest, MergedEditionsShowTheNewClothesInPlaceOfTheOld) {
    switches().LANGUAGE = "th-la";
    login();
    setTable("TcChannel", R"([{"AppID":1033,"RetailId":2,"Channel":"*th"}])");
    setTable("TcShowClothes", R"([{"ItemId":165,"AllCanSee":["*en"]},{"ItemId":167,"AllCanSee":["*th"]},
        {"ItemId":168,"AllCanSee":["*th"]}])");
    setTable("TcShowClass", R"([{"ClassId":2,"AppID":1033,"RetailId":2,"AllCanSee":[308,305,400]},
        {"ClassId":4,"AppID":1010,"RetailId":1,"AllCanSee":[167]}])");
    const auto seen = [] { return roleMod().getCanSeeByClassCfg(SHOW_CLASS_TYPE::CLOTHES)["AllCanSee"]; };
    EXPECT_TRUE(same(seen(), "[167,168]"));
    EXPECT_TRUE(same(roleMod().getCanSeeCfg(2)["AllCanSee"], "[308,305,400]"));

    // With the control on, 167 gives way to 165 although the row of 165 names *en and not *th. In
    // class 2, 308 becomes 304 and 305 becomes 306, while 400 stays.
    dataMod().getTbData().set("CtrlCfg", {{"MERGE_COSTUME_CONTROL", 1}});
    // A second reading must give the same list, so the exchange may not pile up between calls.
    for (int time : {1, 2}) EXPECT_TRUE(same(seen(), "[165,168]")) << time;
    EXPECT_TRUE(same(roleMod().getCanSeeCfg(2)["AllCanSee"], "[304,306,400]"));
    EXPECT_TRUE(same(roleMod().getCanSeeCfg(4)["AllCanSee"], "[167]")) << "an app without a row of its own";
    EXPECT_FALSE(roleMod().getCanSeeCfg(5));
}

TEST_F(RoleShowTest, ANewBadgeTakesThePlaceOfTheOneOfItsType) {
    login({{"TbRole", Value::table()}});
    setTable("TcBadge", R"([{"BadgeId":7,"BadgeType":3},{"BadgeId":8,"BadgeType":3},{"BadgeId":9,"BadgeType":4}])");
    // Badge 8 shares type 3 with 7 and replaces it, 9 keeps type 4, and 10 has no row in TcBadge,
    // so it leaves the dictionary as it was.
    for (int badge : {7, 9, 8, 10}) roleMod().updateRoleBadgeDict(badge);
    EXPECT_TRUE(same(roleMod().getRoleBadgeDict(), R"({"3":8,"4":9})"));
}

/*
 * Checks building for a country and the shop that depends on the country's level. The fixture
 * first takes the allies data and then the build scene, because gains, costs and the member's
 * bonus come from there. Each build request is answered by hand, and the award effect event is
 * caught in a member so that tests can compare what the player would be shown. Items, resources
 * and the member's data are then read from their own modules.
 */
#include "modules/social/allies/AlliesBuildMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/allies/AlliesShopMod.h"
#include "modules/social/allies/CitizenTest.h"
#include "modules/social/hasFields.h"
#include "ui/Finger.h"

namespace {
class AlliesBuildModTest : public CitizenTest {
protected:
    AlliesBuildModTest() {
        takeAlliesData();
        build().askAlliesBuildSceneData({});
        // Costs are lists of type, id and amount, and gains are pairs of experience and donation.
        // BuildBuff 2 doubles both gains.
        agree(18722, R"({"MemberData":{"BuildBuff":2,"CountryDonate":100},"AddNumericalDict":{"3":[7,1],"4":[10,5]},
            "BuildCostDict":{"3":[200,0,300],"4":[3,94,2]}})");
        eventManager().addEventListener("allies_build_get_award_effect", onEffect);
    }
    static AlliesBuildMod& build() { return alliesBuildMod(); }

    // The listener writes into this value, so it is declared first and is destroyed last.
    Value shown;
    Listener onEffect{[this](Value event) { shown = event["itemList"]; }};
};
}

TEST_F(AlliesBuildModTest, ACostOfThreeTenthsIsHeavy) {
    struct Case {
        int type;
        std::optional<std::int64_t> cost;
        bool isEnough, isHeavy;
    };
    // Without a given cost the current one of 300 applies. The stock is 1000, so 300 is the first
    // heavy amount and 1001 is too much. Items are never heavy in these cases, even when all 10
    // are used.
    for (const Case& c : {Case{3, {}, true, true}, Case{3, 299, true, false}, Case{3, 1001, false, true},
             Case{4, 10, true, false}, Case{4, 11, false, false}}) {
        const auto means = build().checkBuildItemEnough(c.type, c.cost);
        EXPECT_EQ(std::pair(means.isEnough, means.isHeavy), std::pair(c.isEnough, c.isHeavy)) << c.cost.value_or(0);
    }
}

TEST_F(AlliesBuildModTest, TheCountrysLevelSetsTheDaysLimit) {
    EXPECT_FALSE(build().getRoleTodayBuildLimit()) << "a day without builds";
    EXPECT_EQ(build().getAuthUpLevelExp(1), 50);
    alliesMod().updateAlliesCountryData({{"CountryLv", 3}});
    // Without an argument the country's present level 3 is used. At that level two builds are
    // still allowed and the third reaches the limit.
    EXPECT_EQ(build().getAuthUpLevelExp(), 200);
    for (const int count : {2, 3}) {
        alliesMod().updateAlliesRoleData({{"ResourcesBuildDict", {{"3", count}}}});
        EXPECT_EQ(build().getRoleTodayBuildLimit(), count == 3);
    }
    // Experience is 7 times the bonus, and a half is kept rather than cut off.
    for (const auto& [buff, text] : {std::pair{2.0, "14"}, {1.5, "10.5"}}) {
        alliesMod().updateAlliesRoleData({{"BuildBuff", buff}});
        EXPECT_EQ(build().getRoleBuildGetInfo().experience.text(), text);
    }
    // In binary floating point 1.15 * 100 comes out slightly below 115, so simply cutting off the
    // fraction would give 114.
    alliesMod().updateAlliesRoleData({{"BuildBuff", 1.15}, {"AddNumericalDict", {{"3", Value::list({100, 1})}}}});
    EXPECT_EQ(build().getRoleBuildGetInfo().experience, 115);
}

TEST_F(AlliesBuildModTest, ABuildWithItemsCostsAndGainsByItsTimes) {
    // Three builds give 10*2*3 = 60 experience and 5*2*3 = 30 donation, and use 3*2 = 6 of the 10
    // items. The effect is counted with the old numbers. The Next fields hold for the build after
    // it, where donation is 2*2 = 4.
    build().askAlliesBuild(4, false, 3, {});
    EXPECT_TRUE(hasFields(agree(18723, R"({"NextAddAlliesExp":1,"NextAddAlliesDonate":2,"NextBuildCost":[3,94,9]})"),
        R"({"AlliesId":40,"CountryId":2,"BuildType":"4","BuildTime":3,"IsAllowLowYieldBuild":0})"));
    EXPECT_TRUE(
        same(shown, R"([{"AddType":"allies_build_ext","AddNum":60},{"ItemType":9015,"ItemId":1,"AddNum":30}])"));
    EXPECT_EQ(itemMod().getItemNum(3, 94), 4);
    EXPECT_EQ(alliesMod().getAlliesRoleData()["CountryDonate"], 105);
    EXPECT_EQ(build().getRoleBuildGetInfo(4).donation, 4);
    EXPECT_EQ(build().getBuildCost(4)[3], 9);
}

TEST_F(AlliesBuildModTest, ABuildWithAResourceIsMadeOnceAndGivesANeutralCountryNothing) {
    // Country 8 gains no experience, so only the donation row is shown. The five times asked for
    // are sent as 1, because type 3 is paid with a resource. As no next cost is told, 300 stays.
    alliesMod().setCountry(8);
    alliesMod().setAlliesAutoChooseFlag("allies_build_red", true);
    build().askAlliesBuild(3, false, 5, {});
    EXPECT_EQ(agree(18723,
                  R"({"MemberData":{"CountryDonate":102},"LeftItemList":[{"ItemType":200,"Count":700}]})")["BuildTime"],
        1);
    EXPECT_TRUE(same(shown, R"([{"ItemType":9015,"ItemId":1,"AddNum":2}])"));
    EXPECT_EQ(roleMod().getResource("Silvers"), 700);
    EXPECT_EQ(alliesMod().getAlliesRoleData()["CountryDonate"], 102);
    EXPECT_FALSE(alliesMod().getAlliesAutoChooseFlag("allies_build_red"));
    EXPECT_EQ(build().getBuildCost(3)[3], 300);
}

TEST_F(AlliesBuildModTest, ALowYieldIsAskedAboutAndANewDayReloads) {
    int done = 0;
    build().askAlliesBuild(4, false, 2, [&](Value) { done++; });
    // This refusal opens a question instead of ending the build. Agreeing sends the same build
    // again with its two times and the permission, and the caller's callback runs once for both
    // requests.
    answer(18723, {{"Stat", 1}, {"Info", "x"}, {"IsLowYieldBuild", true}});
    passTime(400);
    tapText("OK");
    const Value again = agree(18723);
    EXPECT_TRUE(again["IsAllowLowYieldBuild"] == 1 && again["BuildTime"] == 2);
    EXPECT_EQ(shown.size(), 1);
    EXPECT_EQ(done, 1);

    Heard heard{"allies_build_group_new_day_flash"};
    build().askAlliesBuild(3, false, 1, {});
    // On a change of day the player reads a fixed text, not the server's Info, and an event tells
    // the view to reload.
    answer(18723, {{"Stat", 1}, {"Info", "x"}, {"IsPassDay", true}});
    EXPECT_EQ(toasts(), Names{"A new day has begun. Please build again."});
    EXPECT_EQ(heard.take().size(), 1u);
}

TEST_F(AlliesBuildModTest, TheShopShowsTheRowOfTheLevelOrOfTheOneNextToIt) {
    EXPECT_FALSE(alliesShopMod().getShopShowItemFirAlliesLv());
    alliesShopMod().getAlliesShopData({});
    agree(18750, R"({"AlliesShopCfgList":[{"ShopId":9,"AlliesLv":5},{"ShopId":9,"AlliesLv":1},
        {"ShopId":2,"AlliesLv":3},{"ShopId":2,"AlliesLv":1},{"ShopId":2,"AlliesLv":5}]})");
    // One level is chosen for the whole list, not for each shop: at 3 shop 9 is missing although
    // it has other rows. Levels 2 and 4 use the row below, 0 uses 1, and -1 and 6 list nothing.
    // Shops are sorted by id.
    for (const auto& [level, rows] :
        {std::pair{-1, ""}, {0, "2:1 9:1 "}, {2, "2:1 9:1 "}, {3, "2:3 "}, {4, "2:3 "}, {5, "2:5 9:5 "}, {6, ""}}) {
        alliesMod().updateAlliesCountryData({{"CountryLv", level}});
        std::string listed;
        for (const Value& row : alliesShopMod().getShopShowItemFirAlliesLv().items())
            listed += row["ShopId"].text() + ":" + row["AlliesLv"].text() + " ";
        EXPECT_EQ(listed, rows) << level;
    }
    // The item list travels as text, while the shop and count stay numbers.
    alliesShopMod().alliesExchangeItemInShop(Value::parse(R"({"ShopId":2,"ItemList":[3,1,1]})"), 2, {});
    EXPECT_TRUE(hasFields(agree(18751, R"({"AwardList":[[3,1,2]]})"),
        R"({"AlliesId":40,"CountryId":2,"ItemList":"[3,1,1]","ShopId":2,"Count":2})"));
    EXPECT_EQ(itemMod().getItemNum(3, 1), 2);
    // Taking the allies data anew drops the shop's rows, so they must be fetched again.
    takeAlliesData();
    EXPECT_FALSE(alliesShopMod().getShopShowItemFirAlliesLv());
}

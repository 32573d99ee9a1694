/*
 * Checks the table of cross-server events that the season page links to: whether each configured
 * type has an entry, from which level an entry opens, and what it tells a player who cannot enter.
 * The entries are called directly, with config tables replaced and a fresh login where the role's
 * level matters, so no page is opened.
 */
#include "scene/season/crossActivities.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"

namespace {
using CrossActivitiesTest = ClientTest;
}

TEST_F(CrossActivitiesTest, TheSeasonListsEveryEventOnce) {
    std::set<std::int64_t> places;
    for (auto [type, row] : cfgManager()["seasonEnvset"]["GOTO_CROSS_ACTIVITY_CFG"].fields()) {
        const auto entry = crossActivityEntry(type);
        ASSERT_TRUE(entry) << type.text();
        // Entries that share a sortId fall together in the set, so the 21 below counts distinct
        // places and not rows.
        places.insert(entry->sortId);
        // A limit and its explanation come as a pair. An entry with only one of them would close
        // without a word or explain what never happens.
        EXPECT_EQ(entry->limit == nullptr, entry->tips == nullptr) << type.text();
    }
    EXPECT_EQ(places.size(), 21u);
    EXPECT_EQ(crossActivityEntry(2016)->imgPath, "img_cross_match_three_1");
    EXPECT_FALSE(crossActivityEntry(2));
}

TEST_F(CrossActivitiesTest, ALevelOpensAnEvent) {
    setTable("ConfigEnvSet", "{}");
    setTable("TcActivityLimitCfg", R"([{"ActivityType": 2007, "RoleLvLimit": 9}])");
    const struct { int type, level; } cases[] = {{2007, 9}, {2012, 15}, {2014, 15}, {2006, 7}};
    for (const auto& [type, level] : cases) {
        // One level below must fail and the level itself must pass: 2007 is closed at 8 and open
        // at 9, which the table row above sets.
        login({{"TbRole", {{"RoleLv", level - 1}}}});
        EXPECT_FALSE(crossActivityEntry(type)->limit()) << type;
        login({{"TbRole", {{"RoleLv", level}}}});
        EXPECT_TRUE(crossActivityEntry(type)->limit()) << type;
    }
}

TEST_F(CrossActivitiesTest, AClosedEventTellsWhy) {
    setTable("ConfigEnvSet", R"({"CrossQueenLvLimit": 2})");
    setTable("TcRoleUpgrade", R"([{"Lv": 1, "Name": "Novice"}, {"Lv": 2, "Name": "Scholar"}])");
    login();
    bool entered = false;
    crossActivityEntry(2018)->go([&] { entered = true; }, {});
    crossActivityEntry(2012)->tips();
    EXPECT_FALSE(entered);
    // The first toast comes from go, which must not run its callback, and the second from tips,
    // which turns level 2 into its name, Scholar.
    EXPECT_EQ(toasts(), (std::vector<std::string>{"Event Over", "Reach Scholar to take part."}));
}

TEST_F(CrossActivitiesTest, ARankedEventWithoutAStartHasNoSecondStage) {
    login();
    EXPECT_FALSE(hasSecondStageBegun(1));
    EXPECT_TRUE(hasSecondStageBegun(2013));
}

/*
 * Checks the small shared rules of CommonMod, and the red mark of PassCardMod. They cover notes
 * kept for a player, level limits, buying strength, merging awards, the pause between taps and the
 * age of a server. A test usually sets the tables, logs in with the data that matters and compares
 * one answer. Toasts are checked too, since some questions have to stay silent.
 */
#include "modules/activities/common/CommonMod.h"
#include "ClientTest.h"
#include "engine/DeviceClock.h"
#include "modules/activities/common/PassCardMod.h"
#include "modules/player/role/RoleMod.h"

namespace {
using CommonModTest = ClientTest;
}

TEST_F(CommonModTest, WhatIsNotedForThePlayerStaysOnTheDevice) {
    login();
    commonMod().setNativeData("ShopIndex", 2);
    commonMod().setLocalData("seen", 1);
    // Another player on the same device must not see the notes. When the first one returns, his
    // native data is there again, while the local data is gone.
    role = 8;
    login();
    EXPECT_FALSE(commonMod().getNativeData("ShopIndex"));
    role = 7;
    login();
    EXPECT_EQ(commonMod().getNativeData("ShopIndex"), 2);
    EXPECT_FALSE(commonMod().getLocalData("seen"));
}

TEST_F(CommonModTest, WhoIsTooLowIsToldTheLevel) {
    // The rows carry no level, so their place counts: level 3 is the third row, Knight.
    setTable("TcRoleUpgrade", R"([{"Name":"Page"},{"Name":"Squire"},{"Name":"Knight"}])");
    setTable("TcActivityLimitCfg", R"([{"ActivityType":2013,"RoleLvLimit":3}])");
    for (int level : {2, 3}) {
        login({{"TbRole", {{"RoleLv", level}}}});
        EXPECT_EQ(commonMod().checkRoleLvWithActivityType(2013), level < 3);
        // Type 2014 has no row, so the limit of 15 applies and both levels are too low. The second
        // argument keeps this quiet, which is why a single toast is expected below.
        EXPECT_TRUE(commonMod().checkRoleLvWithActivityType(2014, true)) << "others open at 15";
    }
    EXPECT_EQ(toasts(), std::vector<std::string>{"Reach Knight to take part."});
}

TEST_F(CommonModTest, StrengthIsBoughtWhileItIsShortAndAffordable) {
    // The first row gives the full strength of 10, the second the price of 50 in gold with at most
    // 3 purchases, the third the price of one item.
    setTable("TcCommonVitCfg", R"([{"VitType":1,"VitId":1,"InitVit":10},
        {"VitType":1,"VitId":2,"LimitCount":3,"ConsumeItemList":[[200,0,50]]},
        {"VitType":1,"VitId":3,"ConsumeItemList":[[4,1,1]]}])");
    using enum CommonMod::VitBuy;
    struct Case {
        const char* role;
        int golds;
        CommonMod::VitBuy withGold, withItem;
    };
    // Strength of 10 is full, but a MaxRounds of 12 makes the same 10 short. A record without
    // VitData counts as short too. With 49 gold and 3 purchases made, the limit is reported and
    // not the missing gold, so it is checked first.
    for (auto [activityRole, golds, withGold, withItem] :
        {Case{R"({"VitData":{"Remaining":10}})", 50, full, full}, Case{"{}", 50, possible, noItem},
            Case{R"({"VitData":{"Remaining":10,"MaxRounds":12}})", 49, goldShort, noItem},
            Case{R"({"VitBuyCountStat":[3]})", 49, limitReached, noItem}}) {
        login({{"TbResources", {{"Golds", golds}}}});
        const Value record = Value::parse(activityRole);
        EXPECT_EQ(commonMod().checkVitBuy(record, 1, CommonMod::VitFor::gold), withGold) << activityRole;
        EXPECT_EQ(commonMod().checkVitBuy(record, 1, CommonMod::VitFor::item), withItem) << activityRole;
    }
    login({{"TbItem", Value::parse(R"([{"ItemType":4,"ItemId":1,"Count":1}])")}});
    EXPECT_EQ(commonMod().checkVitBuy(Value::table(), 1, CommonMod::VitFor::item), possible);
    EXPECT_TRUE(toasts().empty());
}

TEST_F(CommonModTest, MergedAwardsKeepTheirFormAndTheirSources) {
    const Value awards = Value::parse("[[200,0,5]]");
    const Value added =
        Value::parse(R"([{"ItemType":200,"ItemId":0,"Count":3},{"ItemType":203,"ItemId":0,"Count":1}])");
    // An award keeps the form in which it came first. 5 and 3 are added up in the plain list, and
    // type 203 comes in as an object and stays one when the 4 is added later.
    const Value merged = commonMod().mergeAwardList(awards, added);
    EXPECT_TRUE(same(merged, R"([[200,0,8],{"ItemType":203,"ItemId":0,"Count":1}])"));
    EXPECT_TRUE(same(commonMod().mergeAwardList(merged, Value::parse("[[203,0,4]]")),
        R"([[200,0,8],{"ItemType":203,"ItemId":0,"Count":5}])"));
    EXPECT_TRUE(same(awards, "[[200,0,5]]"));
    // The second merge raised the count to 5 in the merged list. The source must still say 1, so
    // the merge may not share its records.
    EXPECT_TRUE(same(added[2], R"({"ItemType":203,"ItemId":0,"Count":1})"));
}

TEST_F(CommonModTest, TapsAreOneSecondApart) {
    std::int64_t now = 1000;
    process<DeviceClock>().seconds = [&] { return now; };
    EXPECT_TRUE(commonMod().getLastTapCheck());
    EXPECT_FALSE(commonMod().getLastTapCheck());
    now = 1001;
    EXPECT_TRUE(commonMod().getLastTapCheck());
    // A clock that goes back must not lock the player out. Compared only as now minus last, 500
    // would be refused until the clock reached 1002.
    now = 500;
    EXPECT_TRUE(commonMod().getLastTapCheck()) << "the clock was set back";
}

TEST_F(CommonModTest, AServerIsNewForItsFirstDays) {
    setTable("ConfigEnvSet", R"({"OldServerOpenDays":3})");
    // The opening day is the first of the three, so the third begins at 2026-05-03 00:00:00. That
    // moment still counts as new and the next second does not.
    login({{"ServerOpeningDate", "2026-05-01"}}, "2026-05-03 00:00:00");
    EXPECT_TRUE(commonMod().isNewSever());
    EXPECT_FALSE(commonMod().isNewSever("2026-05-03 00:00:01"));
}

TEST_F(CommonModTest, APassIsMarkedWhileItsAwardsWait) {
    const Value rows = Value::parse("[{},{},{}]");
    struct Case {
        const char* card;
        bool isMarked;
    };
    // With lock 0 the free awards up to the level count: at level 2 one claim leaves one waiting.
    // With 15 the special awards of the reached levels count as well. With 16 the special awards
    // of all three rows count, even at level 1, so two claims are not enough. A lock of 9, which
    // is neither 0 nor one of the two given, marks the card by itself.
    for (auto [card, isMarked] : {Case{R"({"SpecialAwardLock":0,"ActiveLevel":2,"ActiveFreeAwardStat":[1,1]})", false},
             Case{R"({"SpecialAwardLock":0,"ActiveLevel":2,"ActiveFreeAwardStat":[1]})", true},
             Case{R"({"SpecialAwardLock":15,"ActiveLevel":1,"ActiveFreeAwardStat":[1]})", true},
             Case{R"({"SpecialAwardLock":15,"ActiveLevel":1,"ActiveFreeAwardStat":[1],"ActiveSpecialAwardStat":[1]})",
                 false},
             Case{R"({"SpecialAwardLock":16,"ActiveLevel":1,"ActiveSpecialAwardStat":[1,1]})", true},
             Case{R"({"SpecialAwardLock":16,"ActiveLevel":1,"ActiveSpecialAwardStat":[1,1,1]})", false},
             Case{R"({"SpecialAwardLock":9})", true}})
        EXPECT_EQ(passCardMod().checkPassCardRedStatus(Value::parse(card), rows, {15, 16}), isMarked) << card;
    EXPECT_FALSE(passCardMod().checkPassCardRedStatus({}, rows, {15, 16}));
}

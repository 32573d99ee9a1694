/*
 * Checks what ministerGrowthMod() says a minister can do next: gain levels, ranks and grades,
 * grow, learn skills, raise guards or break through. The tests fill the price tables, then run a
 * row of cases, each with a new login. loginWith() puts minister 4 into the wanted group and hands
 * out the items; isReady() picks a single flag out of ministerCanBreak(). Many cases sit right at
 * a limit, one item or point apart.
 */
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterGrowthMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"

namespace {
class MinisterReadinessTest : public ClientTest {
protected:
    // One minister, 4, of this group
    void loginWith(int group, const char* minister, int strengthenLv = 0, const char* items = "[]") {
        // A strengthening takes five of item 70. Talent 3, due at 10, is already learned below, so
        // only talent 1, due at 97, can still wait.
        setTable("TcMinisterGroup", R"([{"MinisterId":4,"StrengthenLvLimit":100,"NeedItem":[3,70,5],
            "TalentUnlock":{"97":1,"10":3}}])");
        dataMod().getTcData("TcMinisterGroup")[1].set("GroupId", group);
        const Value record = Value::parse(minister), groups = Value::table();
        record.set("Id", 4);
        groups.set(
            std::to_string(group), {{"StrengthenLv", {{"4", strengthenLv}}}, {"Talent", {{"4", Value::list({3})}}}});
        login({{"TbMinister", Value::list({record})}, {"TbMinisterGroupData", groups}});
        for (Value item : Value::parse(items).items()) itemMod().addItemNum(item[1], item[2], item[3]);
    }
    static bool isReady(MinisterReadiness::Step kind) {
        // A missing flag has to fail the test, as a plain false would pass for "not ready".
        for (const auto& flag : ministerGrowthMod().ministerCanBreak(4).flags)
            if (flag.kind == kind) return flag.isReady;
        ADD_FAILURE() << "no flag of kind " << kind;
        return false;
    }
    const MinisterGrowthMod& growth = ministerGrowthMod();
};
}

TEST_F(MinisterReadinessTest, TenLevelsArePaidAtTheRatioOfTheRank) {
    Value levels = Value::table(), ofPrince = Value::table();
    for (int level = 1; level <= 30; ++level) {
        levels.push({{"Lv", level}, {"Cost", 2 * level + 1}});
        if (level <= 16) ofPrince.push({{"Lv", level}, {"Cost", 1}});
    }
    dataMod().getTcData().set("TcMinisterLevel", levels);
    dataMod().getTcData().set("TcCrownPrinceLv", ofPrince);
    setTable("TcMinisterRank", R"([{"Rank":1,"MaxLv":15,"LevelCostRatio":1.5}])");
    // Ten levels up from 5 are 6 to 15, with costs from 2 * 6 + 1 = 13 up to 31. Each is rounded
    // down by itself: 19 + 22 + ... + 46 = 325.
    const int cost = 325 - 30;    // the floors of 1.5 * 13, 15, ..., 31, less the experience
    struct Case {
        int id, level, silver;
        Value price;
    };
    // One silver too few gives no price, and from 6 the goal 16 lies above MaxLv 15. The prince
    // has a table of his own: 6 to 16 costs 10, less 30 experience makes -20, while from 7 there
    // is no row for 17. Minister 5 is not on the roster.
    for (const auto& [id, level, silver, price] : {Case{4, 5, cost, cost}, Case{4, 5, cost - 1, {}},
             Case{4, 6, 9999, {}}, Case{100, 6, 9999, 10 - 30}, Case{100, 7, 9999, {}}, Case{5, 5, 9999, {}}}) {
        login({{"TbMinister", Value::list({{{"Id", id == 5 ? 4 : id}, {"Rank", 1}, {"Lv", level}, {"Exp", 30}}})},
            {"TbResources", {{"Silvers", silver}}}});
        EXPECT_EQ(growth.checkMinisterUpgradeTenTimes(id), price) << id << " " << level << " " << silver;
    }
}

TEST_F(MinisterReadinessTest, RanksTakeItemsAndGradesTakeExploit) {
    setTable("TcMinisterRank", R"([{"Rank":1},{"Rank":2,"ItemCost":[[3,8,2],[3,9,1]]}])");
    setTable("TcMinisterGrade", R"([{"GradeLevel":1,"NeedExploit":0},{"GradeLevel":2,"NeedExploit":50}])");
    struct Case {
        const char *minister, *items;
        bool canRise, canConfer;
    };
    // Exploit 50 just meets the need of grade 2 and 49 does not; the second case also lacks item
    // 9. At the last rank and grade nothing is left to reach, whatever the player owns.
    for (const auto& [minister, items, canRise, canConfer] :
        {Case{R"({"Rank":1,"Grade":1,"Exploit":50})", "[[3,8,2],[3,9,1]]", true, true},
            Case{R"({"Rank":1,"Grade":1,"Exploit":49})", "[[3,8,2]]", false, false},
            Case{R"({"Rank":2,"Grade":2,"Exploit":99})", "[[3,8,2],[3,9,1]]", false, false}}) {
        loginWith(1, minister, 0, items);
        EXPECT_EQ(growth.ministerCanInvestiture(4), canRise) << minister;
        EXPECT_EQ(growth.ministerCanConfer(4), canConfer) << minister;
        EXPECT_EQ(growth.adjustAllMinistersConfer(), canConfer) << minister;
    }
    EXPECT_FALSE(growth.adjustAllMinistersConfer(1));
    EXPECT_FALSE(growth.ministerCanInvestiture(77));
}

TEST_F(MinisterReadinessTest, GrowthAndSkillsMakeAMinisterReady) {
    setTable("TcMinister", R"([{"Id":4,"GuardIdList":[7]}])");
    // After more successes than the table has rows for, the last row holds: 7 successes still need
    // 20.
    setTable("TcMinisterGrowPoint", R"([{"GrowTime":0,"NeedGrowPoint":10},{"GrowTime":1,"NeedGrowPoint":20}])");
    // A skill pays the row of its next level: 5 from level 1, 9 from level 2, nothing after 3.
    // With 9 points the skill flag is up; with 8 it is not, though canDevelop() is content with
    // the 5; 4 are too few for both.
    setTable("TcMinisterDrillSkillLevel", R"([{"Cost":1},{"Cost":5},{"Cost":9}])");
    setTable("TcMinisterGuard", R"([{"GuardId":7,"GuardLv":1,"NeedGuardSoul":3}])");
    struct Case {
        const char* minister;
        int souls;
        bool grows, learns, raises, develops;
    };
    for (const auto& [minister, souls, grows, learns, raises, develops] :
        {Case{R"({"GrowPoint":[9,20],"GrowSuccessTime":[0,7]})", 0, true, false, false, true},
            Case{R"({"GrowPoint":[9,19],"GrowSuccessTime":[0,1]})", 3, false, false, true, false},
            Case{R"({"DrillSkill":[1,2,3,1],"SkillPoint":9})", 0, false, true, false, true},
            Case{R"({"DrillSkill":[1,2,3,1],"SkillPoint":8})", 2, false, false, false, true},
            Case{R"({"DrillSkill":[1,2,3,1],"SkillPoint":4})", 2, false, false, false, false},
            Case{R"({"DrillSkill":[3,3],"SkillPoint":99,"GuardList":{"7":1}})", 9, false, false, false, false}}) {
        loginWith(0, minister);
        // loginWith() has just written a row for minister 4. Emptying the table leaves him without
        // a group, so the flags are the three below, in that order.
        setTable("TcMinisterGroup", "[]");
        itemMod().addItemNum(ITEMTYPE::GUARD_ITEM, 7, souls);
        const auto ready = growth.ministerCanBreak(4);
        // Guards do not count here: three souls are enough to raise one in the second case, yet
        // canBreak stays false.
        EXPECT_EQ(ready.canBreak, grows || learns) << minister;
        EXPECT_EQ(growth.canDevelop(4), develops) << minister;
        EXPECT_EQ(ready.flags, (std::vector<MinisterReadiness::Flag>{{MinisterReadiness::grow, grows},
                                   {MinisterReadiness::skill, learns}, {MinisterReadiness::guard, raises}}))
            << minister;
    }
    EXPECT_TRUE(growth.ministerCanBreak(77).flags.empty());
}

TEST_F(MinisterReadinessTest, AGroupedMinisterRisesWithItemsTalentsAndBreakThroughs) {
    setTable("TcMinisterBreakThrough",
        R"([{"MinisterId":4,"BreakThroughLv":1,"NeedStrengthenLv":96,"NeedItem":[[3,9,1]],"BreakThroughLvLimit":5}])");
    // Item 71 can stand in for 70, and each 72 can make up for one missing: 3 + 2 reach the 5
    // needed.
    setTable("TcItemConvertRule", R"([{"ItemType":3,"ItemId":70,"ReplaceItemList":[[3,71]],"NeedList":[[3,72,1]]}])");
    cfgManager()["versionUnlock"].set("900035", false);    // heroines stop at 90
    struct Case {
        int group, level;
        const char* items;
        bool isBound, canRise;
    };
    using enum MinisterReadiness::Step;
    for (const auto& [group, level, items, isBound, canRise] : {Case{1, 95, "[[3,70,5]]", false, true},
             Case{1, 95, "[[3,70,4]]", false, false}, Case{2, 95, "[[3,70,5]]", false, false},
             Case{2, 89, "[[3,70,5]]", false, true}, Case{1, 97, "[]", false, true},    // a talent waits
             Case{2, 96, "[[3,9,1]]", false, true}, Case{2, 95, "[[3,9,1]]", false, false},
             Case{1, 96, "[[3,9,1]]", false, false},    // no break-through in this group
             Case{5, 95, "[[3,70,3],[3,72,2]]", false, true}, Case{5, 95, "[[3,71,3],[3,72,2]]", false, false},
             Case{5, 95, "[[3,71,3],[3,72,2]]", true, true}, Case{5, 95, "[[3,70,3],[3,72,2]]", true, false},
             Case{1, 95, "[[3,70,3],[3,72,2]]", false, false}}) {
        // In group 5 the list decides which item counts: 70 for a minister who is not on it, 71
        // for one who is, with 72 filling the gap in both. Group 1 gets no such help and fails
        // with 3 + 2.
        cfgManager()["envset"]["OWL_LIST"].set("minister", isBound ? Value::list({4}) : Value::table());
        loginWith(group, "{}", level, items);
        EXPECT_EQ(isReady(group == 2   ? heroine
                          : group == 5 ? superheroine
                                       : grouped),
            canRise)
            << group << " " << level << " " << items << isBound;
    }
}

TEST_F(MinisterReadinessTest, ABreakThroughSaysWhatItLacks) {
    setTable("TcMinisterBreakThrough", R"([
        {"MinisterId":4,"BreakThroughLv":1,"NeedStrengthenLv":40,"BreakThroughLvLimit":2},
        {"MinisterId":4,"BreakThroughLv":2,"NeedStrengthenLv":60,"NeedItem":[[3,9,5]]}])");
    struct Case {
        int level, strengthenLv, items;
        bool isReady;
        const char* reason;
    };
    // From level 1 the second row applies, and Lv.60 is asked before the five items. Level 2 is
    // the last, so there is neither readiness nor a reason.
    for (const auto& [level, strengthenLv, items, isReady, reason] :
        {Case{1, 55, 5, false, "Reach Strengthen Lv.60 first."},
            Case{1, 60, 4, false, "Insufficient items for the break-through"}, Case{1, 60, 5, true, ""},
            Case{2, 99, 9, false, ""}}) {
        loginWith(2, "{}", strengthenLv);
        // Comes after the login, which brings a group record without a break-through.
        ministerMod().makeGroupOf(4).make("BreakThroughLv").set("4", level);
        itemMod().addItemNum(ITEMTYPE::SPECIAL_ITEM, 9, items);
        const auto answer = growth.checkBreakThroughStatus(4);
        EXPECT_EQ(answer.isReady, isReady) << level << " " << strengthenLv << " " << items;
        EXPECT_EQ(answer.reason, reason);
    }
    loginWith(2, "{}", 39);
    // With no break-through yet the first row applies, and 39 is one short of its 40.
    EXPECT_EQ(growth.getUnlockBreakThroughBtn(4).needStrengthenLv, 40);
    EXPECT_TRUE(growth.getUnlockBreakThroughBtn(5).isOpen) << "there is nothing to break through";
    EXPECT_EQ(growth.getMinisterBreakThroughLimit(4), 2);
    EXPECT_EQ(growth.getMinisterBreakThrough(5), 0);
}

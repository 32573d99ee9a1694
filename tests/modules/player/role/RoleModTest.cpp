/*
 * Covers the role's own data: identity, resources, power, levels and the delayed effects of a
 * level up. Most tests log in with just the fields they need, call the module and then read both
 * the stored value and the events raised. Some answers depend on earlier calls or on the timer, so
 * the steps within a test cannot be reordered freely.
 */
#include "modules/player/role/RoleMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "engine/Timer.h"
#include "modules/session/data/DataMod.h"

namespace {
class RoleTest : public ClientTest {
protected:
    // Power 11 + 22 + 33 + 44, all of it from ministers and heirs.
    void loginWithPower() {
        // Each value is the sum of the same place in both lists, such as 10 + 1 = 11 and 40 + 4 =
        // 44, and together they make 110.
        login(Value::parse(R"({"TbIndicators":{"Business":11,"Agricultural":22,"Political":33,"Military":44,
            "Comprehensive":110,"ByMinister":[10,20,30,40],"ByPrince":[1,2,3,4]}})"));
    }
    static Value gains(int business, int agriculture) { return Value::list({business, agriculture, 0, 0}); }
};
}

TEST_F(RoleTest, TheRoleCanBeAskedForBeforeALogin) {
    EXPECT_FALSE(roleMod().getRid());
    EXPECT_FALSE(roleMod().getNickName());
    // MonthRecharge beside TbRole wins over the one inside it, so 6 replaces 1. The IsAudit of
    // TbRole is not kept either.
    login({{"TbRole", {{"NickName", "Ann"}, {"IsAudit", true}, {"MonthRecharge", 1}}}, {"MonthRecharge", 6}});
    EXPECT_TRUE(same(roleMod().getRoleInfo(), R"({"NickName":"Ann","IsAudit":false,"MonthRecharge":6})"));
}

TEST_F(RoleTest, IsRecognisedByItsRoleOrElseByItsAccount) {
    login();
    EXPECT_TRUE(roleMod().judgeIsSelf("7"));
    // 8 is not this role, and an account named beside it does not change that.
    EXPECT_FALSE(roleMod().judgeIsSelf(8, "account"));
    EXPECT_FALSE(roleMod().judgeIsSelf({}, {})) << "an absent id is nobody's";
}

TEST_F(RoleTest, ResourcesChangeByTotalsAndAmounts) {
    enum Change { set, add, take };
    struct Case {
        Change change;
        int amount, left;
    };
    // Each case starts again from 300. Adding a negative amount may go below zero, 300 - 500 =
    // -200, but taking stops at 0.
    for (const auto& [change, amount, left] :
        {Case{set, 0, 0}, Case{add, 50, 350}, Case{add, -500, -200}, Case{take, 100, 200}, Case{take, 500, 0}}) {
        login({{"TbResources", {{"Silvers", 300}}}});
        Heard heard{"role_update_res"};
        if (change == set) roleMod().updateResource("Silvers", amount);
        else if (change == add) roleMod().addResource("Silvers", amount);
        else roleMod().minusResource("Silvers", amount);
        EXPECT_EQ(roleMod().getResource("Silvers"), left) << change << " " << amount;
        EXPECT_EQ(heard.take().size(), 1u);
    }
    // A resource that the login did not bring reads as 0.
    EXPECT_EQ(roleMod().getResource("Grains"), 0);
}

TEST_F(RoleTest, OnlyARiseOfPowerIsCelebrated) {
    loginWithPower();
    Heard heard{"role_update_comprehensive", "ui_update_welfare_btn_point"};
    // A gain of nothing raises no event at all.
    roleMod().addIndicators(gains(0, 0));
    EXPECT_TRUE(heard.take().empty());

    // 5 and 1 lift the total from 110 to 116, and both events follow.
    roleMod().addIndicators(gains(5, 1));
    EXPECT_EQ(roleMod().getIndicators("Business"), 16);
    EXPECT_EQ(heard.take(), (std::vector<std::string>{"role_update_comprehensive", "ui_update_welfare_btn_point"}));

    // The loss of 6 brings the total back to 110. The welfare event is missing, and the single
    // toast shows that the rise before it made none.
    roleMod().addIndicators(gains(-6, 0));
    EXPECT_EQ(roleMod().getIndicators("Comprehensive"), 110);
    EXPECT_EQ(heard.take(), std::vector<std::string>{"role_update_comprehensive"});
    EXPECT_EQ(toasts(), std::vector<std::string>{"National power -6"}) << "told to developers only";

    // Quiet drops the power event but still lets the welfare button refresh.
    roleMod().addIndicators(gains(1, 0), {.quiet = true});
    EXPECT_EQ(heard.take(), std::vector<std::string>{"ui_update_welfare_btn_point"});
}

TEST_F(RoleTest, NoPowerCountsBelowTheHighestOfTheSession) {
    login();
    // The module remembers the highest value so far, so the order matters: 90 is below 100 and
    // gives -1, an equal 100 still counts, and after 120 even 110 is too low.
    for (auto [power, answer] : {std::pair{100, 100}, {90, -1}, {100, 100}, {120, 120}, {110, -1}})
        EXPECT_EQ(roleMod().checkPower(power), answer) << power;
}

TEST_F(RoleTest, NewRoleBuffsReachTheMinistersAsTheReplySays) {
    login(Value::parse(R"({"TbMinister":[{"Id":3,"Attribute":[{"Base":5,"Buff":1},{"Base":5,"Buff":1}]}]})"));
    roleMod().updateMinisterBuff(3, Value::parse(R"([{"Buff":8},{}])"));
    // Lists count from 1, so this is the only minister. Buff 8 replaces 1 while Base stays, and
    // the empty entry leaves the second attribute alone. The total power is not worked out again
    // here.
    EXPECT_TRUE(
        same(dataMod().getRoleData("TbMinister")[1]["Attribute"], R"([{"Base":5,"Buff":8},{"Base":5,"Buff":1}])"));
    EXPECT_EQ(roleMod().getIndicators("Comprehensive"), 0);
}

TEST_F(RoleTest, TheLevelThatOpensTheChatOpensItSecondsLater) {
    setTable("ConfigEnvSet", R"({"MsgSendLimitRoleLv":5})");
    struct Case {
        int from, to;
        bool isHeld;
    };
    // With the limit at 5, chat is held back only when the step crosses it: 4 to 5 and 3 to 7 do,
    // 5 to 6 began beyond it and 3 to 4 ends before it.
    for (const auto& [from, to, isHeld] : {Case{4, 5, true}, Case{3, 7, true}, Case{5, 6, false}, Case{3, 4, false}}) {
        login({{"TbRole", {{"RoleLv", from}}}});
        roleMod().updateRoleInfo("RoleLv", to);
        EXPECT_EQ(roleMod().getBanChatFlag(), isHeld) << from << " " << to;
        // The time passes after the logout, and the flag has to be down by then so that it does
        // not reach the next case.
        logout();
        timer().advance(5000);
        EXPECT_FALSE(roleMod().getBanChatFlag());
    }
}

TEST_F(RoleTest, ALevelBeyondTheTableIsTheLastOne) {
    Value rows = Value::table();
    for (int level = 1; level <= 30; ++level) rows.push({{"Lv", level}, {"Name", "level " + std::to_string(level)}});
    dataMod().getTcData().set("TcRoleUpgrade", rows);
    struct Case {
        bool newLevels;
        int level, row;
        bool isLast;
    };
    // The table has 30 rows, but with switch 900037 off the levels end at 25, so level 30 gets row
    // 25. With it on, level 31 gets row 30. In both cases the row is marked as the last.
    for (const auto& [newLevels, level, row, isLast] : {Case{true, 7, 7, false}, Case{true, 30, 30, true},
             Case{true, 31, 30, true}, Case{false, 25, 25, true}, Case{false, 30, 25, true}}) {
        cfgManager()["versionUnlock"].set("900037", newLevels);
        const auto upgrade = roleMod().getRoleUpgrade(level);
        EXPECT_EQ(upgrade.row["Lv"], row) << newLevels << " " << level;
        EXPECT_EQ(upgrade.isLast, isLast) << newLevels << " " << level;
    }
    EXPECT_EQ(roleMod().getRoleLvName(3), "level 3");
}

TEST_F(RoleTest, TheAwardsOfALevelComeAfterItsShow) {
    login({{"TbRole", {{"RoleLv", 1}, {"RoleExp", 90}}}});
    Heard heard{"role_update_info", "role_hideitem_effect", "item_save"};
    int risen = 0;
    roleMod().roleLvUp([&] { ++risen; });
    answer(10104, Value::parse(R"({"Stat":0,"RoleLv":2,"RoleExp":0,"AwardList":[[200,0,50]]})"));
    EXPECT_EQ(risen, 1);
    EXPECT_EQ(roleMod().getRoleInfo("RoleExp"), 0);
    // Level and experience are stored and the callback has run, but neither the effect nor the
    // saving of items has been heard yet.
    EXPECT_EQ(heard.take(), (std::vector<std::string>{"role_update_info", "role_update_info"}));
    // Only now does the award [200,0,50] arrive, as 50 Silvers, after the effect event. Code that
    // runs in the callback cannot count on the awards yet.
    timer().advance(1375);
    EXPECT_EQ(heard.take().front(), "role_hideitem_effect");
    EXPECT_EQ(roleMod().getResource("Silvers"), 50);

    roleMod().roleLvUp([&] { ++risen; });
    // Any callback run here would raise risen to 2; a refusal shows its Info instead.
    answer(10104, {{"Stat", 5}, {"Info", "not yet"}});
    EXPECT_EQ(toasts().back(), "not yet");
    EXPECT_EQ(risen, 1);
}

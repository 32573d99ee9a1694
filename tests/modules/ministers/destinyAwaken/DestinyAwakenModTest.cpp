/*
 * Checks the client's arithmetic for a minister's destiny and awakening levels, and what server
 * replies do to the record held since the login. The fixture installs small tables whose totals
 * follow simple formulas, so the expected numbers can be worked out by hand. Pure calculations run
 * straight on the module, while cases that need a minister log in first, because the login fills
 * his record. Requests take one path: call the module, feed a reply through answer() under the
 * action's number, then read the record, the items and the events heard.
 */
#include "modules/ministers/destinyAwaken/DestinyAwakenMod.h"
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"

namespace {
class DestinyAwakenModTest : public ClientTest {
protected:
    // Twelve destiny levels of 10 each, and three awakening levels of minister 5, of which the last brings a star.
    DestinyAwakenModTest() {
        // Rows hold totals, not steps: level 3 has attributes [6,3] and the buff [9,1], level 4
        // has [8,4] and [12,2]. The second buff number is half the level in whole numbers, so it
        // rises at every other level, and the tests on gains depend on that.
        Value levels = Value::table();
        for (int level = 1; level <= 12; ++level)
            levels.push({{"Lv", level}, {"NeedExp", 10}, {"CumulativeAttribute", Value::list({level * 2, level})},
                {"CumulativeBuffList", Value::list({Value::list({level * 3, level / 2})})}});
        setTable("TcMinisterDestinyLv", levels.json().c_str());
        setTable("TcMinisterDestinyWakeLv", R"([
            {"MinisterId":5,"Lv":0,"CardColorId":1,"CumulativeAptitudeStar":[0,1,0,0],"CumulativeAptitude":[1,1,1,1]},
            {"MinisterId":5,"Lv":1,"CardColorId":1,"CumulativeAptitudeStar":[0,1,0,0],"CumulativeAptitude":[3,1,2,1],
             "NeedDestinyLv":4,"NeedItemList":[[3,7,2],[3,8,99]],"CumulativeBuffList":[[2,1]],
             "CumulativeAttribute":[5]},
            {"MinisterId":5,"Lv":2,"CardColorId":3,"CumulativeAptitudeStar":[0,1,2,0],"CumulativeAptitude":[3,1,2,1],
             "NeedDestinyLv":8,"CumulativeBuffList":[[9,1]],"CumulativeAttribute":[5]},
            {"MinisterId":100,"Lv":0},{"MinisterId":100,"Lv":1,"NeedDestinyLv":0}])");
    }
    void loginWith(int destinyLv, int awakening = 0, int exp = 0, int perceptions = 0) {
        login({{"TbMinister", Value::list({{{"Id", 5}, {"DestinyLv", destinyLv}, {"DestinyExp", exp},
                                  {"DestinyWakeLv", awakening}, {"Attribute", Value::list({{{"Base", 100}}})}}})}});
        roleMod().updateResource("Perceptions", perceptions);
    }
    static Value minister() { return ministerMod().getMinisterInfo(5); }

    DestinyAwakenMod& destiny = destinyAwakenMod();
};
}

TEST_F(DestinyAwakenModTest, ExperienceIsPreviewedLevelByLevel) {
    struct Case {
        int level, exp, added, addLv, endExp;
        std::int64_t missing;    // to the next level, 0 without one
        bool isMax;
    };
    // Each level costs 10. From level 0 with 9, adding 2 makes 11: one level, 1 left over and 9
    // missing. From level 10, adding 27 reaches 12 and drops the surplus of 7. A start at 12 still
    // adds up, 1 + 2 = 3, but isMax stays false.
    for (const auto& [level, exp, added, addLv, endExp, missing, isMax] :
        {Case{3, 4, 5, 0, 9, 1, false}, Case{3, 0, 20, 2, 0, 10, false}, Case{0, 9, 2, 1, 1, 9, false},
            Case{10, 0, 19, 1, 9, 1, false}, Case{10, 0, 27, 2, 0, 0, true}, Case{12, 1, 2, 0, 3, 0, false}}) {
        const DestinyAwakenMod::Preview preview = destiny.addDestinyExpResult(level, exp, added);
        EXPECT_EQ(preview.addLv, addLv) << level << " + " << added;
        EXPECT_EQ(preview.endLv, level + addLv);
        EXPECT_EQ(preview.endExp, endExp);
        EXPECT_EQ(preview.maxFlag, isMax);
        EXPECT_EQ(preview.next ? preview.next->needExp : 0, missing);
        EXPECT_EQ(preview.next ? preview.next->row["Lv"] : Value(), missing ? Value(level + addLv + 1) : Value());
    }
    // 25 is more than the step from level 11 needs; what is missing stops at 0 instead of turning
    // into -15.
    EXPECT_EQ(destiny.getNextDestinyLvNeedExp(11, 25)->needExp, 0);
    EXPECT_FALSE(destiny.getNextDestinyLvNeedExp(12, 0));
}

TEST_F(DestinyAwakenModTest, TenLevelsHaveOnePrice) {
    // Ten levels cost 100, less the 4 already earned, which gives 96. From level 2 they end
    // exactly at 12; from level 3 just nine remain, so even 500 gets no price.
    for (auto [level, perceptions, price] :
        {std::tuple(2, 96, Value(96)), {2, 95, Value()}, {3, 500, Value()}, {0, 500, Value(96)}}) {
        loginWith(level, 0, 4, perceptions);
        EXPECT_EQ(destiny.destinyTenUpgrade(5), price) << level << " with " << perceptions;
    }
    EXPECT_FALSE(destiny.destinyTenUpgrade(6));
}

TEST_F(DestinyAwakenModTest, ALevelGainsWhatItsTotalsHaveMore) {
    using Buff = DestinyGains::Buff;
    loginWith(1);
    // Level 1 has no row below it, so its whole total [3,0] is the gain. The step to level 2 is
    // [6,1] less [3,0].
    EXPECT_EQ(destiny.destinyLvAddValue(5, DestinyAwakenMod::thisLevel), (Buff{3, 0}));
    EXPECT_EQ(destiny.destinyLvAddValue(5, DestinyAwakenMod::nextLevel), (Buff{3, 1}));
    // Levels 2 and 3 share the second number, 2 / 2 and 3 / 2 both being 1. The first number
    // rising from 6 to 9 is not enough for a true status.
    EXPECT_FALSE(destiny.destinyNextLvBuffStatus(3));
    EXPECT_EQ(destiny.getDestinyNextLvAddFixedValue(4), (DestinyGains::Numbers{2, 1, 0, 0}));
    // The argument is the level reached: level 3 adds up to 6 + 3 = 9, level 4 to 8 + 4 = 12. The
    // percentages below go from 1 to 2 in the same step.
    EXPECT_EQ(destiny.getDestinyAttributeAll(4), std::pair(9.0, 12.0));
    EXPECT_EQ(destiny.getDestinyAttributePercent(4, 1), std::pair(1.0, 2.0));

    // Awakening 2 has [9,1] after [2,1], a gain of 7 with the second number unchanged, hence the
    // false status for it. Awakening 1 follows a row without buffs and gets true.
    EXPECT_EQ(destiny.wakeNextLvAddValue(5, 2)[0], (Buff{7, 0}));
    EXPECT_TRUE(destiny.wakeNextLvBuffstatus(5, 1));
    EXPECT_FALSE(destiny.wakeNextLvBuffstatus(5, 2));
    EXPECT_FALSE(destiny.wakeNextLvCardChangestatus(5, 1));
    EXPECT_TRUE(destiny.wakeNextLvCardChangestatus(5, 2));
    EXPECT_FALSE(destiny.wakeNextLvAddAttributestatus(5, 2));
    // From [1,1,1,1] to [3,1,2,1] both the first and the third aptitude rise; the result is the
    // last of them, counted from 1.
    EXPECT_EQ(destiny.wakeNextLvAddAptitudeIndex(5, 1), 3);
    EXPECT_EQ(destiny.getMinisterCardColorId(5, 2), 3);
    EXPECT_FALSE(destiny.getMinisterCardColorId(5, 3));
}

TEST_F(DestinyAwakenModTest, StarsComeWithSomeAwakenings) {
    // Awakening 1 repeats the stars of level 0, hence index 0. Awakening 2 lifts the third from 0
    // to 2.
    EXPECT_EQ(destiny.wakeNextLvAddIndex(5, 1), std::pair(0, 0.0));
    EXPECT_EQ(destiny.wakeNextLvAddIndex(5, 2), std::pair(3, 2.0));
    // The stars sum to 1 before and to 3 after, and the pair holds the old sum and the 2 added.
    // The two sums below are those of a single row: 0 + 1 + 2 and 3 + 1 + 2 + 1.
    EXPECT_EQ(destiny.awakenAddStars(5, 2), std::pair(1.0, 2));
    EXPECT_EQ(destiny.awakenAddAptitude(5, 2, DestinyGains::stars), 3);
    EXPECT_EQ(destiny.awakenAddAptitude(5, 1, DestinyGains::aptitude), 7);
    EXPECT_TRUE(destiny.getHaveAddStarsStatus(5, 1));
    EXPECT_FALSE(destiny.getHaveAddStarsStatus(5, 2));
    // Minister 100 gets 1 although his rows name no stars; 6 has no rows at all and gets 0.
    for (auto [minister, level, levels] : {std::tuple(5, 0, 2), {5, 1, 1}, {5, 2, 0}, {100, 0, 1}, {6, 0, 0}})
        EXPECT_EQ(destiny.awakenAddStarNeedNum(minister, level), levels) << minister << " from " << level;

    // The minister's own [1,0,1,0] and the [0,1,2,0] of awakening 2 are added place by place.
    setTable("TcMinister", R"([{"Id":5,"AptitudeStar":[1,0,1,0]}])");
    loginWith(8, 2);
    EXPECT_TRUE(same(ministerCfgMod().getMinisterShowStarCfg(5), "[1,1,3,0]"));
}

TEST_F(DestinyAwakenModTest, AMinisterAwakensWithDestinyAndItems) {
    struct Case {
        int destinyLv, awakening, items;
        std::pair<bool, std::int64_t> need;
        bool canWake;
    };
    // Awakening 1 needs destiny 4 and two of item 7; the 99 of item 8 in its second entry are
    // missing in each case and do not matter. At awakening 2, the last, the need is still measured
    // against its own row, 8 - 6 = 2, but nothing is left to awaken to.
    for (const auto& [destinyLv, awakening, items, need, canWake] :
        {Case{4, 0, 2, {true, 0}, true}, Case{4, 0, 1, {true, 0}, false}, Case{1, 0, 2, {false, 3}, false},
            Case{8, 2, 2, {true, 0}, false}, Case{6, 2, 2, {false, 2}, false}}) {
        loginWith(destinyLv, awakening);
        // Comes after the login, which starts with no items; otherwise the second case would hold
        // 2 + 1 and could awaken.
        itemMod().addItemNum(3, 7, items);
        EXPECT_EQ(destiny.needDestinyUpgradeNum(5), need) << destinyLv << " at " << awakening;
        EXPECT_EQ(destiny.getMinisterCanWake(5), canWake) << destinyLv << " at " << awakening;
        EXPECT_EQ(destiny.getDestinyBoardRed(), canWake);
    }
    login(Value::parse(R"({"TbMinister":[{"Id":100,"DestinyLv":9},{"Id":6,"DestinyLv":9}]})"));
    EXPECT_TRUE(destiny.getMinisterCanWake(100));
    EXPECT_FALSE(destiny.getMinisterCanWake(6)) << "he has no awakening levels";
    EXPECT_FALSE(destiny.getDestinyBoardRed()) << "the crown prince has a board of his own";
}

TEST_F(DestinyAwakenModTest, ARiseChangesTheRecordOnceWithItsBuffs) {
    loginWith(3, 0, 4, 70);
    itemMod().addItemNum(3, 7, 5);
    itemMod().addItemNum(3, 8, 5);
    Heard heard{"minister_destiny_levelUp", "minister_wake_up", "minister_awake_tab_red_point"};
    std::size_t before = 0;
    // take() empties what was heard, so this counts the events sent before the callback ran, and a
    // later take() counts those sent after it. That pins the callback between the two events.
    const auto keep = [&](Value) { before = heard.take().size(); };
    destiny.ministerDestinyUpgrade(10, 5, keep);
    // By the table 4 + 10 would leave 4 experience, but the reply says 1 and the record must
    // follow the reply.
    EXPECT_TRUE(same(answer(11030, Value::parse(R"({"Stat":0,"DestinyLv":4,"DestinyExp":1,"FightPower":9,
        "RemainPerception":60,"Attribute":[{"Base":100,"Destiny":8,"Buff":2}],"RoleBuff":{"21":[50,0]}})")),
        R"({"ActionId":11030,"UpgradeCount":10,"MinisterId":5})"));
    EXPECT_EQ(before, 1u);
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_EQ(roleMod().getResource("Perceptions"), 60);
    // The indicator moves by the change of the attribute's sum: 100 + 8 + 2 less the old 100.
    EXPECT_EQ(roleMod().getIndicators("Business"), 10);
    EXPECT_EQ(minister()["Attribute"][1]["Buff"], 2) << "the reply's attributes are final";
    EXPECT_EQ(minister()["DestinyLv"], 4);
    EXPECT_EQ(minister()["DestinyExp"], 1);

    // This reply has no DestinyLv, so the level 4 from the rise above must survive the merge.
    destiny.ministerDestinyWakeUpgrade(5, keep);
    answer(11031, Value::parse(R"({"Stat":0,"DestinyWakeLv":1,"Aptitude":[{"Base":3}],
        "RemainItemList":[{"ItemType":3,"ItemId":7,"Count":1},{"ItemType":3,"ItemId":8,"Count":1}]})"));
    EXPECT_EQ(minister()["DestinyWakeLv"], 1);
    EXPECT_EQ(minister()["DestinyLv"], 4);
    EXPECT_EQ(minister()["Aptitude"][1]["Base"], 3);
    EXPECT_EQ(itemMod().getItemNum(3, 7), 1);
    EXPECT_EQ(itemMod().getItemNum(3, 8), 5) << "only the first is taken";

    // Drops the events of the successful awakening, so that the empty check below speaks for the
    // refused one alone. The refusal carries a DestinyWakeLv of 2 that must not reach the record.
    heard.take();
    destiny.ministerDestinyWakeUpgrade(5, keep);
    answer(11031, {{"Stat", 4}, {"Info", "too few"}, {"DestinyWakeLv", 2}});
    EXPECT_EQ(toasts(), std::vector<std::string>{"too few"});
    EXPECT_TRUE(heard.take().empty());
    EXPECT_EQ(minister()["DestinyWakeLv"], 1);
}

TEST_F(DestinyAwakenModTest, AnAwardOfPerceptionsRaisesItsMinister) {
    loginWith(3);
    // The minister's new state travels in Extra and is merged like a reply: 103 less 100 raises
    // the indicator by 3.
    itemMod().saveAward({{"ItemType", ITEMTYPE::PERCEPTION_EXP}, {"ItemId", 1}, {"Count", 5},
        {"Extra", Value::parse(R"({"MinisterId":5,"DestinyLv":5,"Attribute":[{"Base":100,"Destiny":3}]})")}});
    EXPECT_EQ(minister()["DestinyLv"], 5);
    EXPECT_EQ(roleMod().getIndicators("Business"), 3);
}

TEST_F(DestinyAwakenModTest, TheListsOrderIsKeptForEachPlayer) {
    login();
    destiny.saveMinsiterListSortType(3);
    EXPECT_EQ(destiny.getMinisterListSortType(), 3);
    // The player has to change before the login, which then runs as player 8, for whom no order
    // was saved.
    role = 8;
    login();
    EXPECT_FALSE(destiny.getMinisterListSortType());
}

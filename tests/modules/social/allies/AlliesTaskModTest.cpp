/*
 * Checks how tasks and team scores are judged against the tables fetched by 18772. The fixture
 * loads these once per test; the getters then sort a task's rows into steps, and an affair's rows
 * into award stages. A stage's awards also depend on the player's country and buff, which come
 * from alliesMod, and on the affair, which is either passed in or taken from the chosen level in
 * alliesCopyMod.
 */
#include "modules/social/allies/AlliesTaskMod.h"

#include "modules/social/allies/AlliesCopyMod.h"
#include "modules/social/allies/CitizenTest.h"
#include "modules/social/hasFields.h"

namespace {
class AlliesTaskModTest : public CitizenTest {
protected:
    // The rows come out of order on purpose, targets 30, 10, 20 and then 200, 50, 100, so results
    // that relied on the server's order would fail. Rows that share a TaskId are steps of one
    // task. The last affair row has neither PlaceAward nor Donate and must still count as a stage.
    AlliesTaskModTest() {
        takeAlliesData();
        tasks().askAlliesDailyTaskTcData({});
        EXPECT_TRUE(hasFields(agree(18772, R"({"CrossAlliesCopyTaskList":[
            {"TaskId":1,"TaskType":5,"TaskTarget":30,"TaskScore":3},{"TaskId":1,"TaskType":5,"TaskTarget":10,"TaskScore":1},
            {"TaskId":1,"TaskType":5,"TaskTarget":20,"TaskScore":2},{"TaskId":2,"TaskType":1,"TaskTarget":2,"TaskScore":7},
            {"TaskId":3,"TaskType":3,"TaskTarget":4,"TaskScore":9},{"TaskId":3,"TaskType":3,"TaskTarget":1,"TaskScore":8},
            {"TaskId":4,"TaskType":9,"TaskTarget":0,"TaskScore":5}],
            "CrossAlliesCopyAffairList":[{"AffairId":11,"TaskTarget":200,"PlaceAward":[[3,1,3]],"Donate":10},
            {"AffairId":11,"TaskTarget":50,"PlaceAward":[[3,1,1]],"Donate":0},{"AffairId":11,"TaskTarget":100}]})"),
            "{}"));
    }
    static AlliesTaskMod& tasks() { return alliesTaskMod(); }
};
}

TEST_F(AlliesTaskModTest, AStageTaskScoresByItsHighestStepAndAConditionByItsLowest) {
    struct Case {
        int task;
        const char *minister, *result;
    };
    // Task 1 has the steps 10, 20 and 30: a power of 25 passes two of them and scores 2, and 30
    // itself passes the third. Task 3 has rows for 4 and 1, and the lowest alone decides, so
    // Special 1 scores 8 while Special 4 scores nothing. Rank, in contrast, may exceed its target:
    // 3 passes where 2 is asked. An unknown kind or task counts as unfinished, not as an error.
    for (const Case& c : {Case{1, R"({"FightPower":25})", R"({"finishTaskIndex":2,"getScore":2})"},
             Case{1, R"({"FightPower":5})", R"({"finishTaskIndex":0,"getScore":0})"},
             Case{1, R"({"FightPower":30})", R"({"finishTaskIndex":3,"getScore":3})"},
             Case{2, R"({"Rank":3})", R"({"finishTasFlag":true,"getScore":7})"},
             Case{2, R"({"Rank":1})", R"({"finishTasFlag":false,"getScore":0})"},
             Case{3, R"({"Special":1})", R"({"finishTasFlag":true,"getScore":8})"},
             Case{3, R"({"Special":4})", R"({"finishTasFlag":false,"getScore":0})"},
             Case{4, "{}", R"({"finishTasFlag":false,"getScore":0})"},
             Case{99, "{}", R"({"finishTasFlag":false,"getScore":0})"}})
        EXPECT_TRUE(same(tasks().getTaskCompletion(Value::parse(c.minister), c.task), c.result))
            << c.task << c.minister;
    const Value own = alliesCopyMod().getLocalMinisterInfo(1);
    // The login gave this minister a rank but no Special or Rarity; those two are filled in from
    // elsewhere.
    EXPECT_TRUE(own["Rank"] == 2 && own["Special"] == 1 && own["Rarity"] == 4);
    EXPECT_EQ(own["CurrentCostume"].json(), "{}");
}

TEST_F(AlliesTaskModTest, ASeatShowsItsTasksByKind) {
    // Task 1 goes to the stages, tasks 3 and 2 to the conditions in the order given. The unknown
    // 99 is dropped without leaving a gap, so task 2 stands second.
    const Value seat = tasks().getOneRoleTaskInfo(Value::list({3, 1, 99, 2}));
    EXPECT_TRUE(seat["StageList"].size() == 1 && seat["ConditionList"][2]["TaskId"] == 2);
    EXPECT_TRUE(seat["StageList"][1]["MinTarget"] == 10 && seat["StageList"][1]["MaxTarget"] == 30);
    EXPECT_TRUE(seat["ShowSpecial"] == 4 && seat["ShowRarity"] == 1);
    EXPECT_EQ(tasks().getSpecName(1, 2), "Magistrate");
    EXPECT_EQ(tasks().getSpecName(3, 4), "Military");
    EXPECT_EQ(tasks().getSpecName(4, 3), "Common");
    // For this kind the target is a plain number and is its own name.
    EXPECT_EQ(tasks().getSpecName(5, 30), "30");
}

TEST_F(AlliesTaskModTest, ATeamsScoreReachesTheLastStageBelowIt) {
    alliesCopyMod().updateAlliesDailyData(Value::parse(R"({"CopeDailyCfg":{"1":[{"AffairId":11}]}})"));
    alliesCopyMod().setChooseCopyLevel(1);
    struct Case {
        int score, index;
        const char *stage, *name;
    };
    // A stage holds its own threshold and the next one, then its awards. A score of 150 lies in
    // [100,200], while the last stage has no successor and repeats itself as [200,200]. The
    // threshold itself counts: 50 reaches stage 1, 49 reaches none. A donation of 10 is appended
    // as an award of its own, a donation of 0 is not.
    for (const Case& c : {Case{49, 0, "{}", ""}, Case{50, 1, "[[50,100],[[3,1,1]]]", "Fair"},
             Case{150, 2, "[[100,200],[]]", "Good"}, Case{250, 3, "[[200,200],[[3,1,3],[9015,1,10]]]", "Excellent"}}) {
        EXPECT_EQ(tasks().getTeamScoreGetAwardStage(c.score).index, c.index);
        EXPECT_TRUE(same(tasks().getTeamScoreGetAwardStage(c.score).stage, c.stage));
        EXPECT_EQ(tasks().getTeamScoreGetAwardName(c.score), c.name);
        // The variant that takes its thresholds as a list gives no value below the first one,
        // which is read here as 0.
        EXPECT_EQ(tasks().getTeamScoreGetAwardName2(c.score, Value::list({50, 100, 200})).value_or(0), c.index);
    }
}

TEST_F(AlliesTaskModTest, TheDonationIsRaisedOnlyInACountryThatIsNotNeutral) {
    struct Case {
        int country;
        double buff, donation;
    };
    // The donation is 10 times the buff, so 1.25 gives 12.5. A buff below 1 does not lower it, and
    // country 8, of type 2, gets the plain 10.
    for (const Case& c : {Case{2, 2, 20}, Case{2, 1.25, 12.5}, Case{8, 2, 10}, Case{2, 0.5, 10}}) {
        alliesCopyMod().cleanAlliesDailyCopyData();
        alliesMod().updateAlliesRoleData({{"CountryId", c.country}, {"Buff", c.buff}});
        // The affair is named outright, so it is found although the day was just cleaned and no
        // level is chosen.
        const Value awards = tasks().getTeamScoreGetAwardStage(200, 11).stage[2];
        // The donation is appended to a copy of the awards. Appended to the table's own list, it
        // would pile up with every call and the size would pass 2.
        EXPECT_EQ(awards.size(), 2) << "the table's own list has not grown";
        EXPECT_EQ(awards[2][3], c.donation);
    }
}

TEST_F(AlliesTaskModTest, TheTablesAreFetchedOnceAndLastUntilTheLogin) {
    // A new full reply must not cost the tables. While they are held, asking again sends nothing
    // and does not run the callback either.
    takeAlliesData();
    tasks().askAlliesDailyTaskTcData([](Value) { ADD_FAILURE(); });
    EXPECT_FALSE(isAsked(18772));
    EXPECT_TRUE(tasks().getTaskWithTaskId(1));
    login();
    EXPECT_FALSE(tasks().getTaskWithTaskId(1));
    tasks().askAlliesDailyTaskTcData({});
    EXPECT_TRUE(isAsked(18772));
}

/*
 * Follows quests from dispatch to collection, with the speed-ups, levels and tasks that go with
 * them. Whether a quest waits, runs or is over is worked out from its times and the clock, so a
 * test controls it through the quest arrays alone. Replies change the stored quests and move the
 * task counters, while new end times from a speed-up may be held back until the screen has shown
 * them. Several tests alter a number after sending, because what counts is the number in the
 * request.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolQuestMod.h"
#include "PatrolTest.h"
#include "engine/HeldBack.h"
#include "enum/CROSS_PATROL.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolCultivateMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolTaskMod.h"

using namespace CROSS_PATROL::QUEST_STATUS;

namespace {
class CrossPatrolQuestModTest : public PatrolTest {
protected:
    CrossPatrolQuestModTest() {
        setTable("ConfigEnvSet", R"({"CrossPatrolQuestSort":[1,3,2]})");
        setTable("TcCrossPatrolQuestLv", R"([{"QuestLv":1,"QuestExp":0},{"QuestLv":2,"QuestExp":30}])");
    }

    // Quests 1 to `count`, which all began at 20:00.
    static Value questsUntil(const char* end, int count) {
        const Value list = Value::table();
        // A quest is an array: the id first, the start fourth and the end fifth.
        for (int id = 1; id <= count; id++) list.push(Value::list({id, 1, 1, "2026-05-02 20:00:00", end}));
        return list;
    }

    // Sends a speed-up, answers it and hands the times still held back to the caller. The answer
    // has to come before the return, as the callback writes into a local. A caller that drops the
    // result has the times applied at once, because HeldBack applies them at the latest when it is
    // destroyed.
    HeldBack speedUp(const char* end, int count) {
        HeldBack rest;
        quests.getCrossPatrolUseSpeedUpItem([&](Value, Value, HeldBack given) { rest = std::move(given); });
        answer(22765, {{"Stat", 0}, {"ChangeQuests", questsUntil(end, count)}});
        return rest;
    }

    static std::int64_t counted(int taskType) {
        return crossPatrolTaskMod().getCrossPatrolSubTaskAchieveData(taskType);
    }

    CrossPatrolQuestMod& quests = crossPatrolQuestMod();
};
}

TEST_F(CrossPatrolQuestModTest, AQuestWaitsRunsAndEndsByTheClock) {
    // The clock stands at 20:30:00. Quest 1 starts a second later and waits even though its end
    // has passed, quest 2 starts right now, and quest 3 ends right now and can be collected. Quest
    // 6 is not stored but within CurrentQuestId, so it is finished; 7 lies beyond it and was never
    // sent.
    setOwn(R"({"CurrentQuestId":6,"Quests":[[1,1,1,"2026-05-02 20:30:01","2026-05-02 20:00:00"],
        [2,1,1,"2026-05-02 20:30:00","2026-05-02 20:31:00"],[3,1,1,"2026-05-02 20:00:00","2026-05-02 20:30:00"]]})");
    for (const auto& [id, status, left] :
        {std::tuple{1, ON_LINE, 1}, {2, DOING, 60}, {3, END_AWARD, 0}, {6, END, 0}, {7, NO_DISPATCH, 0}}) {
        EXPECT_EQ(quests.getCrossPatrolQuestStatus(id).stage, status) << id;
        EXPECT_EQ(quests.getCrossPatrolQuestStatus(id).left, left) << id;
    }
    // Quests 1 and 2, the waiting one included.
    EXPECT_EQ(quests.getCrossPatrolNoOverNum(), 2);
    EXPECT_TRUE(quests.getCrossPatrolOneKeyAwardShowFlag());
}

TEST_F(CrossPatrolQuestModTest, ShowsWhatIsNotCollectedAndFiveAhead) {
    // The second number runs through the configured cycle 1, 3, 2 and starts over at quest 4.
    EXPECT_TRUE(same(quests.getCrossPatrolQuestShowData(), "[[1,1,1],[2,3,1],[3,2,1],[4,1,1],[5,3,1]]"));
    setOwn(R"({"CurrentQuestId":7,"Quests":[[5],[7]]})");
    // Quest 6 is collected and missing. Five quests follow the current one, 8 to 12.
    EXPECT_EQ(column(quests.getCrossPatrolQuestShowData(), 1), "5 7 8 9 10 11 12");
    // The distance counts from the current quest 7, so 9 is two away and anything up to 7 is zero.
    for (const auto& [id, moves] : {std::pair{5, 0}, {6, 0}, {9, 2}})
        EXPECT_EQ(quests.getCrossPatrolDispatchedNeedMoveNum(id), moves) << id;

    setTable("ConfigEnvSet", "{}");
    // Quests 5 and 7 are still stored, which with five ahead makes seven rows. Walking up to such
    // an id one by one would never end in reasonable time.
    setOwn(R"({"CurrentQuestId":9000000000000000})");
    EXPECT_EQ(column(quests.getCrossPatrolQuestShowData(), 2), "- - - - - - -") << "no cycle, and no long count";
}

TEST_F(CrossPatrolQuestModTest, TheTopLevelNeedsItsOwnExperience) {
    for (const auto& [experience, level] : {std::pair{29, 1}, {30, 2}}) {
        crossPatrolMod().setRoleData({{"QuestExp", experience}});
        EXPECT_EQ(quests.getCrossPatrolQuestLv(), level);
        // At the top there is no next level, so the figure stays at the top level's own 30.
        EXPECT_EQ(quests.getCrossPatrolUpdateNeedExp(), 30);
        EXPECT_EQ(quests.getCrossPatrolFullFlag(), level == 2);
    }
}

TEST_F(CrossPatrolQuestModTest, ADispatchAddsEachQuestOnce) {
    quests.getCrossPatrolDispatchInfo(2, {});
    EXPECT_TRUE(asks(agree(22761, R"({"VitUseCount":2,"AddQuests":[[1],[2]]})"), R"({"ActivityId":31,"Num":2})"));
    // These two fields make the next request carry UsePrivilege.
    setOwn(R"({"JoinStatus":true,"RechargeUnlockType":29})");
    quests.getCrossPatrolDispatchInfo(1, {});
    // Quest 3 comes in the full list and again among the added ones, and must be stored once. The
    // reply has no VitUseCount, so the 2 from before remains.
    EXPECT_TRUE(agree(22761, R"({"Quests":[[1],[2],[3]],"AddQuests":[[3]]})")["UsePrivilege"]);
    EXPECT_EQ(column(own()["Quests"], 1), "1 2 3");
    EXPECT_EQ(own()["VitUseCount"], 2);
    EXPECT_EQ(seasonMod().getSecondStageStatus(2037, "nowProgressValue"), 2);
}

TEST_F(CrossPatrolQuestModTest, CollectingRemovesCountsAndKeepsTheFeatFromBefore) {
    setOwn(R"({"Quests":[[1],[2],[3],[4]],"CrossPatrolMinisters":[{"MinisterId":1,"Feat":10}]})");
    quests.getCrossPatrolSubQuestAward(2, {});
    // A single collection names ids in RemoveQuest, collecting all names whole quests in
    // RemoveQuests. Two awards of the same item add up to 5.
    agree(22762, R"({"RemoveQuest":[2],"AwardList":[[37,39,2],[37,39,3]],
        "MinisterList":[{"MinisterId":1,"Feat":15},{"MinisterId":2,"Feat":5}]})");
    EXPECT_EQ(held(eventItem, 39), 5);
    // oldFeat is the 10 stored before the reply overwrote it; minister 2 was unknown until then
    // and has none.
    EXPECT_TRUE(same(crossPatrolCultivateMod().getCrossPatrolShowMinisterFeatData(),
        R"([{"MinisterId":2,"Feat":5},{"MinisterId":1,"Feat":15,"oldFeat":10}])"));
    quests.getCrossPatrolSubQuestAward(1, {});
    agree(22762);
    EXPECT_EQ(counted(2), 1) << "nothing was named as collected";
    quests.getCrossPatrolAllQuestAward({});
    agree(22763, R"({"RemoveQuests":[[1],[4]]})");
    EXPECT_EQ(column(own()["Quests"], 1), "3");
    EXPECT_EQ(counted(2), 3);
    quests.getCrossPatrolAllQuestAward({});
    // The reply brings its own counter of 4, which is taken as it is. Counting the removed quest
    // on top would give 5.
    agree(22763, R"({"RemoveQuests":[[3]],"PatrolTasks":[{"TaskType":2,"AchieveData":4}]})");
    EXPECT_EQ(counted(2), 4) << "the server has counted";
}

TEST_F(CrossPatrolQuestModTest, TheLastFiveSpedUpQuestsWaitForTheirShow) {
    const char *const late = "2026-05-02 23:00:00", *const over = "2026-05-02 20:10:00";
    crossPatrolMod().setRoleData({{"CurrentQuestId", 7}, {"Quests", questsUntil(late, 7)}});
    {
        // All seven quests are now over, but only 1 and 2 are changed at once; 3 to 7 keep their
        // late end as long as rest holds the new times.
        const HeldBack rest = speedUp(over, 7);
        EXPECT_EQ(quests.getCrossPatrolQuestStatus(2).stage, END_AWARD);
        EXPECT_EQ(quests.getCrossPatrolNoOverNum(), 5);
        // Quest 3 is shown on its own, which leaves four. The end of the block destroys rest and
        // applies the others.
        quests.setCrossPatrolQuestData(questsUntil(over, 3)[3]);
        EXPECT_EQ(quests.getCrossPatrolNoOverNum(), 4);
    }
    EXPECT_EQ(quests.getCrossPatrolNoOverNum(), 0) << "at the latest when the screen goes";
}

TEST_F(CrossPatrolQuestModTest, HeldBackTimesNeverReplaceNewerOnes) {
    crossPatrolMod().setRoleData({{"Quests", questsUntil("2026-05-02 23:00:00", 2)}});
    HeldBack first = speedUp("2026-05-02 22:00:00", 2);
    // The result is dropped, so quest 1 gets 21:00 right away. Applying the older times afterwards
    // may still move quest 2 to 22:00, but must leave quest 1 alone.
    speedUp("2026-05-02 21:00:00", 1);
    first.apply();
    EXPECT_EQ(column(own()["Quests"], 5), "2026-05-02 21:00:00 2026-05-02 22:00:00");
}

TEST_F(CrossPatrolQuestModTest, ASpeedUpCountsWhatWasSent) {
    setOwn(R"({"useSpeedNum":3})");
    quests.getCrossPatrolUseSpeedUpItem({});
    // A refusal keeps the chosen 3, which the next request sends again.
    refuse(22765);
    quests.getCrossPatrolUseSpeedUpItem({});
    setOwn(R"({"useSpeedNum":9})");
    EXPECT_EQ(agree(22765, R"({"RemainItemList":[[37,33,4]]})")["Num"], 3);
    EXPECT_EQ(counted(4), 3);
    EXPECT_EQ(held(eventItem, 33), 4);
    EXPECT_FALSE(own()["useSpeedNum"]);
}

TEST_F(CrossPatrolQuestModTest, WhatIsLeftAfterBuyingVitalityGoesByItsType) {
    quests.getCrossPatrolGoldByVit(1, 2, {});
    EXPECT_TRUE(
        asks(agree(22766, R"({"RemainItemList":[[37,32,4],[203,0,60]]})"), R"({"ActivityId":31,"Count":2,"VitId":1})"));
    EXPECT_EQ(gold(), 60);
    EXPECT_EQ(held(eventItem, 32), 4);
}

TEST_F(CrossPatrolQuestModTest, TasksAreClaimedInTurnAndTheLastOneStays) {
    CrossPatrolTaskMod& tasks = crossPatrolTaskMod();
    // The goal is ProgressValue times the event's 1000: 1.1 makes 1100, just reached, and 1.1005
    // makes 1100.5, for which 1101 is needed.
    setTable("TcCrossPatrolTask", R"([{"TaskId":1,"TaskType":3,"ProgressValue":1.1},
        {"TaskId":2,"TaskType":3,"ProgressValue":1.1005}])");
    setTable("TcTaskType", R"([{"ClassId":1,"TaskType":3},{"ClassId":9015,"TaskType":3,"TaskDesc":"Win feat"}])");
    setEvent(R"({"ActivityFeatBase":1000})");
    setOwn(R"({"PatrolTasks":[{"TaskType":3,"AchieveData":1100}]})");
    EXPECT_TRUE(tasks.getCrossPatrolTaskAwardFlag());
    Heard heard{"cross_patrol_update_building_lv"};
    tasks.getCrossPatrolQuestTaskAward({});
    EXPECT_EQ(agree(22767, R"({"TaskId":1,"QuestExp":30,"Quests":[]})")["TaskId"], 1);
    EXPECT_FALSE(tasks.getCrossPatrolTaskAwardFlag()) << "1100.5 is rounded up";
    tasks.getCrossPatrolQuestTaskAward({});
    EXPECT_EQ(agree(22767, R"({"TaskId":2})")["TaskId"], 2);
    // Only the first reply brings QuestExp, and the building's level is announced once.
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_EQ(own()["QuestExp"], 30);
    EXPECT_TRUE(tasks.getCrossPatrolCompleteTaskFlag());
    // With all tasks claimed the last one stays on display. Its text comes from the row of class
    // 9015, although class 1 has the same TaskType.
    EXPECT_EQ(tasks.getCrossPatrolTaskName(), "2.Win feat");
}

TEST_F(CrossPatrolQuestModTest, CultivatingCountsIntoTheTasksOfItsAction) {
    const char* const begun = R"([{"TaskType":3,"AchieveData":50}])";
    // Type 3 holds the highest feat of a minister. Action 22770 raises it from 50 to 70 but does
    // not create it where it is missing, 22769 leaves it at 50, and a 90 once reached does not
    // drop to 70.
    const struct {
        int action;
        const char *before, *after;
    } cases[] = {{22770, "[]", R"([{"TaskType":8,"AchieveData":1}])"},
        {22770, begun, R"([{"TaskType":3,"AchieveData":70},{"TaskType":8,"AchieveData":1}])"},
        {22771, R"([{"TaskType":3,"AchieveData":90}])",
            R"([{"TaskType":3,"AchieveData":90},{"TaskType":6,"AchieveData":4}])"},
        {22769, begun, R"([{"TaskType":3,"AchieveData":50},{"TaskType":7,"AchieveData":1}])"}};
    setOwn(R"({"CrossPatrolMinisters":[{"Feat":70,"FeatureId":0},{"Feat":60,"FeatureId":2},{"Feat":5}]})");
    for (const auto& [action, before, after] : cases) {
        own().set("PatrolTasks", Value::parse(before));
        // The 4 is the number of items used. It shows up in type 6 for action 22771, while types 7
        // and 8 come to 1.
        crossPatrolTaskMod().updateCrossPatrolUpdateTask(action, {}, 4);
        EXPECT_TRUE(same(own()["PatrolTasks"], after)) << action;
    }
}

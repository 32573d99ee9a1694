/*
 * Feeds server replies and role data into the task rules and checks how progress and status
 * follow. The shared login gives the player one achievement, whose condition is either a counter
 * raised by replies or a value read from a block of role data. A reply then runs through the
 * client as in play, and the effect shows in the task record, in the achievement module and in the
 * update event. Status goes from 0 to 1 when the target is reached, and 2 marks a claimed task.
 */
#include "modules/rewards/task/TaskModClass.h"
#include "ClientTest.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/achieve/AchieveMod.h"
#include "modules/rewards/dailyTask/DailyTaskMod.h"
#include "modules/rewards/storyTask/StoryTaskMod.h"
#include "modules/session/data/DataMod.h"

namespace {
class TaskModClassTest : public ClientTest {
protected:
    // The player has one achievement, with the id 1.
    void hold(int taskType, const char* condition, const char* progress, const char* blocks = "{}") {
        const Value row = {{"Id", 1}, {"TaskType", taskType}, {"Condition", Value::parse(condition)}};
        setTable("TcAchievement", Value::list({row}).json().c_str());
        task = {{"TaskId", 1}, {"TaskType", taskType}, {"Status", 0}, {"Progress", Value::parse(progress)}};
        const Value roleData = Value::parse(blocks);
        roleData.set("TbAchievement", Value::list({task}));
        login(roleData);
    }

    // Sends the request before answering it, since an answer belongs to an action that was asked.
    // A stat other than 0 makes the answer a failure, which must not advance a task.
    Value reply(int action, const char* json = "{}", int stat = 0) {
        const Value fields = Value::parse(json);
        fields.merge({{"Stat", stat}, {"ActionId", action}});
        netProtocol().action(action, Value::table(), {});
        answer(action, fields);
        return fields;
    }

    // The client works on this same record after the login, so the tests read Status and Progress
    // from it without asking a module.
    Value task;
};
}

TEST_F(TaskModClassTest, RepliesCountByTheRulesOfTheirType) {
    struct Case {
        int type, action;
        const char* reply;
        int count;
        bool isTold;
    };
    // The target is 3, so a count of 4 or 3 completes the task and 2 does not. Type 108 takes
    // LevelUpNum only where Exp is 0. Type 119 adds 1 for action 13706 but NewMarryNum for 13701,
    // where a missing number adds 0 and the update is still sent.
    for (const Case& c : std::initializer_list<Case>{
             {108, 11003, R"({"Exp": 0, "LevelUpNum": 4})", 4, true},
             {108, 11003, R"({"Exp": 9, "LevelUpNum": 4})", 0, false},
             {102, 11204, R"({"grains": {"TaxationTimes": 3}})", 3, true},
             {101, 11204, R"({"grains": {"TaxationTimes": 3}})", 0, false},
             {119, 13706, "{}", 1, true},
             {119, 13701, R"({"NewMarryNum": 2})", 2, true},
             {119, 13701, "{}", 0, true},
             {119, 13817, "{}", 0, false},
         }) {
        SCOPED_TRACE(testing::Message() << c.action << c.reply);
        hold(2, Value({{"ST", c.type}, {"ActCount", 3}}).json().c_str(),
            Value({{c.type, {{"ActCount", 0}}}}).json().c_str());
        // Listening begins after the login, so that only updates caused by the reply are counted.
        Heard heard{"task_update"};
        reply(c.action, c.reply);
        EXPECT_EQ(achieveMod().getTaskProgressNum(1), c.count);
        EXPECT_EQ(task["Status"], c.count >= 3 ? 1 : 0);
        EXPECT_EQ(heard.take().size(), c.isTold ? 1u : 0u);
    }
}

TEST_F(TaskModClassTest, OnlyItsOwnTypeCompletesATaskAndNothingReopensAClaimedOne) {
    hold(2, R"({"ST": 125, "ActCount": 1})", R"({"125": {"ActCount": 0}, "121": {"ActCount": 5}})");
    reply(13503);
    reply(13817, "{}", 1);
    // The counter of type 121 moves from 5 to 6, far past the target of 1, yet the condition asks
    // for type 125. The failed reply left that one at 0.
    EXPECT_TRUE(same(task["Progress"], R"({"125": {"ActCount": 0}, "121": {"ActCount": 6}})"));
    EXPECT_EQ(task["Status"], 0);
    task.set("Status", 2);
    reply(13817);
    EXPECT_EQ(achieveMod().getTaskProgressNum(1), 1);
    EXPECT_EQ(task["Status"], 2);
}

TEST_F(TaskModClassTest, ValueTasksReadTheirBlock) {
    struct Case {
        const char* condition;
        int progress, target, status;
    };
    // ST 1 compares one field, and an absent block never completes, even with a target of 0. ST 2
    // takes the first row that passes the filter, so Kind 2 gives 5 although a later row has 8. ST
    // 3 counts rows: three have Kind 2, but only one of them reaches Lv 8, as a row without Lv
    // does not count.
    for (const Case& c : std::initializer_list<Case>{
             {R"({"ST": 1, "TbName": "Record", "CdtK": "Lv", "CdtV": 7})", 7, 7, 1},
             {R"({"ST": 1, "TbName": "Absent", "CdtK": "Lv", "CdtV": 0})", 0, 0, 0},
             {R"({"ST": 2, "TbName": "Rows", "FltK": "Kind", "FltV": 2, "CdtK": "Lv", "CdtV": 6})", 5, 6, 0},
             {R"({"ST": 2, "TbName": "Rows", "FltK": "Kind", "FltV": 9, "CdtK": "Lv", "CdtV": 1})", 0, 1, 0},
             {R"({"ST": 3, "TbName": "Rows", "Num": 4})", 4, 4, 1},
             {R"({"ST": 3, "TbName": "Rows", "FltK": "Kind", "FltV": 2, "Num": 4})", 3, 4, 0},
             {R"({"ST": 3, "TbName": "Rows", "FltK": "Kind", "FltV": 2, "CdtK": "Lv", "CdtV": 8, "Num": 2})", 1, 2, 0},
         }) {
        SCOPED_TRACE(c.condition);
        hold(1, c.condition, "{}", R"({"Record": {"Lv": 7},
            "Rows": [{"Kind": 1, "Lv": 9}, {"Kind": 2, "Lv": 5}, {"Kind": 2, "Lv": 8}, {"Kind": 2}]})");
        EXPECT_EQ(achieveMod().getTaskProgressNum(1), c.progress);
        EXPECT_EQ(achieveMod().getTaskTargetNum(1), c.target);
        EXPECT_EQ(task["Status"], c.status);
    }
}

TEST_F(TaskModClassTest, TheBlockInTheRecordSaysWhenAValueTaskIsReadAgain) {
    // The condition names the block to read, while the progress names the block whose replies
    // trigger the reading. They differ here to keep the two roles apart.
    hold(1, R"({"ST": 1, "TbName": "Record", "CdtK": "Lv", "CdtV": 7})", R"({"TbName": "TbPalaceLimit"})",
        R"({"Record": {"Lv": 6}})");
    achieveMod();
    const Value block = dataMod().getRoleData("Record");
    // Changing the block directly triggers nothing. Neither the unrelated reply nor the failed one
    // makes the task look at the new 7.
    block.set("Lv", 7);
    reply(15005);
    reply(14702, "{}", 1);
    EXPECT_EQ(task["Status"], 0);
    reply(14702);
    EXPECT_EQ(task["Status"], 1);
    block.set("Lv", 1);
    reply(14702);
    EXPECT_EQ(task["Status"], 1) << "it never goes back";
}

TEST_F(TaskModClassTest, EventsAreHeardOnceInEveryLogin) {
    for (int logins = 0; logins < 2; ++logins) {
        hold(1, R"({"ST": 1, "TbName": "TbRole", "CdtK": "RoleLv", "CdtV": 3})", R"({"TbName": "TbRole"})",
            R"({"TbRole": {"RoleLv": 2}})");
        Heard heard{"task_update"};
        roleMod().updateRoleInfo("RoleLv", 3);
        EXPECT_EQ(task["Status"], 1);
        // A listener left over from the first login would make this 2 in the second round.
        EXPECT_EQ(heard.take().size(), 1u);
    }
}

TEST_F(TaskModClassTest, OneReplyAdvancesAllThreeListsAndTheCountersThatTheyRead) {
    const char* counting = R"([{"Id": 1, "TaskType": 2, "Condition": {"ST": 125, "ActCount": 1}}])";
    setTable("TcStoryTask", counting);
    setTable("TcDailyTask", counting);
    // The achievement reads a statistic that starts as an empty list. The reply must therefore
    // enter the count for 125 there before the achievement is checked, or it would still see
    // nothing.
    hold(1, R"({"ST": 2, "TbName": "TbRoleBehaviourStat", "FltK": "BehaviourType", "FltV": 125, "CdtK": "Count",
        "CdtV": 1})",
        R"({"TbName": "TbRoleBehaviourStat"})", R"({"TbRoleBehaviourStat": [],
        "TbStoryTask": [{"TaskId": 1, "TaskType": 2, "Status": 0, "Progress": {"125": {"ActCount": 0}}}],
        "TbDailyTask": [{"TaskId": 1, "TaskType": 2, "Status": 0, "Progress": {"125": {"ActCount": 0}}}]})");
    reply(13817);
    EXPECT_EQ(storyTaskMod().getCurrentStoryTask()["Status"], 1);
    EXPECT_TRUE(dailyTaskMod().checkCanGetDailyTaskAward());
    EXPECT_EQ(task["Status"], 1);
}

TEST_F(TaskModClassTest, RecordsWithoutARowLeaveTheLoginRecord) {
    setTable("TcAchievement", R"([{"Id": 2}])");
    // The record without a table row, the plain number and the record without an id are removed
    // from the role data itself. A Progress that is a plain number is kept.
    login(Value::parse(R"({"TbAchievement": [{"TaskId": 1}, 5, {"TaskId": 2, "Status": 0, "Progress": 3}, {}]})"));
    EXPECT_TRUE(same(dataMod().getRoleData("TbAchievement"), R"([{"TaskId": 2, "Status": 0, "Progress": 3}])"));
    EXPECT_EQ(achieveMod().getTaskProgressNum(1), 0);
    EXPECT_EQ(notes.back(), "WARNING: not find task 1");
}

TEST_F(TaskModClassTest, OnlyThePowerIsWrittenShort) {
    EXPECT_EQ(TaskModClass::getTaskProgerssStr({{"Condition", {{"TbName", "TbIndicators"}}}}, 1230000), "1.23M");
    EXPECT_EQ(TaskModClass::getTaskProgerssStr({{"Condition", {{"TbName", "TbRole"}}}}, 1230000), "1230000");
}

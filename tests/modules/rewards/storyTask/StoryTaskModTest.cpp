/*
 * Plays the story task module against a pretend server. A login starts at a chosen task, a call
 * sends a request, and agree answers it and hands back the request that went out. The checks then
 * read what the login and the replies left in the module, so a reply has to follow its call.
 */
#include "modules/rewards/storyTask/StoryTaskMod.h"
#include "ClientTest.h"
#include "modules/player/item/ItemMod.h"
#include "sdkManager/SdkManager.h"

namespace {
class StoryTaskModTest : public ClientTest {
protected:
    void loginAt(int taskId) {
        setTable("TcStoryTask", R"([{"Id": 1}, {"Id": 2}, {"Id": 3}, {"Id": 6}])");
        setTable("TcStoryAppearance", R"([{"ShapeId": 0, "StageId": 1, "UnlockTaskId": 9},
            {"ShapeId": 4, "StageId": 1, "UnlockTaskId": 2}, {"ShapeId": 4, "StageId": 2, "UnlockTaskId": 6}])");
        login({{"TbStoryTask", Value::list({{{"TaskId", taskId}, {"Status", 1}}})}, {"TbRole", {{"RoleLv", 2}}}});
    }
};
}

TEST_F(StoryTaskModTest, TheStoryGoesFromTaskToTaskUntilItEnds) {
    Value reported, told;
    sdkManager().submitInfoToSp = [&](Value report) { reported = report; };
    loginAt(1);
    storyTaskMod().finishStoryTask({}, {}, [&](Value reply) { told = reply; });
    agree(11901, R"({"AwardList": [[3, 9, 2]], "NextTaskData": {"TaskId": 2, "Status": 0}})");
    EXPECT_TRUE(same(reported, R"({"type": 5, "extra": 1})"));
    // The reply holds no level, so this 2 comes from the role data of the login.
    EXPECT_EQ(told["RoleLv"], 2);
    EXPECT_EQ(itemMod().getItemNum(3, 9), 2);

    storyTaskMod().finishStoryTask({}, {}, {});
    EXPECT_EQ(agree(11901)["Id"], 2);
    storyTaskMod().finishStoryTask({}, {}, {});
    // The second reply named no next task. That ends the story, and a further call sends nothing.
    EXPECT_FALSE(isAsked(11901));
}

TEST_F(StoryTaskModTest, EachRoleSeesTheFirstHintOnceAlsoAfterARestart) {
    loginAt(1);
    EXPECT_TRUE(storyTaskMod().getShowStoryTaskTipsFlag());
    storyTaskMod().saveStoryTaskTipsStatus();
    logout();
    setLanguage("en");
    loginAt(1);
    EXPECT_FALSE(storyTaskMod().getShowStoryTaskTipsFlag());
    role = 8;
    loginAt(1);
    EXPECT_TRUE(storyTaskMod().getShowStoryTaskTipsFlag());
    loginAt(2);
    EXPECT_FALSE(storyTaskMod().getShowStoryTaskTipsFlag());
}

TEST_F(StoryTaskModTest, FinishedTasksOpenTheStagesOfAShape) {
    constexpr int afterTheLast = 99;
    // A stage opens once its task lies behind the player: at task 2 shape 4 has none, at 3 and 6
    // it has stage 1, and past 6 stage 2.
    for (const auto& [task, stage] : {std::pair<int, Value>{2, {}}, {3, 1}, {6, 1}, {afterTheLast, 2}}) {
        loginAt(task);
        EXPECT_EQ(storyTaskMod().getlockStage(4), stage) << task;
        EXPECT_EQ(storyTaskMod().getlockStage(0), 1);
    }
    storyTaskMod().chooseAiShape(4, {});
    agree(11907, R"({"CurShape": 4})");
    storyTaskMod().chooseAiStage(2, {});
    // The shape 7 in this reply is ignored, because a stage reply changes the stage alone.
    agree(11908, R"({"CurShape": 7, "CurStage": 2})");
    EXPECT_EQ(storyTaskMod().getAiShapeStage().shape, 4);
    EXPECT_EQ(storyTaskMod().getAiShapeStage().stage, 2);
}

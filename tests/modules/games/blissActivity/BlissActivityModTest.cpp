/*
 * Checks the client's side of the Bliss event against scripted server replies: its clock, prices,
 * held-back awards and red dots. A case logs in, sends a request through a module and then feeds
 * the reply with agree or answer, so the request has to come first. The modules keep their state
 * between these steps, and enter() therefore begins with a login. Results are read back from the
 * modules, the item counts, the toasts and the announced events.
 */
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/games/blissActivity/BlissAchievementMod.h"
#include "modules/games/blissActivity/BlissNoticeMod.h"
#include "modules/player/item/ItemMod.h"

namespace {
class BlissActivityModTest : public ClientTest {
protected:
    static BlissActivityMod& draw() { return blissActivityMod(); }
    static Value block(int id = 5) {
        const Value known = Value::parse(R"({"RedData": {}, "ActivityData": {"TemplateId": 1, "RoundRestartId": 2,
            "StartTime": "2026-04-30 00:00:00", "EndTime": "2026-05-02 22:00:00", "AwardEndTime": "2026-05-03 22:00:00"}})");
        // Value handles share their content, so set on an element reached through a const Value
        // still changes the block that is returned.
        known["ActivityData"].set("ActivityId", id);
        return known;
    }
    // Entering takes two exchanges: 21209 brings the tables, and the 21201 answered after it
    // brings the board. The player then holds one scroll on day 2, which the price and achievement
    // cases count on.
    void enter(const char* board = "{}") {
        login({{"Bliss", block()}});
        draw().reqBlissEnterTBActivity();
        agree(21209, R"({"CfgInfo": {
            "TbBlissRoundCfg": {"Ver": "1", "CfgData": [{"RoundId": 1, "CostSecretScroll": [1, 1, 1, 2, 2, 3], "AdvanceReturnDebris": 3},
                {"RoundId": 2, "CostSecretScroll": [0, 2, 2]}, {"RoundId": 3}, {"RoundId": 4}]},
            "TbBlissDebrisTaskCfg": {"Ver": "1", "CfgData": [{"TaskId": 1, "CountData": 5}, {"TaskId": 2, "CountData": 8},
                {"TaskId": 3, "CountData": 10}]},
            "TbBlissAchieveCfg": {"Ver": "1", "CfgData": [
                {"Day": 9, "TaskType": 1, "AchieveType": 1, "TaskId": 9, "CountData": [1]},
                {"Day": 3, "TaskType": 1, "AchieveType": 1, "TaskId": 3, "CountData": [1]},
                {"Day": 1, "TaskType": 1, "AchieveType": 1, "TaskId": 1, "CountData": [1]},
                {"Day": 2, "TaskType": 1, "AchieveType": 1, "TaskId": 2, "CountData": [2, 4, 9]}]}}})");
        answer(21201, {{"Stat", 0}, {"SecretScrollNum", 1}, {"CurDay", 2}, {"BlissRoleData", Value::parse(board)}});
    }
    // bout and count are the server's totals after the turn, with the buff's debris already in
    // them. The client shows less until setAddDebrisTaskCount, or a step that forces it, adds the
    // buff's share.
    void turnWithBuff(int bout, int count) {
        draw().reqUnlockGrid(7);
        const Value reply = Value::parse(R"({"Stat": 0, "AwardLv": 2, "BuffId": 1, "BuffExtra": {"7": {}},
            "SecretDebrisAwardList": [[5, 1, 2]]})");
        reply.set("RoleData", {{"DebrisTaskBout", bout}, {"DebrisTaskCount", count}});
        answer(21203, reply);
    }
    static std::string standing() {
        const Value board = draw().getActivityEntranceData("BlissRoleData");
        return board["DebrisTaskBout"].text() + "/" + board["DebrisTaskCount"].text() + " holds " +
               std::to_string(itemMod().getItemNum(5, 1));
    }
};
}

TEST_F(BlissActivityModTest, TheLastSecondOfEachPeriodBelongsToIt) {
    login({{"Bliss", block()}});
    // State, then whether buying and claiming are sent. 22:00:00 still belongs to the period that
    // ends there and 22:00:01 to the next, so purchases stop a day before claims.
    const std::tuple<const char*, int, bool, bool> moments[] = {{"2026-04-29 23:59:59", 0, false, false},
        {"2026-05-02 22:00:00", 1, true, true}, {"2026-05-02 22:00:01", 2, false, true},
        {"2026-05-03 22:00:00", 2, false, true}, {"2026-05-03 22:00:01", 3, false, false}};
    for (const auto& [now, state, buys, claims] : moments) {
        SCOPED_TRACE(now);
        setNow(now);
        EXPECT_EQ(draw().getBlissActivityTimeState().value_or(BlissActivityMod::TimeState()), state);
        draw().reqGoldBuyDenseVolume({});
        blissAchievementMod().reqGetOneKeyAchieveCfgAward();
        for (const auto& [action, isSent] : {std::pair(21207, buys), std::pair(21206, claims)}) {
            EXPECT_EQ(isAsked(action), isSent);
            if (isSent) agree(action);
        }
    }
    EXPECT_EQ(toasts().back(), "The event has ended.");
    EXPECT_EQ(draw().getBlissActivityTimeStr(), "30/04-02/05");
    draw().updateActivityCfg(Value::table());
    EXPECT_EQ(draw().getBlissActivityTimeState(), BlissActivityMod::noEvent);
    draw().reqBlissEnterActivity();
    EXPECT_EQ(agree(21201)["ActivityId"], "");
    EXPECT_EQ(draw().getRuleActivityTimeCfg()["ActivityId"], 5);
}

TEST_F(BlissActivityModTest, RoundsCycleAndTurnsGrowDearer) {
    enter();
    // Past the last row, 4, the rounds repeat from RoundRestartId 2 in a cycle of three: 5 gives
    // 2, 7 gives 4 and 8 gives 2 again. A restart beyond the last row leaves nothing to repeat, so
    // round 9 stays on row 4.
    for (const auto& [round, row] : {std::pair(4, 4), {5, 2}, {7, 4}, {8, 2}})
        EXPECT_EQ(draw().getCurrentProcessedRoundID(round), row) << round;
    draw().getActivityTimeCfg().set("RoundRestartId", 5);
    EXPECT_EQ(draw().getCurrentProcessedRoundID(9), 4);

    // Round 1 costs 1, 1, 1, 2, 2, 3. A 0 or null in the chart is a closed cell, so the second
    // chart has three open: the next turn costs 2, and two turns remain at that price. until is 0
    // when no dearer turn follows.
    const std::tuple<const char*, int, int> charts[] = {{"[0, 0]", 1, 3}, {"[{}, 0, {}, null, {}]", 2, 2},
        {"[{}, {}, {}, {}, {}]", 3, 0}, {"[{}, {}, {}, {}, {}, {}]", 0, 0}};
    for (const auto& [chart, price, until] : charts) {
        draw().setActivityEntranceData("BlissRoleData", {{"Chart", Value::parse(chart)}});
        EXPECT_EQ(draw().getCurrentRoundNextConsumption().scrolls, price) << chart;
        EXPECT_EQ(draw().getCurrentRoundNextConsumption().until, until) << chart;
        EXPECT_EQ(draw().getIsNoOpenGrid(), price > 1) << chart;
    }
    EXPECT_TRUE(draw().getConfigNumIsAlick());
    draw().setActivityEntranceData("BlissRoleData", {{"RoundId", 2}, {"DebrisTaskBout", 7}});
    EXPECT_FALSE(draw().getConfigNumIsAlick());
    EXPECT_EQ(draw().getNextFragmentAmount(), 10);
    EXPECT_EQ(draw().getCurrentProgressAward()["TaskId"], 3);
}

TEST_F(BlissActivityModTest, ATaskThatTheTurnedCellCompletesPaysAtOnce) {
    enter(R"({"DebrisTaskBout": 2, "DebrisTaskCount": 8})");
    // Two tasks are done and the third needs 10. The cell itself brings 3, so 8 + 3 = 11 completes
    // it with 1 left over and pays now. The buff's 6 later raise the count to the server's 7
    // without a second award.
    turnWithBuff(3, 7);
    EXPECT_EQ(standing(), "3/1 holds 2");
    EXPECT_TRUE(same(draw().getCurrentBuffIDOneTable(), "[[715, 290, 8, [], 1]]"));
    draw().setAddDebrisTaskCount();
    EXPECT_EQ(standing(), "3/7 holds 2");
}

TEST_F(BlissActivityModTest, AnAwardThatIsHeldBackIsPaidExactlyOnce) {
    // After the turn 2 + 3 = 5 of 10 is shown, and the buff's 6 would complete the task with 1
    // over. The sequels are what may come before those 6 are added: nothing, another turn, which
    // adds them before it is answered, or a fresh board, whose 4/0 stands while the award is still
    // paid.
    const std::pair<std::function<void()>, const char*> sequels[] = {{[] {}, "3/1 holds 2"},
        {[&] {
             draw().reqUnlockGrid(1);
             EXPECT_EQ(standing(), "3/1 holds 2");
             answer(21203);
         },
            "3/1 holds 2"},
        {[&] {
             draw().reqBlissEnterActivity();
             agree(21201, R"({"BlissRoleData": {"DebrisTaskBout": 4, "DebrisTaskCount": 0}})");
         },
            "4/0 holds 2"}};
    for (const auto& [sequel, expected] : sequels) {
        enter(R"({"DebrisTaskBout": 2, "DebrisTaskCount": 2})");
        turnWithBuff(3, 1);
        EXPECT_EQ(standing(), "2/5 holds 0");
        EXPECT_EQ(draw().getProgressFullAward().size(), 0);
        sequel();
        draw().setAddDebrisTaskCount();
        draw().setAddDebrisTaskCount();
        EXPECT_EQ(standing(), expected);
        EXPECT_EQ(draw().getProgressFullAward().size(), 1);
    }
}

TEST_F(BlissActivityModTest, ATurnSetsTheScrollsBeforeItAddsThoseWonAndAPurchaseAfter) {
    enter();
    Heard heard({"bliss_clear_mask_grid"});
    draw().reqUnlockGrid(0);
    answer(21203);
    EXPECT_EQ(heard.take().size(), 1u);
    draw().reqUnlockGrid(0);
    // A turn's SecretScrollNum leaves out the winnings: 0 is set, then 3 are added. A purchase's
    // number includes them, so 3 + 1 is followed by setting 4; adding last would give 5.
    agree(21203, R"({"SecretScrollNum": 0, "AllAwardList": [[37, 18, 3]]})");
    EXPECT_EQ(draw().getSecretScrollNum(), 3);
    EXPECT_FALSE(draw().getSecretScrollRed());
    draw().reqGoldBuyDenseVolume({});
    agree(21207, R"({"SecretScrollNum": 4, "AwardList": [[37, 18, 1]], "LeftGoldBuyTimes": 2})");
    EXPECT_EQ(draw().getSecretScrollNum(), 4);
    blissAchievementMod().reqGetOneKeyAchieveCfgAward();
    agree(21206, R"({"AwardList": [[37, 18, 2]]})");
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::ITEM_ACTIVITY, 18, 5), 6);
}

TEST_F(BlissActivityModTest, TheBoardOutlivesOnlyALoginOfTheSamePlayerInTheSameEvent) {
    enter();
    login({{"Bliss", block()}});
    EXPECT_EQ(draw().getSecretScrollNum(), 1);
    draw().updateActivityCfg(block(6));
    EXPECT_EQ(draw().getSecretScrollNum(), 0);
    enter();
    role = 8;
    login({{"Bliss", block()}});
    draw().updateBlissResource(3);
    EXPECT_EQ(draw().getSecretScrollNum(), 0);
}

TEST_F(BlissActivityModTest, EachWinIsAnnouncedOnce) {
    enter();
    Heard heard({"bliss_add_notice_data"});
    // Time and name together identify a win, so the list holds two, t with A and u with A. The
    // same list sent again has nothing new.
    for (const std::size_t announced : {2u, 0u}) {
        blissNoticeMod().reqNoticeData();
        agree(
            21208, R"({"MarqueeFlow": [{"Time": "t", "NickName": "A"}, {"Time": "t", "NickName": "A"}, {"Time": "t"}, 5,
            {"Time": "u", "NickName": "A"}]})");
        EXPECT_EQ(heard.take().size(), announced);
    }
}

TEST_F(BlissActivityModTest, AchievementsOpenByDayAndCountTheirStepsFromZero) {
    enter();
    BlissAchievementMod& achievements = blissAchievementMod();
    EXPECT_TRUE(same(achievements.getDealWellData().first, "[1, 2, 3]"));
    achievements.reqEntranceAchieveCfg();
    agree(21204,
        R"({"AchieveList": [{"TaskType": 1, "AchieveType": 1, "TaskStatus": {"1": 0}, "TaskData": {"1": 5, "2": 5, "3": 5}}]})");
    // Task 2 has steps at 2, 4 and 9 and stands at 5, which leaves steps 0 and 1 to claim. Task
    // 1's single step is already taken, and task 3 has its count but opens on day 3.
    EXPECT_EQ(achievements.getIsOneKeyGetAchievement(), std::pair(true, 2));
    for (const int step : {0, 1}) {
        achievements.reqGetAchieveCfgAward(2, step);
        answer(21205, {{"Stat", 0}, {"AchieveData", {{"TaskType", 1}, {"AchieveType", 1},
                                                        {"TaskStatus", {{"1", 0}, {"2", step}}}}}});
        EXPECT_EQ(draw().getEntranceRed(), step == 0);
    }
}

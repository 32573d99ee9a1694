/*
 * Exercises the daily tasks: their order, the claims that raise activeness, the tiers it opens,
 * and the change of day. The fixture starts at activeness 10 with one claimable, one claimed and
 * two open tasks. Replies update the list and the progress in place, and tests read both back
 * after each one. The tiers come from the server once for each list, so a new list makes them be
 * fetched again.
 */
#include "modules/rewards/dailyTask/DailyTaskMod.h"
#include "ClientTest.h"
#include "modules/player/item/ItemMod.h"
#include "ui/widgets/StackPopup.h"

namespace {
class DailyTaskModTest : public ClientTest {
protected:
    DailyTaskModTest() {
        setTable("TcActivenessAward", R"([{"Activeness": 20}, {"Activeness": 21}])");
        setTable("TcDailyTask", R"([{"Id": 1}, {"Id": 2}, {"Id": 3}, {"Id": 4}])");
        login(Value::parse(R"({"TbRole": {"RoleLv": 2}, "TbDailyTask": [{"TaskId": 1, "Status": 2},
            {"TaskId": 3, "Status": 0}, {"TaskId": 2, "Status": 0}, {"TaskId": 4, "Status": 1}],
            "TbRoleCompleteTask": {"Activeness": 10, "ResetDailyTaskTime": "2026-05-01 00:00:00"}})"));
    }

    // Joins the task ids in the order shown, so "4231" means the claimable 4, the open 2 and 3 by
    // id, then the claimed 1.
    static std::string order() {
        std::string ids;
        for (Value task : dailyTaskMod().getTaskList().items()) ids += task["TaskId"].text();
        return ids;
    }
};
}

TEST_F(DailyTaskModTest, AClaimBringsActivenessWhichOpensATier) {
    DailyTaskMod& day = dailyTaskMod();
    Heard heard{"ui_close_daily_task_dialog"};
    EXPECT_EQ(order(), "4231");
    day.getDailyTaskAward(4, {}, {});
    // The award is activeness: 10 + 10 = 20 opens the tier at 20, while the one at 21 stays shut.
    agree(11902, R"({"AwardList": [[9008, 0, 10]]})");
    EXPECT_TRUE(heard.take().empty()) << "without a new level the page stays";
    EXPECT_EQ(order(), "2314");
    EXPECT_TRUE(day.checkCanGetDailyTaskAward()) << "before anybody has looked at the tier";
    EXPECT_FALSE(day.getActiveAwardStatus(21));
    EXPECT_EQ(day.getActiveAwardStatus(20), 1);

    day.getDailyTaskActiveAward(20, {}, {});
    agree(11905, R"({"Awards": [[3, 9, 2]], "ActivenessProgress": {"20": 2}})");
    day.getDailyTaskActiveAward(10, {}, {});
    agree(11905);
    EXPECT_EQ(day.getActiveAwardStatus(20), 2) << "a reply without the tiers forgets none";
    EXPECT_EQ(itemMod().getItemNum(3, 9), 2);
}

TEST_F(DailyTaskModTest, ANewLevelIsShownAndToldToThoseWhoHearTheReply) {
    Heard heard{"ui_close_daily_task_dialog"};
    // The module writes the new level into this very reply, so the test can read RoleLv from it,
    // in the callback and afterwards.
    const Value reply =
        Value::parse(R"({"Stat": 0, "AwardList": [{"ItemType": 9001, "Count": 5, "Extra": {"RoleLv": 3}}]})");
    dailyTaskMod().getDailyTaskAward(4, {}, [&] { EXPECT_EQ(reply["RoleLv"], 3); });
    answer(11902, reply);
    EXPECT_EQ(reply["RoleLv"], 3);
    stackPopup().closeTopPopup();
    EXPECT_EQ(heard.take().size(), 1u);
}

TEST_F(DailyTaskModTest, NobodyGoesOnWithYesterdaysList) {
    int goneOn = 0;
    const auto check = [&] { dailyTaskMod().checkUpdateDailyTask([&] { ++goneOn; }); };
    setNow("2026-05-01 23:59:59");
    check();
    // The list was reset at the start of May 1, so at midnight it is a day old. A refused fetch
    // must not let the caller go on, and the next check asks again.
    setNow("2026-05-02 00:00:00");
    check();
    answer(11903, {{"Stat", 1}});
    EXPECT_EQ(goneOn, 1);
    check();
    // The new list replaces the old one, and as the reply names no activeness, yesterday's 10
    // falls back to 0.
    agree(11903, R"({"DailyTaskData": [{"TaskId": 1, "Status": 0}],
        "RoleCompleteTask": {"ResetDailyTaskTime": "2026-05-02 00:00:00"}})");
    check();
    EXPECT_EQ(goneOn, 3);
    EXPECT_EQ(order(), "1");
    EXPECT_EQ(dailyTaskMod().getActiveness(), 0);
}

TEST_F(DailyTaskModTest, TheServersTiersAreFetchedOnceForEachList) {
    Value found = Value::table();
    const auto lookUp = [&](int tier) {
        dailyTaskMod().getAwardCfgWithActiveness(tier, [&](Value row) { found.push(row["Activeness"]); });
    };
    lookUp(40);
    agree(11906, R"({"TcActivenessAward": [{"Activeness": 40}, {"Activeness": 20}]})");
    // 20 is served from the fetched tiers. 30 is not among them, and its callback is never called,
    // so only two are found.
    lookUp(20);
    lookUp(30);
    EXPECT_TRUE(same(found, "[40, 20]"));
    EXPECT_EQ(dailyTaskMod().getActivenessAwardCfgList()[1]["Activeness"], 20);
    // A new list discards the fetched tiers, so even 20, known a moment ago, is asked for again.
    dailyTaskMod().updateDailyTaskData({});
    agree(11903);
    lookUp(20);
    EXPECT_TRUE(isAsked(11906));
}

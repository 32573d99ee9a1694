/*
 * Checks what ActivityMod keeps of the server's replies about ranked and time limited activities.
 * A test puts records in with list(), or calls a method that asks the server and then answers that
 * request by its number with agree() or answer(), and reads the stored records, items or events
 * back. The two lists live in the mod and are shared by its calls, so the order of the replies
 * matters. The clock stands at noon on 2026-05-01 unless a test moves it, and the times in the
 * records are chosen around that second.
 */
#include "modules/activities/activity/ActivityMod.h"
#include "ClientTest.h"
#include "enum/ACTIVITY_CLASS.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "ui/widgets/StackPopup.h"

namespace {
class ActivityModTest : public ClientTest {
protected:
    ActivityModTest() { login(); }

    // Feeds one list straight into takeList, with no request before it. The table names a single
    // list, so the other one keeps its records.
    void list(const char* name, const char* records) { activities.takeList({{name, Value::parse(records)}}); }
    // Joins one field of the records in list order, with a space after each value. The expected
    // texts therefore end in a space, and they check the order as well as the values.
    static std::string fieldOfAll(const Value& list, Key field) {
        std::string all;
        for (Value activity : list.items()) all += activity[field].text() + " ";
        return all;
    }

    ActivityMod& activities = activityMod();
};

constexpr const char *ranked = "TbRankActivity", *timeLimited = "TbTimeLimitActivity";
}

TEST_F(ActivityModTest, OnlyAFreshListOfTimeLimitedActivitiesIsSorted) {
    activities.askActivityData({});
    const Value sent = agree(11801, R"({"TbTimeLimitActivity":[{"ActivityId":"a","ActivityType":40},
        {"ActivityId":"b","ActivityType":2},{"ActivityId":"c","ActivityType":30},{"ActivityId":"d","ActivityType":5}]})");
    EXPECT_EQ(sent["ActivityClass"], 2);
    EXPECT_EQ(fieldOfAll(activities.getTimeLimitActivityList(), "ActivityType"), "2 5 30 40 ");

    // The list does not hold "e", so its detail is added at the end. It stays there although its
    // type 9 would sort between 5 and 30.
    activities.getActivityDetail("e", ACTIVITY_CLASS::TIME_LIMIT, {});
    agree(11805, R"({"Data":{"ActivityId":"e","ActivityType":9}})");
    // The list already holds "d" in second place, so the reply changes it there. Its type goes
    // from 5 to 1, yet it does not move ahead of "b" with type 2.
    activities.getActivityDetail("d", ACTIVITY_CLASS::TIME_LIMIT, {});
    agree(11805, R"({"Data":{"ActivityId":"d","ActivityType":1}})");
    EXPECT_EQ(fieldOfAll(activities.getTimeLimitActivityList(), "ActivityType"), "2 1 30 40 9 ");
}

TEST_F(ActivityModTest, AReplyReplacesOneListOnly) {
    list(ranked, R"([{"ActivityId":1}])");
    list(timeLimited, R"([{"ActivityId":1},{"ActivityId":2}])");
    // A reply that names neither list changes nothing. Id 1 is in both lists, and the lookup finds
    // the ranked one first.
    activities.takeList(Value::table());
    EXPECT_EQ(activities.getActivityInfo(1).second, ACTIVITY_CLASS::RANK);

    // Here both lists are named and empty, but only the ranked one is emptied. Id 1 is now found
    // among the time limited records, and both of those remain.
    activities.takeList(Value::parse(R"({"TbRankActivity":[],"TbTimeLimitActivity":[]})"));
    EXPECT_EQ(activities.getActivityInfo(1).second, ACTIVITY_CLASS::TIME_LIMIT);
    EXPECT_EQ(activities.getTimeLimitActivityList().size(), 2);
}

TEST_F(ActivityModTest, TheListsOutliveOnlyALoginOfTheSamePlayer) {
    list(ranked, R"([{"ActivityId":1}])");
    logout();
    login();
    EXPECT_TRUE(activities.getRankActivityInfoWithId(1));
    logout();
    // The role must change between logout and login, for it decides whether the kept lists still
    // belong to the player.
    role = 8;
    login();
    EXPECT_EQ(activities.getRankActivityList().size(), 0);
}

TEST_F(ActivityModTest, ARankAwardBringsHonoursAndMovesOtherActivitiesOn) {
    list(ranked, R"([{"ActivityId":1,"AchieveStatus":1,"Score":5}])");
    list(timeLimited, R"([{"ActivityId":2,"Score":1,"StartTime":"2026-05-01 00:00:00","EndTime":"2026-05-01 12:00:00"},
        {"ActivityId":3,"Score":1,"StartTime":"2026-05-01 00:00:00","EndTime":"2026-05-01 11:59:59"}])");
    // A refused claim must not call back, so the callback fails the test if it runs. The award
    // stays claimable and the same activity can be claimed again below.
    activities.getRankActivityAward(1, [](Value) { ADD_FAILURE(); });
    answer(11802, {{"Stat", 1}, {"Info", "Not yet"}});
    EXPECT_TRUE(activities.checkActivityCanGetAward(1));

    Value rank;
    activities.getRankActivityAward(1, [&](Value reply) { rank = reply["Rank"]; });
    agree(11802, R"({"Award":[[3,7,2]],"NewTitleId":4,"NewSmallHeadId":6,"Rank":3,"OtherActivity":[
        {"ActivityId":2,"AchieveStatus":[0,1],"Score":9},{"ActivityId":3,"AchieveStatus":[1],"Score":9}]})");
    EXPECT_EQ(rank, 3);
    EXPECT_FALSE(activities.checkActivityCanGetAward(1));
    EXPECT_EQ(itemMod().getItemNum(3, 7), 2);
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::HEAD_ITEM, 6), 1);
    EXPECT_TRUE(roleMod().checkTitle(4));
    // Both activities take the new status, but the score 9 reaches only activity 2, which ends in
    // this very second. Activity 3 ended one second earlier and keeps its 1.
    EXPECT_TRUE(activities.checkActivityCanGetAward(2) && activities.checkActivityCanGetAward(3));
    EXPECT_EQ(fieldOfAll(activities.getTimeLimitActivityList(), "Score"), "9 1 ");
}

TEST_F(ActivityModTest, AClaimedStepTakesTheServersStatusListButNeverLosesIt) {
    list(timeLimited, R"([{"ActivityId":2,"AchieveStatus":[1,1]}])");
    activities.getTimeLimitActivityAward(2, 1, {});
    EXPECT_EQ(agree(11803, R"({"AchieveStatus":[2,1],"Award":[[3,7,2]]})")["Index"], 1);
    // This reply carries neither a status list nor an award. The stored [2,1] must survive it, and
    // the item count stays at the 2 from the first claim.
    activities.getTimeLimitActivityAward(2, 2, {});
    agree(11803);
    EXPECT_TRUE(same(activities.getTimeActivityInfoWithId(2)["AchieveStatus"], "[2,1]"));
    EXPECT_EQ(itemMod().getItemNum(3, 7), 2);
}

TEST_F(ActivityModTest, ClaimingAllStepsCallsBackBeforeAnythingIsStored) {
    list(timeLimited, R"([{"ActivityId":2,"AchieveStatus":[1,1]}])");
    Heard heard{"activity_get_all_time_limit_award"};
    bool wasClaimable = false;
    // The callback looks at the mod while the reply is being handled. It still finds the old [1,1]
    // and so a claimable award; [2,2] is stored after it returns.
    activities.getAllTimeLimitAward(2, [&](Value) { wasClaimable = activities.getAllTimeLimitCanGetAward(); });
    agree(11813, R"({"AchieveStatus":[2,2],"Award":[[3,7,2]]})");
    EXPECT_TRUE(wasClaimable);
    EXPECT_FALSE(activities.getAllTimeLimitCanGetAward());
    EXPECT_EQ(itemMod().getItemNum(3, 7), 2);
    EXPECT_EQ(heard.take().size(), 1u);
}

TEST_F(ActivityModTest, AFetchedRankIsStoredUnlessTheCallerKeepsTheOldOne) {
    list(ranked, R"([{"ActivityId":1,"Rank":0}])");
    // The order matters: the stored rank must still be 0 when the first round checks that it was
    // kept. The second round then stores the 4.
    for (const bool keepsRank : {true, false}) {
        activities.getActivityRank(1, {}, keepsRank);
        agree(11804, R"({"Rank":4})");
        EXPECT_EQ(activities.getRankActivityInfoWithId(1)["Rank"], keepsRank ? 0 : 4);
    }
}

TEST_F(ActivityModTest, TheRankEntranceShowsWhileAnyAwardsCanBeHad) {
    Value state;
    // Value lists count from 1, so told[1] is the first argument of the event.
    const Listener listener([&](Value told) { state = told[1]; });
    eventManager().addEventListener("ui_update_rank_btn", listener);
    // Awards that end at noon are already over, so a claimable one gives 0. One second more gives
    // 1 even with nothing to claim. In the last case the first record keeps the entrance open, and
    // the claimable status of the second, which expired in April, still raises the state to 2.
    for (const auto& [records, expected] :
        {std::pair{"[]", 0}, {R"([{"AwardEndTime":"2026-05-01 12:00:00","AchieveStatus":1}])", 0},
            {R"([{"AwardEndTime":"2026-05-01 12:00:01","AchieveStatus":2}])", 1},
            {R"([{"AwardEndTime":"2026-05-01 12:00:01"},{"AwardEndTime":"2026-04-01 00:00:00","AchieveStatus":1}])",
                2}}) {
        list(ranked, records);
        activities.updateRankBtnStatus();
        EXPECT_EQ(state, expected) << records;
    }
}

TEST_F(ActivityModTest, WhatDependsOnTheTimeFollowsItToTheSecond) {
    list(timeLimited, R"([{"ActivityId":"a","StartTime":"2026-05-02 09:00:00","EndTime":"2026-05-02 23:59:59"}])");
    // Both ends belong to the opening: the activity is open at 09:00:00 and at 23:59:59, and
    // closed one second before and after.
    for (const auto& [now, isOpen] : {std::pair{"2026-05-02 08:59:59", false}, {"2026-05-02 09:00:00", true},
             {"2026-05-02 23:59:59", true}, {"2026-05-03 00:00:00", false}}) {
        setNow(now);
        EXPECT_EQ(activities.checkActivityIsOpen("a"), isOpen) << now;
        EXPECT_EQ(activities.ifUniversalTodayNotEnd(), isOpen) << now;
    }
}

TEST_F(ActivityModTest, AnyReplyThatNamesAnEndedActivityOpensItsBox) {
    Heard heard{"close_activity_end_box"};
    for (const auto& [reply, boxes] : {std::pair{R"({"Stat":2,"ActivityClass":1,"ActivityType":100})", 1u},
             {R"({"Stat":2,"ActivityClass":1})", 0u}, {R"({"Stat":1,"ActivityClass":1,"ActivityType":100})", 0u}}) {
        activities.getActivityRank(1, {});
        answer(11804, Value::parse(reply));
        // The box is noticed by the event that its closing sends, so the popup has to be closed
        // before the events are counted. Without a type, or with a Stat of 1, no box opens and
        // none is heard.
        stackPopup().closeTopPopup();
        EXPECT_EQ(heard.take().size(), boxes) << reply;
    }
}

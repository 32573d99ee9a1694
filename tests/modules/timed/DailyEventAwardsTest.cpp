/*
 * Tries the rewards of the two daily events: the pass, the achievements and the rankings. The
 * tests run once for the tower and once for celadon, with the names and message numbers taken from
 * `twin`. They write configuration and role data straight into the event, answer the requests that
 * its modules send, and then read the red dots, the claimed states and the items. Most differences
 * between the two lie in `twin`; the rest are told apart by isTower().
 */
#include "DailyEventTwins.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/rankAward.h"

using DailyEventAwardsTest = dailyEvents::DailyEventTwins;
INSTANTIATE_TEST_SUITE_P(, DailyEventAwardsTest, testing::Values(dailyEvents::tower, dailyEvents::celadon),
    testing::PrintToStringParamName());

// The special awards of TemplateId 2 are added up by item, so two times 100 of item 200 make 200;
// the row of template 3 is left out. Without a JoinStatus there is no dot, but a JoinStatus of 0
// is enough for one.
TEST_P(DailyEventAwardsTest, ThePassIsRedWhileARowWaits) {
    setOwnTable("ActiveCfg", R"([{"TemplateId":2,"StageId":1,"ActivityScore":50,"SpecialAwardList":[[200,0,100]]},
        {"TemplateId":2,"StageId":2,"ActivityScore":100,"SpecialAwardList":[[200,0,100],[203,0,5]]},
        {"TemplateId":3,"StageId":3,"ActivityScore":300,"SpecialAwardList":[[203,0,9]]}])");
    EXPECT_TRUE(same(the.pass.specialAwardList(), "[[203,0,5],[200,0,200]]"));
    struct Case {
        int value, unlock;
        const char* own;
        bool isRed;
    };
    // At 99 stage 1 is reached and stage 2, which asks for 100, is not. With its free award
    // claimed, the first unlock makes the special award of stage 1 wait. The next higher unlock is
    // red at 99 even after that one is claimed.
    for (const auto& [value, unlock, own, isRed] :
        {Case{100, 0, "{}", false}, Case{49, 0, R"({"JoinStatus":0})", false}, Case{50, 0, R"({"JoinStatus":0})", true},
            Case{99, 0, R"({"JoinStatus":1,"ActiveFreeAwardStatus":[1]})", false},
            Case{99, twin.firstUnlock, R"({"JoinStatus":1,"ActiveFreeAwardStatus":[1]})", true},
            Case{99, twin.firstUnlock, R"({"JoinStatus":1,"ActiveFreeAwardStatus":[1],"ActiveSpecialAwardStatus":[1]})",
                false},
            Case{99, twin.firstUnlock + 1,
                R"({"JoinStatus":1,"ActiveFreeAwardStatus":[1],"ActiveSpecialAwardStatus":[1]})", true}}) {
        // Emptied first, since merging alone would leave the claimed lists of the case before.
        event.role().clear();
        event.role().merge(Value::parse(own));
        event.role().merge({{twin.passValue, value}, {"RechargeUnlockType", unlock}});
        the.pass.updateRed();
        EXPECT_EQ(bool(event.reds()["ActiveRed"]), isRed) << value << " " << unlock << " " << own;
    }
    // The last case left an ActiveSpecialAwardStatus of [1]. The reply does not send that field,
    // and it is dropped. The item names no event either and is booked under 31.
    the.pass.claim(2);
    EXPECT_TRUE(same(agree(twin.claimPass, R"({"ActiveFreeAwardStatus":[1,2],"AwardList":[[37,14,3]]})"),
        R"({"ActivityId":31,"StageId":2})"));
    EXPECT_FALSE(event.role()["ActiveSpecialAwardStatus"]);
    EXPECT_EQ(itemMod().getItemNum(37, 14, 31), 3);
}

// Personal progress of 7 passes the step at 5 but not the one at 10, so claiming step 1 puts the
// dot out. The alliance's 8 falls short of 9, and the row of template 3, which asks for 1, does
// not count.
TEST_P(DailyEventAwardsTest, AchievementsAreFetchedAndClaimed) {
    EventAchievements& achievements = the.achievements;
    const int own = achievements.classOf(EventAchievements::personal),
              allied = achievements.classOf(EventAchievements::alliance);
    const Value rows = Value::parse(R"([{"TemplateId":2,"TaskType":4,"CountData":[5,10]},
        {"TemplateId":2,"TaskType":4,"CountData":[9]},{"TemplateId":3,"TaskType":4,"CountData":[1]}])");
    // Lists are counted from 1, so this is the first row, the personal one.
    rows[1].set("TaskClass", own);
    for (const int at : {2, 3}) rows[at].set("TaskClass", allied);
    setOwnTable("AchievementCfg", rows.json().c_str());
    const auto reds = [&] {
        achievements.setAchievementTaskRed();
        achievements.setOneKeyAchievementTaskRed();
        return std::tuple(bool(event.reds()["TaskRed"]), achievements.getPersonalAchievementRed(),
            achievements.getAlliesAchievementRed());
    };
    achievements.enterAchieveDialogPort();
    agree(twin.progress,
        R"({"PersonalAchieveList":[{"TaskType":4,"AchieveData":7}],"AlliesAchieveList":[{"TaskType":4,"AchieveData":8}]})");
    EXPECT_EQ(reds(), std::tuple(true, true, false));

    achievements.takeAchieveAward(1, 4, 1);
    EXPECT_TRUE(same(agree(twin.claimStep, R"({"PersonalAchieveStatus":{"4":1},"AwardList":[[3,1,2]]})"),
        R"({"ActivityId":31,"AchieveType":1,"TaskType":4,"Index":1})"));
    EXPECT_EQ(reds(), std::tuple(false, false, false));
    achievements.getOneKeyAchieveRewared(2);
    agree(twin.claimAllSteps, R"({"AwardList":[[3,1,5]]})");
    EXPECT_EQ(itemMod().getItemNum(3, 1), 7);
    EXPECT_EQ(bool(event.role()["PersonAchieveStatus"]), isTower())
        << "only the celadon event forgets what is not sent";
}

// A rank is worth an award if it lies within a range: 50 does in [1,100], 4 does not in [1,3].
// Even then the status stays 0 until the award stage, where it becomes 1.
TEST_P(DailyEventAwardsTest, RankAwardsWaitInTheAwardStageAndStayClaimed) {
    event.activity().merge(
        Value::parse(R"({"PersonRangeList":[[1,100]],"AlliesRangeList":[[1,3]],"AlliesMemberAwardList":[5]})"));
    event.role().merge({{"Rank", 50}, {"AlliesRank", 4}});
    event.reds().merge({{"PersonRankRed", true}, {"AlliesRankRed", true}, {"FinalAwardRed", true}});
    const auto status = [&](int page) { return the.ranks.getRankBoardDetails()[page]["AchieveStatus"]; };
    EXPECT_EQ(status(1), 0);
    setNow(awardStage);
    EXPECT_EQ(status(1), 1);
    EXPECT_EQ(status(2), 0);
    EXPECT_TRUE(same(the.ranks.getRankBoardDetails()[2]["AlliancePAwardList"], "[5]"));

    Heard heard{twin.rankRed};
    // Argument 3 claims the alliance's award and 1 the personal one. A reply without any awards is
    // enough to set the status to 2 and clear the dot.
    the.ranks.getRankListAward(3);
    agree(twin.rankList + 1);
    EXPECT_TRUE(same(event.reds(), R"({"PersonRankRed":true,"AlliesRankRed":false,"FinalAwardRed":true})"));
    EXPECT_EQ(status(2), 2);
    the.ranks.getRankListAward(1);
    agree(twin.rankList + 1, R"({"AwardList":[[3,1,2]]})");
    the.ranks.getFinalAward();
    agree(twin.rankList + 2, R"({"AwardList":[[3,1,4]]})");
    EXPECT_FALSE(the.ranks.getRankBtnRed());
    EXPECT_EQ(itemMod().getItemNum(3, 1), 6);
    (*the.ranks.getRankBoardDetails()[3]["setFinalClothReward"].as<KeepClothes>())(1);
    EXPECT_EQ(heard.take().size(), 4u);
    const Value last = the.ranks.getRankBoardDetails()[3];
    EXPECT_TRUE(last["HasGetFinalAward"] == 1 && last["HasGetFinalClothAward"] == 1);
}

// The three rows are a keyed table, a list with the score in second place and a longer list with
// it in fourth place. All are stored as name, score, server and role.
TEST_P(DailyEventAwardsTest, TheChampionsScoreIsReadFromEveryFormOfRow) {
    for (const char* row :
        {R"({"NickName":"Wu","Score":1203,"SrvId":9,"RoleGuid":7})", R"(["Wu",1203,9,7])", R"(["Wu",1,9,1203,7])"}) {
        the.ranks.getRankList(1);
        const Value sent =
            answer(twin.rankList, {{"Stat", 0}, {"Rank", 1}, {"PersonRankList", Value::list({Value::parse(row)})}});
        EXPECT_TRUE(same(sent, R"({"ActivityId":31,"RankType":1,"End":99})"));
        EXPECT_TRUE(same(event.role(), R"({"Rank":1,"PersonRankList":[["Wu",1203,9,7]]})")) << row;
    }
    // `last` is kept in a variable because scoreOf refers to a function stored inside it. For a
    // score of 1203 the tower shows 12, the whole hundreds, and a rank without a row gives 0.
    const Value last = the.ranks.getRankBoardDetails()[3];
    const ScoreOfRank& scoreOf = *last["GetRankIndexScore"].as<ScoreOfRank>();
    EXPECT_EQ(scoreOf(1), isTower() ? 12 : 1203);
    EXPECT_EQ(scoreOf(2), 0);
}

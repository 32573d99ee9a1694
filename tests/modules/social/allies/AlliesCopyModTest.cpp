/*
 * Checks how the day's missions are kept per level: when an award waits, which rows and locks a
 * level has, and how applications and seats are recorded. Day data come in through a request
 * answered by takeDay, or through a push, and both paths write into the same state that the
 * getters read. The tests therefore ask first and answer afterwards, and one test slips a push in
 * between to see which side wins.
 */
#include "modules/social/allies/AlliesCopyMod.h"

#include "modules/social/allies/CitizenTest.h"

namespace {
class AlliesCopyModTest : public CitizenTest {
protected:
    AlliesCopyModTest() { takeAlliesData(); }
    static AlliesCopyMod& copy() { return alliesCopyMod(); }

    // Replaces the whole day. The state is the part that varies; the configuration stays fixed,
    // with affair 11 for level 1 and affair 12 for level 2, so an expected affair id tells which
    // level was read.
    void takeDay(const Value& state) {
        copy().askAlliesTaskSceneData({});
        answer(
            18760, {{"Stat", 0},
                       {"CopyDailyInfoDict",
                           {{"CopeDailyDict", state},
                               {"CopeDailyCfg", Value::parse(R"({"1":[{"AffairId":11}],"2":[{"AffairId":12}]})")}}}});
    }
};
}

TEST_F(AlliesCopyModTest, AnAwardWaitsForAFinishedTeamOrForTheDaysEnd) {
    using Status = AlliesCopyMod::LevelStatus;
    struct Case {
        Value end;
        int isFinished, isClaimed;
        Status status;
    };
    // The ends 12:00:01 and 12:00:00 bracket the test clock by one second: the first leaves an
    // unfinished team open, the second already makes its award wait. An end may also carry a full
    // date, and a day without an end leaves an unfinished team open.
    for (const Case& c : {Case{"12:00:01", 0, 0, Status::open}, Case{"12:00:01", 1, 0, Status::awardWaits},
             Case{"12:00:01", 1, 1, Status::awardClaimed}, Case{"12:00:00", 0, 0, Status::awardWaits},
             Case{"2026-05-01 11:00:00", 0, 1, Status::awardClaimed}, Case{{}, 0, 0, Status::open}}) {
        const Value team = {
            {"CopyDailyTeamId", "t"}, {"CopyLv", 2}, {"IsFinish", c.isFinished}, {"AwardStatus", c.isClaimed}};
        takeDay({{"TimeList", Value::list({"08:00:00", c.end})},
            {"TeamInfoDict", {{"TeamOpenList", Value::list({team})}}}});
        EXPECT_EQ(copy().getCopyFinishStatus(2), c.status) << c.end.text() << c.isFinished << c.isClaimed;
        // Level 1 has no team in any case, so it stays open even after the day's end.
        EXPECT_EQ(copy().getCopyFinishStatus(1), Status::open);
    }
    // The opening days are 5 and 7. 2 May 2026 is a Saturday, day 6, so the level is closed
    // whatever its team says.
    setNow("2026-05-02 12:00:00");
    EXPECT_EQ(copy().getCopyFinishStatus(2), Status::closedToday);
    setNow("2026-05-03 12:00:00");
    EXPECT_TRUE(copy().checkEnterDailyCopyStatus()) << "Sunday is the seventh day";
}

TEST_F(AlliesCopyModTest, LevelsHaveTheirRowsTheirLockAndTheirStory) {
    takeDay({});
    EXPECT_FALSE(copy().getChooseTaskData());
    copy().setChooseCopyLevel(2);
    EXPECT_EQ(copy().getChosenAffair(), 12);
    EXPECT_EQ(copy().getDailyCopyName(), "County");
    EXPECT_EQ(copy().getDailyCopyPlot(), "A fever spreads in the county town.");
    EXPECT_EQ(copy().getDailyCopyPlot(1, 0), "The country takes stock of the week.");
    // The day's configuration has no row for level 4, and what comes back is the affair of level
    // 1.
    EXPECT_EQ(copy().getCopyCfgWithLv(4)[1]["AffairId"], 11);
    // The country is at level 2, so levels 1 and 2 are reached and 3 and 4 are not. For levels 1
    // to 3 the needed country level is the first AuthLv whose CopyList names them.
    for (const auto& [level, needed] : {std::pair{1, 1}, {2, 2}, {3, 3}, {4, 5}}) {
        EXPECT_EQ(copy().getCopyUnlockList(level).countryLevel, needed);
        EXPECT_EQ(copy().getCopyUnlockList(level).isReached, level <= 2);
    }
    // Taking a new day also drops the chosen level, so a caller has to choose again.
    takeDay({});
    EXPECT_FALSE(copy().getChooseCopyLevel());
}

TEST_F(AlliesCopyModTest, ThereIsOneApplicationForALevelAndOneForAMinister) {
    takeDay(Value::parse(R"({"ApplyInfoList":[{"CopyLv":1,"MinisterId":1},{"CopyLv":2,"MinisterId":2}]})"));
    // This one entry displaces two: the old one of minister 1 and the old one for level 2. The
    // next entry clashes with nothing and is simply added.
    copy().updateMinisterApplying({{"CopyLv", 2}, {"MinisterId", 1}});
    copy().updateMinisterApplying({{"CopyLv", 3}, {"MinisterId", 3}});
    EXPECT_TRUE(same(copy().getAlliesDailyData()["CopeDailyDict"]["ApplyInfoList"],
        R"([{"CopyLv":2,"MinisterId":1},{"CopyLv":3,"MinisterId":3}])"));
}

TEST_F(AlliesCopyModTest, PushesSeatAndUnseatAMinister) {
    // Writes the picker's order as ids, with a star behind a minister who is sent. Minister 1 has
    // the greatest power, 30 against 20 and 20, so he leads until he is seated and then drops to
    // the end: "123" becomes "231*".
    const auto pickerOrder = [] {
        std::string ids;
        for (const Value& minister : copy().getAlliesDeployMinisterInfo().items())
            ids += minister["Id"].text() + (minister["useStatus"] == AlliesCopyMod::sent ? "*" : "");
        return ids;
    };
    Heard heard{"allies_task_update_go_btn_show"};
    copy().updateMinisterApplying({{"CopyLv", 2}, {"MinisterId", 1}});
    const Value push = {{"CopyDailyTeamId", "t"}, {"CopyLv", "2"}, {"MinisterId", "1"}};
    copy().updataJoinTeamDataByPush(push);
    // The same push a second time must not seat the minister twice: the list below stays [1]. The
    // ids arrive as text but are stored as numbers, and the minister's id is not kept in the
    // team's record.
    copy().updataJoinTeamDataByPush(push);
    EXPECT_TRUE(same(copy().getCopyLvTeamInfo(2), R"({"CopyDailyTeamId":"t","CopyLv":2})"));
    EXPECT_TRUE(same(alliesMod().getAlliesRoleData()["CopyDailyMinisterList"], "[1]"));
    EXPECT_FALSE(copy().getMinisterApplying(1));
    EXPECT_EQ(pickerOrder(), "231*");

    copy().updataQuitTeamDataByPush(push);
    EXPECT_EQ(copy().getCopyLvTeamInfo(2).size(), 0);
    EXPECT_EQ(pickerOrder(), "123");
    EXPECT_EQ(heard.take().size(), 3u);
}

TEST_F(AlliesCopyModTest, AMinisterWhoWasSeatedWhileTheDayWasFetchedKeepsHisSeat) {
    copy().askAlliesTaskSceneData({});
    // The push arrives between the request and its reply. The reply was made without this seat and
    // carries empty lists, so taking it as it stands would free a minister who is already sent.
    copy().updataJoinTeamDataByPush({{"CopyDailyTeamId", "t"}, {"CopyLv", 2}, {"MinisterId", 1}});
    agree(18760, R"({"AlliesRoleDict":{"CopyDailyMinisterList":[]},"CopyDailyInfoDict":{"CopeDailyDict":{}}})");
    EXPECT_EQ(copy().getCopyLvTeamInfo(2)["CopyDailyTeamId"], "t");
    EXPECT_TRUE(same(alliesMod().getAlliesRoleData()["CopyDailyMinisterList"], "[1]"));
}

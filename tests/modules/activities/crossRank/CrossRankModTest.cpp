/*
 * Pins down how rankings between servers are timed, ranked and marked with red dots. A login or a
 * sync hands the module its list of rankings, which drives the phases, the headline and the
 * entrance dots. Opening one ranking fetches its details, which feed the awards, the leaderboard
 * and the season module. Both sources can light the same dot, so several cases follow a status
 * from a reply to the dot. Requests are sent first and answered afterwards by action number, and
 * setNow moves the clock.
 */
#include "modules/activities/crossRank/CrossRankMod.h"

#include "ClientTest.h"
#include "modules/activities/season/SeasonMod.h"

namespace {
using Ranking = CrossRankMod::Ranking;

// The id is the type plus 100, so ranking(1) is activity 101, the one open() asks for. The given
// fields are merged last and can therefore replace a default, as a later case does with
// ActivityId.
Value ranking(int type, const char* fields = "{}") {
    const Value activity{{"ActivityId", type + 100}, {"ActivityType", type}, {"PrepareEndTime", "2026-05-01 22:00:00"},
        {"StartTime", "2026-05-02 00:00:00"}, {"EndTime", "2026-05-04 22:00:00"},
        {"AwardEndTime", "2026-05-06 00:00:00"}};
    activity.merge(Value::parse(fields));
    return activity;
}

class CrossRankModTest : public ClientTest {
protected:
    // Logs the current role in, so a second call is a new login and not a mere refresh of the
    // list. Level 14 is just enough for the sign-up dot of type 2010.
    void show(std::initializer_list<Value> rankings, int level = 14) {
        login({{"ShowCrossActivity", Value::list(rankings)}, {"TbRole", {{"RoleLv", level}}}});
    }
    void open(const char* reply) {
        crossRankMod().getCrossActivityData(101, {});
        agree(15301, reply);
    }
};

TEST_F(CrossRankModTest, AtTheSecondBetweenTwoPhasesARankingIsInNeither) {
    // The phases leave out their edges: at StartTime sign-up is over and progress has not begun,
    // and EndTime falls between progress and award in the same way. The sign-up phase lasts until
    // StartTime, not PrepareEndTime, since 23:59:59 still counts although preparation ended at
    // 22:00. At AwardEndTime the ranking no longer exists at all.
    const std::pair<const char*, std::string> moments[]{{"2026-05-01 23:59:59", "exists apply"},
        {"2026-05-02 00:00:00", "exists"}, {"2026-05-02 00:00:01", "exists progress"},
        {"2026-05-04 22:00:00", "exists"}, {"2026-05-04 22:00:01", "exists award"}, {"2026-05-06 00:00:00", ""}};
    show({ranking(12)});
    const CrossRankMod& ranks = crossRankMod();
    for (const auto& [now, expected] : moments) {
        setNow(now);
        // An empty type asks about the rankings as a whole. With a single ranking listed, the
        // answer has to match the one for type 12.
        for (const Value& type : {Value(12), Value()})
            EXPECT_EQ(std::string(ranks.checkCrossRankExist(type) ? "exists" : "") +
                          (ranks.checkCrossRankInApply(type) ? " apply" : "") +
                          (ranks.checkCrossRankInProgress(type) ? " progress" : "") +
                          (ranks.checkCrossRankInAward(type) ? " award" : ""),
                expected);
        EXPECT_FALSE(ranks.checkCrossRankExist(1));
    }
}

TEST_F(CrossRankModTest, TheHeadlineGoesByTheOrderOfTypes) {
    // Type 12 is listed second on purpose: it must still win the headline over 2023. Its Rank of 0
    // is reported as the own rank, but the lookup for a numbered rank passes over it and finds the
    // 9 of type 2023.
    show({ranking(2023, R"({"Rank": 9})"), ranking(12, R"({"Rank": 0})")});
    setNow("2026-05-05 00:00:00");
    EXPECT_EQ(crossRankMod().getFirstCrossRankInAward(), 12);
    EXPECT_EQ(crossRankMod().getCrossNumRankInAward(), 9);
    EXPECT_EQ(crossRankMod().getFirstCrossOwnRank(), 0);
    EXPECT_FALSE(crossRankMod().getFirstCrossRankInProgress());

    Heard heard{"cross_rank_data_sync"};
    // An empty sync clears the list, so the 9 found above must be gone, and it is announced
    // exactly once.
    crossRankMod().syncCrossRankActivity(Value::table());
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_FALSE(crossRankMod().getCrossNumRankInAward());
}

TEST_F(CrossRankModTest, TheEntranceIsRedWhileSomethingWaits) {
    const char *signUpEnd = "2026-05-01 22:00:00", *start = "2026-05-02 00:00:00", *end = "2026-05-04 22:00:00";
    const struct {
        int type, level;
        const char *fields, *now;
        bool isRed;
    } cases[]{{1, 1, R"({"AchieveStatus": true})", end, true}, {1, 1, R"({"AchieveStatus": 1})", end, false},
        {1, 1, R"({"AchieveStatus": true})", "2026-05-06 00:00:00", false},
        {1, 1, R"({"SeasonSecondRed": true})", start, true}, {12, 20, R"({"ActorScore": -1})", signUpEnd, false},
        {2010, 14, R"({"ActorScore": -1})", signUpEnd, true}, {2010, 13, R"({"ActorScore": -1})", signUpEnd, false},
        {2010, 14, R"({"ActorScore": -1})", "2026-05-01 22:00:01", false},
        {2010, 14, R"({"ActorScore": 0})", signUpEnd, false}, {2026, 14, R"({"ActorScore": -1})", signUpEnd, false},
        {2026, 15, R"({"ActorScore": -1})", signUpEnd, true}, {2026, 1, R"({"CfgId": 0, "ActorRank": 3})", start, true},
        {2026, 1, R"({"CfgId": 0, "ActorRank": 3})", end, false}, {2026, 1, R"({"CfgId": 0})", start, false},
        {2026, 1, R"({"CfgId": 5, "ActorRank": 3})", start, false}};
    for (const auto& [type, level, fields, now, isRed] : cases) {
        show({ranking(type, fields)}, level);
        setNow(now);
        EXPECT_EQ(crossRankMod().checkCrossRankRedStatus(type), isRed) << type << fields << now;
        // Just one ranking is listed, so the check over all types must agree with the check of its
        // type.
        EXPECT_EQ(crossRankMod().checkCrossRankRedStatus(), isRed);
    }
}

TEST_F(CrossRankModTest, AnInvitationComesOnceALoginWhileTheSignUpIsOpen) {
    // An ActorRank of 0 means not signed up and brings the invitation; the 4 of type 2023 holds it
    // back.
    show({ranking(2010, R"({"ActorRank": 0})"), ranking(2023, R"({"ActorRank": 4})")});
    EXPECT_TRUE(crossRankMod().checkShowWuXingSignBox());
    EXPECT_FALSE(crossRankMod().checkShowEquipmentSignBox());
    crossRankMod().setShowWuXingSignBoxFlag(true);
    EXPECT_FALSE(crossRankMod().checkShowWuXingSignBox());

    // The new login forgets that the box was shown, so the same ranking invites again.
    show({ranking(2010, R"({"ActorRank": 0})")});
    EXPECT_TRUE(crossRankMod().checkShowWuXingSignBox());
    // The invitation closes at PrepareEndTime itself, whereas the red dot above is still lit in
    // that second.
    setNow("2026-05-01 22:00:00");
    EXPECT_FALSE(crossRankMod().checkShowWuXingSignBox());
}

TEST_F(CrossRankModTest, OpeningKeepsTheLeaderboardAndTellsTheSeason) {
    show({});
    // This reply has a Score of 70 but no SecondAwardStatus, and the season's progress stays at 0.
    // The later reply with SecondAwardStatus brings the 70 across.
    open(R"({"ReturnData": {"ActivityId": 101, "ActivityType": 1, "Score": 70, "CumulativeData": []}})");
    EXPECT_EQ(seasonMod().getSecondStageStatus(1, "nowProgressValue"), 0);
    crossRankMod().getCrossActivityBriefLeaderboardData({});
    // The caller passes no id: the request takes 101 from the ranking opened before it.
    EXPECT_TRUE(same(agree(15302, R"({"ReturnData": {"Rank": 3}})"), R"({"ActionId": 15302, "ActivityId": 101})"));

    // The second reply says nothing of the leaderboard, so the Rank of 3 fetched in between has to
    // survive the opening.
    open(R"({"ReturnData": {"ActivityType": 12, "Score": 70, "SecondAwardStatus": [1]}})");
    EXPECT_EQ(crossRankMod().getTbCrossActivity()["BriefLeaderboardData"]["Rank"], 3);
    EXPECT_EQ(seasonMod().getSecondStageStatus(12, "nowProgressValue"), 70);
    EXPECT_TRUE(same(seasonMod().getSecondStageStatus(12, "secondAwardStatus"), "[1]"));
}

TEST_F(CrossRankModTest, AClaimPutsOutTheRedDotOfItsRanking) {
    show({ranking(1)});
    // Here AchieveStatus is a table with one number for each kind of ranking, unlike the plain
    // value in the list. Asking for the server ranking must select ServerRank 2, not the personal
    // 7, along with the server's range, awards and status.
    open(R"({"ReturnData": {"ActivityId": 101, "ActivityType": 1, "Rank": 7, "ServerRank": 2, "ServerRange": [[1, 2]],
        "ServerAwardList": [[[203, 0, 5]]], "AchieveStatus": {"Personal": 0, "Server": 1}}})");
    EXPECT_TRUE(same(crossRankMod().getCrossRankAwardInfo(Ranking::server),
        R"({"ActivityType": 1, "AchieveStatus": 1, "Rank": 2, "Range": [[1, 2]], "AwardList": [[[203, 0, 5]]]})"));
    EXPECT_TRUE(crossRankMod().checkCrossRankRedStatus(1));

    crossRankMod().getCrossActivityAwards(Ranking::server, {});
    // A status of 1 waits to be claimed and 2 is claimed. With Personal at 0, nothing is left to
    // light the dot.
    EXPECT_TRUE(same(agree(15304, R"({"ReturnData": {"AchieveStatus": {"Personal": 0, "Server": 2}}})"),
        R"({"ActionId": 15304, "ActivityId": 101, "RankType": 2})"));
    EXPECT_FALSE(crossRankMod().checkCrossRankRedStatus(1));
}

TEST_F(CrossRankModTest, AnAwardThatWasNeverClaimedDoesNotMarkTheNextRanking) {
    show({ranking(1)});
    // The reply is tried without an ActivityId and with one; either way its waiting award must
    // mark the listed ranking of type 1.
    for (const char* id : {"", R"("ActivityId": 101,)"}) {
        open((std::string(R"({"ReturnData": {)") + id + R"("ActivityType": 1, "AchieveStatus": {"Personal": 1}}})")
                 .c_str());
        EXPECT_TRUE(crossRankMod().checkCrossRankRedStatus(1)) << id;
    }
    // The next ranking has the same type but id 102, so a waiting award must be tied to the
    // activity and not to its type.
    crossRankMod().syncCrossRankActivity(Value::list({ranking(1, R"({"ActivityId": 102})")}));
    EXPECT_FALSE(crossRankMod().checkCrossRankRedStatus(1));
}

TEST_F(CrossRankModTest, TheSignUpOutlivesOnlyALoginOfTheSamePlayer) {
    show({});
    crossRankMod().getCrossActivitySignInfoData(5, {});
    agree(15311, R"({"ActivityInfo": {"ActivityId": 5}, "RankList": [["Ann", 9]]})");
    crossRankMod().updateRankAndPower({});
    agree(15312, R"({"ReturnData": {"ActivityPrepareInfo": {"PersonalRank": 2}}})");
    // The same role logs in again, so the rank list and the preparation info, which came from two
    // different replies, must both remain.
    show({});
    EXPECT_EQ(crossRankMod().getRankList().size(), 1);
    EXPECT_EQ(crossRankMod().getActivityPrepareInfo()["PersonalRank"], 2);

    // The role has to change before the login, because the login is where the module tells a
    // returning player from a new one.
    role = 8;
    show({});
    EXPECT_EQ(crossRankMod().getRankList().size() + crossRankMod().getTbCrossActivity().size(), 0);
}
}

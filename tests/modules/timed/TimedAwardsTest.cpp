/*
 * Checks the reckoning behind awards that are earned over time: levels of a pass, sums and order
 * of award lists, scores by rank, the status of a rank award and the steps of achievements. The
 * functions are called directly with small parsed tables, and no server answer is involved. Where
 * a function may change its argument, the tests hand it a copy and use the first value again.
 */
#include "ClientTest.h"
#include "modules/timed/Achievements.h"
#include "modules/timed/passCard.h"
#include "modules/timed/rankAward.h"
#include "value/lists.h"

using TimedAwardsTest = ClientTest;

TEST_F(TimedAwardsTest, APassTellsTheLevelAndWhatWaits) {
    // StageId jumps from 2 to 5 on purpose: with 999 points the level is 5, the id of the last
    // stage reached, and not 3, its position.
    const Value rows = Value::parse(R"([{"StageId":1,"UnlockScore":100},{"StageId":2,"UnlockScore":200},
        {"StageId":5,"UnlockScore":300}])");
    struct Case {
        int value, level;
        int lock, free, special;
        bool waits;
    };
    // At level 2 with two free claims nothing waits while the lock is 0. With 29 the special
    // awards count too, so one special claim leaves one waiting and two leave none. With 30 the
    // same two claims leave something waiting again, and three of each at the last stage settle
    // it.
    for (auto [value, level, lock, free, special, waits] : {Case{99, 0, 0, 0, 0, false}, Case{100, 1, 0, 0, 0, true},
             Case{200, 2, 0, 2, 0, false}, Case{200, 2, 29, 2, 1, true}, Case{200, 2, 29, 2, 2, false},
             Case{200, 2, 30, 2, 2, true}, Case{999, 5, 30, 3, 3, false}}) {
        Value freeClaims = Value::table(), specialClaims = Value::table();
        for (int i = 1; i <= free; i++) freeClaims.push(i);
        for (int i = 1; i <= special; i++) specialClaims.push(i);
        const Value card = passCard(rows, {{"ActiveValue", value}, {"ActiveFreeAwardStat", freeClaims},
                                              {"ActiveSpecialAwardStat", specialClaims}, {"SpecialAwardLock", lock}});
        EXPECT_EQ(card["ActiveLevel"], level) << value;
        EXPECT_EQ(hasPassAward(card, rows.size(), {29, 30}), waits) << value << " with unlock " << lock;
    }
}

TEST_F(TimedAwardsTest, SpecialAwardsAreSummedAndOrdered) {
    // Equal items are added up across the rows: 5 and 2 of item 3_1 become [3,1,7].
    const Value awards = specialAwards(
        Value::parse(R"([{"SpecialAwardList":[[3,1,5],[4,1,1]]},{"SpecialAwardList":[[3,1,2],[3,2,1]]}])"));
    // Without item tables the higher type comes first, and within a type the higher id.
    EXPECT_TRUE(same(mostValuableFirst(awards.copy()), "[[4,1,1],[3,2,1],[3,1,7]]"));
    // Items named in the map, by type_id, go to the front. The others follow in the order of the
    // check above.
    EXPECT_TRUE(same(inOrderOf({{"3_2", 1}}, awards.copy()), "[[3,2,1],[4,1,1],[3,1,7]]"));
    // TcItemType says in which table and under which key the items of type 3 are found. Item 1 has
    // ItemLv 5 there, which lifts it over the higher type 4.
    setTable("TcItemType", R"([{"ItemType":3,"CfgTable":"TcItemSpecial","KeyName":"SpecialId"}])");
    setTable("TcItemSpecial", R"([{"SpecialId":1,"ItemLv":5}])");
    EXPECT_TRUE(same(mostValuableFirst(awards.copy()), "[[3,1,7],[4,1,1],[3,2,1]]")) << "quality comes first";
}

TEST_F(TimedAwardsTest, ScoresKeepTheirFractions) {
    // A row may be a record with Score or a plain list. The 2 is the place of the score in such a
    // list, counted from 1, and a rank without a row scores 0.
    const ScoreOfRank scoreOf = scoresIn(Value::parse(R"([{"Score":12.5},["Wu",12.25]])"), 2);
    EXPECT_EQ(scoreOf(1), 12.5);
    EXPECT_EQ(scoreOf(2), 12.25);
    EXPECT_EQ(scoreOf(3), 0);
}

TEST_F(TimedAwardsTest, ARankAwardIsOpenToRankedPlayersInTheAwardStage) {
    const Value activity =
        Value::parse(R"({"ActivityId":7,"StartTime":"a","EndTime":"b","AwardEndTime":"c","Other":1})");
    struct Case {
        int rank;
        bool inAward, claimed;
        int status, lasting;
    };
    // Status 1 is open and 2 is claimed. Rank 10 is the last place inside the ranges, and 11 is
    // outside. The lasting form differs in that a claimed award stays 2 after the award stage and
    // even when the rank has slipped to 11, but a player with rank 0 gets 0 from both.
    for (auto [rank, inAward, claimed, status, lasting] : {Case{10, true, false, 1, 1}, Case{10, true, true, 2, 2},
             Case{10, false, true, 0, 2}, Case{11, true, true, 0, 2}, Case{11, true, false, 0, 0},
             Case{0, true, false, 0, 0}, Case{0, true, true, 0, 0}}) {
        const Value ranking = {{"Range", Value::parse("[[1,3],[4,10]]")}, {"Rank", rank}};
        EXPECT_EQ(rankAward(activity, ranking.copy(), inAward, claimed)["AchieveStatus"], status) << rank;
        EXPECT_EQ(lastingRankAward(activity, ranking.copy(), inAward, claimed)["AchieveStatus"], lasting) << rank;
    }
    // Missing Rank and Score are filled in with 0, the four activity fields are taken over, and
    // Other is not.
    EXPECT_TRUE(same(rankAward(activity, {{"AwardList", 5}}, true, false),
        R"({"ActivityId":7,"StartTime":"a","EndTime":"b","AwardEndTime":"c","AwardList":5,"Rank":0,"Score":0,"AchieveStatus":0})"));
}

TEST_F(TimedAwardsTest, AchievementsAreClaimedStepByStep) {
    // Type 4 has claimed one step, so its next goal is 20, which 25 has reached. Type 5 has no
    // progress and is still ahead.
    const Achievements own{Value::parse(R"([{"TaskType":4,"CountData":[10,20]},{"TaskType":5,"CountData":[1]}])"),
        Value::parse(R"([{"TaskType":4,"AchieveData":25}])"), Value::parse(R"({"4":1})")};
    EXPECT_EQ(own.stateOf(own.rows[1]), StepState::claimable);
    EXPECT_EQ(own.stateOf(own.rows[2]), StepState::ahead);
    EXPECT_TRUE(own.canClaim());
    // Two claims are as many as CountData has steps, so the row is done. Being const does not keep
    // own from this change, because a Value can be set through a const member.
    own.claimed.set("4", 2);
    EXPECT_EQ(own.stateOf(own.rows[1]), StepState::done);
    EXPECT_FALSE(own.canClaim());
}

TEST_F(TimedAwardsTest, AChainShowsTheStepAfterTheLastClaimed) {
    const Value rows = Value::parse(R"([{"TaskId":11,"Count":5},{"TaskId":14,"Count":9}])");
    struct Case {
        Value lastClaimed;
        int reached, shown;
        StepState state;
    };
    // With nothing claimed, the first row is shown, and 5 of 5 makes it claimable. After 11 comes
    // 14, where 8 of 9 is not enough. After the last row there is no next one, so 14 stays on show
    // as done.
    for (const auto& [lastClaimed, reached, shown, state] :
        {Case{{}, 5, 11, StepState::claimable}, Case{11, 8, 14, StepState::ahead}, Case{14, 9, 14, StepState::done}}) {
        const Step step = shownStep(rows, "Count", positionOf(rows, {{"TaskId", lastClaimed}}), reached);
        EXPECT_EQ(step.row["TaskId"], shown);
        EXPECT_EQ(step.state, state);
    }
}

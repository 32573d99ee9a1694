/*
 * Checks when the first of a finished ranking may have the final award, and what he and the others
 * see instead. stand() writes the condition row into its table, builds the player's record with a
 * function that tells the score of each rank, and returns the ExtraList that FinalAwardMod makes
 * of them. The tests vary the scores, the time and the claim one after another and read mostly the
 * Status.
 */
#include "modules/activities/common/FinalAwardMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "enum/FINAL_AWARD_STATUS.h"
#include "enum/ITEMTYPE.h"
#include "modules/timed/rankAward.h"

namespace {
class FinalAwardModTest : public ClientTest {
protected:
    FinalAwardModTest() {
        login({}, "2026-05-03 21:00:00");
        // 700000 seconds are a little more than 8 days, so ClothesHaveDay comes out as 8 below.
        setTable("TcItemClothes", R"([{"ItemId":8,"Sex":1,"FinalExpireTime":700000}])");
    }

    // The scores of the first ranks, for an activity whose row is {ReachScore, ReachRange, ExtraCondition}.
    Value stand(int type, const char* row, std::vector<double> scores, Value own = {{"Rank", 1}}) {
        const Value condition = Value::parse(row);
        // The row and the player's record get the same type, so that the mod finds the condition
        // for the activity.
        condition.merge(
            {{"ActivityType", type}, {"DisplayAward", Value::list({Value::list({ITEMTYPE::CLOTHES, 8, 1})})}});
        setTable("TcFinalCondition", Value::list({condition}).json().c_str());
        // Ranks count from 1 and the vector from 0. A rank beyond the given scores has 0, so short
        // lists may be used with wider ranges.
        own.merge({{"ActivityType", type}, {"EndTime", "2026-05-03 20:00:00"},
            {"GetRankIndexScore", Value::handle(ScoreOfRank(
                                      [=](int rank) { return rank <= int(scores.size()) ? scores[rank - 1] : 0; }))}});
        return finalAwardMod().getFinalAwardConditionCfg(own)["ExtraList"];
    }
};
}

TEST_F(FinalAwardModTest, ActivitiesAskTheFirstForMoreThanTheOthers) {
    using namespace FINAL_AWARD_STATUS;
    struct Case {
        int type;
        const char* row;
        std::vector<double> scores;
        int needed, status;
    };
    const char* sum = R"({"ReachScore":50,"ReachRange":[2,4]})";
    const char* tower = R"({"ReachScore":5000,"ReachRange":[1,3]})";
    const char* patrol = R"({"ReachScore":50,"ExtraCondition":{"floor_num":5}})";
    // In the first kind he must reach the sum of ranks 2 to 4: 40 + 20 + 0 = 60 is enough, 59 is
    // not. In the second he must be above the last rank of the range, so 50 against 50 fails. In
    // the third his lead must be more than 5: 56 against 50 passes, 55 does not. The 5000 of the
    // second kind is told as 50.
    for (const auto& [type, row, scores, needed, status] : {Case{2013, sum, {60, 40, 20}, 60, GET},
             Case{2013, sum, {59, 40, 20}, 60, NOT_ONE}, Case{2013, sum, {49}, 0, NOT_ONE},
             Case{2028, tower, {50, 50, 49}, 49, GET}, Case{2028, tower, {50, 50, 50}, 50, NOT_ONE},
             Case{2037, patrol, {56, 50}, 5, GET}, Case{2037, patrol, {55, 50}, 5, NOT_ONE}}) {
        const Value standing = stand(type, row, scores);
        EXPECT_EQ(standing["NeedScore1"], 50) << type;
        EXPECT_EQ(standing["NeedScore2"], needed) << type;
        EXPECT_EQ(standing["Status"], status) << type << " " << scores[0];
        EXPECT_EQ(standing["ClothesHaveDay"], 8);
    }
}

TEST_F(FinalAwardModTest, FractionsCount) {
    using namespace FINAL_AWARD_STATUS;
    const char* thirdColumnOfFloor50 = R"({"ReachScore":5003})";
    // 5003 stands for 50.03 here, so a score of 50 falls just short and 51 is enough.
    EXPECT_EQ(stand(2028, thirdColumnOfFloor50, {50})["Status"], NOT_ONE);
    EXPECT_EQ(stand(2028, thirdColumnOfFloor50, {51})["Status"], GET);
    // Ranks 2 and 3 have 10.75 together, more than 10.5. If the fractions were cut off, 10 would
    // stand against 10 and he would pass.
    EXPECT_EQ(stand(2013, R"({"ReachScore":1,"ReachRange":[2,3]})", {10.5, 5.5, 5.25})["Status"], NOT_ONE);
    EXPECT_EQ(scoresIn(Value::parse(R"([["Wu",10.5]])"), 2)(1), 10.5);
}

TEST_F(FinalAwardModTest, TheFirstClaimsAndTheOthersWorshipHim) {
    using namespace FINAL_AWARD_STATUS;
    struct Case {
        const char *now, *own;
        int status;
    };
    // The award opens with the end of the activity. Once claimed it can be looked at for the rest
    // of that day, and from midnight it is YET_GET. Worship by the others is for the same day.
    for (auto [now, own, status] :
        {Case{"2026-05-03 19:59:59", R"({"Rank":1})", CANT_GET}, Case{"2026-05-03 21:00:00", R"({"Rank":1})", GET},
            Case{"2026-05-03 21:00:00", R"({"Rank":1,"HasGetFinalAward":1})", LOOK},
            Case{"2026-05-04 00:00:00", R"({"Rank":1,"HasGetFinalAward":1})", YET_GET},
            Case{"2026-05-03 21:00:00", R"({"Rank":2})", WORSHIP}, Case{"2026-05-04 00:00:00", "{}", CANT_GET}}) {
        setNow(now);
        EXPECT_EQ(stand(2013, R"({"ReachScore":1})", {5}, Value::parse(own))["Status"], status) << now << own;
    }
}

TEST_F(FinalAwardModTest, WithoutClothesThereIsNothingToShow) {
    EXPECT_TRUE(stand(2013, "{}", {}));
    cfgManager()["versionUnlock"].set("900032", false);
    // Only type 2013 is affected by the switch, so the missing clothes are tried with 2028.
    EXPECT_FALSE(stand(2013, "{}", {})) << "the island has none in this version";
    setTable("TcItemClothes", "[]");
    EXPECT_FALSE(stand(2028, "{}", {}));
}

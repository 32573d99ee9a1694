// Prizes go by the alliance that the player had when an event ended, and by his post there.
#include "PracticeTest.h"
#include "practice/paths.h"
#include "practice/standings.h"

namespace {
// Most tests end the events first, then change the player's alliance and compare the gold that his
// claims still bring. The last two tell what stays with an alliance from what goes with the
// player.
class MembershipsTest : public PracticeTest {
protected:
    // In the order of the prizes in claimed(), with a space after each number, the last included.
    static constexpr const char* ofMember = "300 100 100 200 40 200 ";

    // Called before enter(), so that the client logs in when the events are already over.
    static void endAll() {
        court().block("PatrolRole").set("Floor", 6);
        const Value account = court().account(), rankings = court().state("Activities")["Ranked"];
        for (const char* event : {"CrossPatrolActivity", "CrossClearanceActivity", "CrossSiegelordActivity",
                 "RuinsActivityData.RuinsActivityData", "CrossReusableActivity"})
            practicePaths::valueAt(account, event).set("EndTime", "2026-05-01 11:00:00");
        for (const Value& ranking : rankings.items()) ranking.set("EndTime", "2026-05-01 11:00:00");
    }

    static void ask(int action, const Value& fields = Value::table()) {
        netProtocol().action(action, fields, {});
        passTime(100);
    }

    // The gold of each prize. A leader earns more, but for the last one.
    static std::string claimed() {
        const std::pair<int, Value> prizes[] = {{22735, {{"RankType", 2}}}, {19830, {{"RankType", 2}}},
            {15416, {{"RuinsActivityType", 2}}}, {20233, {{"RankType", 2}}}, {21610, {{"RankType", "AllianceRank"}}},
            {11802, {{"ActivityId", "rank5"}}}};
        std::string gold;
        for (const auto& [action, fields] : prizes) {
            // Only the gain is noted, so a claim that brings nothing gives "0 " and the others
            // keep their places.
            const std::int64_t before = court().count(203, 0);
            ask(action, fields);
            gold += std::to_string(court().count(203, 0) - before) + " ";
        }
        return gold;
    }
};
}

TEST_F(MembershipsTest, WhoeverLeavesHisAllianceAfterTheEndKeepsHisPartOfItsPrizes) {
    endAll();
    enter();
    ask(13814);
    EXPECT_EQ(claimed(), ofMember);
}

TEST_F(MembershipsTest, WhoeverThenFoundsAnotherIsStillPaidAsAMember) {
    endAll();
    enter();
    ask(13814);
    // A founder could pass for a leader, who earns more. That the sums stay those of a member
    // shows that the post held at the end decides.
    ask(13803, {{"AllianceName", "Herons"}});
    EXPECT_EQ(claimed(), ofMember);
}

TEST_F(MembershipsTest, WhoeverHadNoneByTheEndWinsNothingWithALaterOne) {
    // Emptied before the events end, so that there is no alliance to be paid for.
    court().account().merge({{"TbAlliance", Value::table()}, {"TbAllianceMember", Value::table()}});
    endAll();
    enter();
    ask(13803, {{"AllianceName", "Herons"}});
    EXPECT_EQ(claimed(), "0 0 0 200 0 0 ") << "his country has won as well";
}

TEST_F(MembershipsTest, EachAllianceHasWhatItsOwnMembersHaveWon) {
    const auto points = [] { return practiceStandings::tell(court(), "alliancePoints")["Score"]; };
    enter();
    // These points do not move with him: Herons has 0 and a3 has 10 while he is there, and a1
    // tells 13 once he is back.
    court().block("AllianceWar").set("PointsWon", 2);
    ask(13804, {{"AllianceName", "Cranes"}});
    EXPECT_EQ(points(), 13) << "also under a new name";
    ask(13814);
    ask(13803, {{"AllianceName", "Herons"}});
    EXPECT_EQ(points(), 0) << "nobody has fought for it";
    for (const auto& [alliance, won] : {std::pair{"a3", 10}, {"a1", 13}}) {
        // He leaves the one alliance before he joins the next.
        ask(13814);
        ask(13810, {{"AllianceId", alliance}});
        EXPECT_EQ(points(), won) << alliance;
    }
}

TEST_F(MembershipsTest, AWarriorsKillsStayHisInAnotherAlliance) {
    enter();
    ask(13814);
    ask(13810, {{"AllianceId", "a3"}});
    // Unlike the points above, his kills still count after the change.
    EXPECT_EQ(practiceStandings::tell(court(), "allianceKills")["Rank"], 2);
}

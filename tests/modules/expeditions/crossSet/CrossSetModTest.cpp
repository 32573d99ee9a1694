/*
 * These tests log in with chosen event blocks and check how the hub orders its events, which rank
 * it shows as headline, and when it turns red. The blocks are dated relative to a fixed clock, so
 * a single value of When decides whether an event is coming, running, awarding or over. The last
 * two tests cover opening the hub after a forced sync and returning to it from an event.
 */
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "ClientTest.h"
#include "enum/CROSS_ACTIVITY_BTN.h"

using namespace CROSS_ACTIVITY_BTN;

namespace {
// The order matters: the value is the number of months by which block moves its dates back.
enum When { coming, running, awarding, over };

// On 1 May at noon the event is at that point.
Value block(When when, const Value& more = {}) {
    // Running is 1, so the event lasts from 15 April to 15 May with awards until 15 June. Coming
    // starts on 15 May, awarding ends its awards on 15 May, and over ended them on 15 April.
    const auto day = [when](int first) { return "2026-0" + std::to_string(first - when) + "-15 00:00:00"; };
    const Value event{{"ActivityId", 31}, {"StartTime", day(5)}, {"EndTime", day(6)}, {"AwardEndTime", day(7)},
        {"OpenTime", Value::list({"10:00:00", "22:00:00"})}};
    event.merge(more);
    return event;
}

Value ranking(int type, When when, int rank = 0) { return block(when, {{"ActivityType", type}, {"Rank", rank}}); }

class CrossSetModTest : public ClientTest {
protected:
    void loginWith(const Value& blocks) {
        // Each login is of another role, so the cases in a loop do not share one.
        role++;
        login(blocks);
    }
};
}

TEST_F(CrossSetModTest, WithoutEventsItHasOnlyItsOrder) {
    // Null, an empty table and an event that is over must all count as no event, even if the last
    // still has a red flag and a rank.
    for (const Value& absent : {Value(), Value::table(), block(over, {{"ShowRed", 1}, {"PersonRank", 3}})}) {
        loginWith({{"CrossPatrolActivity", absent}, {"CrossCeladonActivity", absent}, {"CrossIslandActivity", absent},
            {"CrossNaadamActivity", absent}, {"ShowCrossActivity", Value::list({absent})}});
        EXPECT_FALSE(crossSetMod().checkCrossSetExistStatus());
        EXPECT_FALSE(crossSetMod().checkCrossSetRedStatus());
        EXPECT_EQ(crossSetMod().getFirstCrossRank(), 0);
        EXPECT_TRUE(same(crossSetMod().getCrossStageOrder(), R"([1,2,3,4,5,6,7,8,9,10,11,"crossRank1","crossRank12",
            "crossRank2010","crossRank2023","crossRank2026",13,14,15,16,17,18])"));
    }
    EXPECT_TRUE(same(crossSetMod().getCrossOrder(), "[1,2,3,4,5,6,7,8,9,10,11,12,13,14,15,16,17,18]"));
}

TEST_F(CrossSetModTest, ListsRunningEventsThenSignUpsThenAwards) {
    loginWith({{"CrossPatrolActivity", block(awarding)}, {"CrossNaadamActivity", block(running)},
        {"CrossCeladonActivity", block(running)},
        {"ShowCrossActivity", Value::list({ranking(2023, running), ranking(1, coming), ranking(12, running)})}});
    // Running events keep the hub's own order, so the ranks are sorted by type and not as the
    // server listed them. Then come the sign-up, the award and the rest.
    EXPECT_TRUE(same(crossSetMod().getCrossStageOrder(), R"([4,7,"crossRank12","crossRank2023","crossRank1",1,
        2,3,5,6,8,9,10,11,"crossRank2010","crossRank2026",13,14,15,16,17,18])"));

    setNow("2026-05-02 09:00:00");
    // This index counts from 0. Before it stand 7, crossRank12, crossRank2023, crossRank1, 1, 2
    // and 3, so the daily hours take only celadon out of the running events.
    const HubEntry celadon = crossSetMod().getCrossEntries()[7];
    EXPECT_EQ(celadon.key, CROSS_CELADON) << "before its hours it stands among the rest";
    EXPECT_EQ(celadon.stage, HubEntry::Stage::other);
}

// A running event gives the headline even when it has no rank, which then reads 0, whereas an
// awarding event with rank 0 is passed over for the next. Ranks may arrive as text. Type 77 has no
// place in the hub and is ignored, and an event still to come gives no headline.
TEST_F(CrossSetModTest, TheHeadlineRankIsOfTheFirstRunningEventElseOfTheFirstAwardToComeFor) {
    struct Case {
        Value patrol, naadam, ranks;
        int headline;
    };
    const auto ranked = [](When when, Value rank) { return block(when, {{"PersonRank", rank}}); };
    for (const auto& [patrol, naadam, ranks, headline] :
        {Case{ranked(running, "8"), ranked(running, 2), {}, 8}, Case{block(running), ranked(running, 2), {}, 0},
            Case{ranked(awarding, 8), ranked(running, 2), {}, 2}, Case{ranked(awarding, 0), ranked(awarding, 5), {}, 5},
            Case{ranked(awarding, 8), {}, Value::list({ranking(2023, running, 4), ranking(12, running, 6)}), 6},
            Case{ranked(awarding, 8), {}, Value::list({ranking(77, running, 4)}), 8},
            Case{{}, {}, Value::list({ranking(1, awarding), ranking(12, coming, 3), ranking(2010, awarding, 9)}), 9}}) {
        loginWith({{"CrossPatrolActivity", patrol}, {"CrossNaadamActivity", naadam}, {"ShowCrossActivity", ranks}});
        EXPECT_TRUE(crossSetMod().checkCrossSetExistStatus());
        EXPECT_EQ(crossSetMod().getFirstCrossRank(), headline);
    }
}

TEST_F(CrossSetModTest, AnEventMakesItRedOnlyWhileItExists) {
    loginWith({{"CrossCeladonActivity", block(awarding, {{"ShowRed", 0}})}});
    EXPECT_TRUE(crossSetMod().checkCrossSetRedStatus()) << "a flag of 0 is set";
    // The awards ended on 15 May, so the flag still stored no longer counts.
    setNow("2026-05-16 00:00:00");
    EXPECT_FALSE(crossSetMod().checkCrossSetRedStatus());
}

TEST_F(CrossSetModTest, AForcedSyncComesBeforeTheOpening) {
    login();
    Heard heard{"main_scene_bg_position"};
    int opened = 0;
    // A refusal without a reason shows the general text, and one with a reason shows that reason.
    for (const char* reason : {"", "Closed for now"}) {
        crossSetMod().openCrossSetDialog([&] { opened++; }, true);
        answer(15306, {{"Stat", 3}, {"Info", reason}});
    }
    EXPECT_EQ(
        toasts(), (std::vector<std::string>{"That is not possible now. Please try again later.", "Closed for now"}));
    EXPECT_EQ(opened, 0);
    EXPECT_FALSE(crossSetMod().getEnterSetTag());

    // The callback itself asks whether an event exists, which proves that the answer is stored
    // before the hub opens.
    crossSetMod().openCrossSetDialog([&] { opened += crossSetMod().checkCrossSetExistStatus(); }, true);
    answer(15306, {{"Stat", 0}, {"CrossPatrolActivity", block(running)}});
    EXPECT_EQ(opened, 1);
    EXPECT_TRUE(crossSetMod().getEnterSetTag());
    // One event in total, so the two refused openings sent none.
    EXPECT_EQ(heard.take().size(), 1u);
}

TEST_F(CrossSetModTest, OnlyWhoCameFromItInThisLoginReturnsToIt) {
    login();
    Heard heard{"main_scene_bg_position"};
    int closed = 0;
    const auto reopens = [&] {
        crossSetMod().returnToHub([&] { closed++; });
        return !heard.take().empty();
    };
    crossSetMod().setCrossEnterTag(120);
    // The first return uses up the tag, so the second only closes. A login clears it too.
    EXPECT_TRUE(reopens());
    EXPECT_FALSE(reopens());
    crossSetMod().setCrossEnterTag(120);
    login();
    EXPECT_FALSE(crossSetMod().getEnterSetTag());
    EXPECT_FALSE(reopens());
    // The callback runs on each return, whether or not the hub opens again.
    EXPECT_EQ(closed, 3);
}

/*
 * Checks how replies written as data are worked out and booked on a court. Most tests have
 * courtOf() write a small a.json and build a Court on it, put requests for action 7 to
 * fixedReplies::booked(), and compare the reply or the gold, which starts at 100. What one request
 * books stays in the court, so the order of requests within a test matters. The tests of days,
 * hours and weeks move the device clock and let practiceDay::beginIfDue() renew the state. The
 * last two run a whole client instead.
 */
#include "practice/fixedReply.h"

#include "WalkTest.h"
#include "engine/files.h"
#include "moveDeviceClock.h"
#include "practice/day.h"
#include "tools/time.h"

namespace {
class FixedReplyTest : public WalkTest {
protected:
    // The reply is pasted in as the value of "7" with only the outer brace after it, so a test can
    // close its own object and go on with further keys beside it, such as "State" or "8".
    Court courtOf(const std::string& reply) {
        files::setRoot(Folder::practice, documents);
        files::write(Folder::documents, "a.json",
            R"({"10001": {"RoleData": {"TbResources": {"Golds": 100}, "Shop": {"Bought": []}}}, "7": )" + reply + "}");
        // Made only now, when the file it is to read has been written.
        return {};
    }
};
}

TEST_F(FixedReplyTest, TellsWhatItsDataSay) {
    const char *poor = R"({"Stat": 1, "Info": "You don't have enough for this."})",
               *had = R"({"Stat": 1, "Info": "You have had this already."})";
    // An award of 5 makes "$held 203" say 105, so awards are booked before such values are filled
    // in. With an empty "$gives" the AwardList is told but not granted, and the gold stays at 100.
    const struct {
        const char* written;
        // Put to the same court in turn. With N = 3 the cost is 3 * 30 = 90 and the gift 3 * 2 =
        // 6, which leaves 10 gold, too little for the next request at 30.
        std::vector<std::pair<const char*, const char*>> asked;
        // What is left after the last request. A refusal takes nothing: where the 30 gold are
        // there but the item 3 1 is not, all 100 remain.
        int gold;
    } cases[] = {
        {R"({"Award": {"ItemType": 203, "ItemId": 0, "Count": 5}, "Gold": "$held 203"})",
            {{"{}", R"({"Award": {"ItemType": 203, "ItemId": 0, "Count": 5}, "Gold": 105})"}}, 105},
        {R"({"$gives": [], "AwardList": [[203, 0, 5]], "Price": "$4.99"})",
            {{"{}", R"({"AwardList": [[203, 0, 5]], "Price": "$4.99"})"}}, 100},
        {R"({"$times": "N", "$costs": [[203, 0, 30]], "$gives": ["A.B"], "A": {"B": [[3, 1, 2]]}, "Left": "$left", "Has": "$held 3 1"})",
            {{R"({"N": 3})", R"({"A": {"B": [[3, 1, 6]]}, "Left": 10, "Has": 6})"}, {R"({"N": 1})", poor}}, 10},
        {R"({"AwardList": [[203, 0, "$chance 7 7"]]})", {{"{}", R"({"AwardList": [[203, 0, 7]]})"}}, 107},
        {R"({"$times": "N", "Award": [203, 0, 5]})",
            {{R"({"N": 10000})", R"({"Stat": 1, "Info": "That is too many."})"},
                {R"({"N": 0})", R"({"Stat": 1, "Info": "That is too few."})"}},
            100},
        {R"({"$costs": [[203, 0, 30], [3, 1, 1]]})", {{"{}", poor}}, 100},
        {R"({"$limit": 1, "$by": "Id", "$adds": {"Shop.Bought": "$sent Id"}, "All": "$block Shop.Bought"})",
            {{R"({"Id": 4})", R"({"All": [4]})"}, {R"({"Id": 4})", had}, {R"({"Id": 2})", R"({"All": [4, 2]})"}}, 100},
        {R"({"$adds": {"Shop.Calls": {"Id": "$count"}}, "All": "$block Shop.Calls"})",
            {{"{}", R"({"All": [{"Id": 1}]})"}, {"{}", R"({"All": [{"Id": 1}, {"Id": 2}]})"}}, 100},
        {R"({"A": 0, "$cases": [{"$when": {"Id": 4}, "A": "$now+60"}]})",
            {{R"({"Id": "4"})", R"({"A": "2026-05-01 12:01:00"})"}, {"{}", R"({"A": 0})"}}, 100},
        {R"({"N": "$count", "$turns": [{"A": 1}, {"A": 2}]})",
            {{"{}", R"({"N": 1, "A": 1})"}, {"{}", R"({"N": 2, "A": 2})"}, {"{}", R"({"N": 3, "A": 2})"}}, 100},
        {R"({"$rounds": true, "$turns": [{"A": 1}, {"A": 2}]})",
            {{"{}", R"({"A": 1})"}, {"{}", R"({"A": 2})"}, {"{}", R"({"A": 1})"}}, 100},
    };
    for (const auto& [written, asked, gold] : cases) {
        // A new court for each case, so that counts, limits and gold begin afresh.
        const Court court = courtOf(written);
        for (const auto& [fields, reply] : asked)
            EXPECT_TRUE(same(fixedReplies::booked(court, 7, Value::parse(fields)), reply)) << written;
        EXPECT_EQ(court.count(203, 0), gold) << written;
    }
}

TEST_F(FixedReplyTest, LimitsOfADayAndWhatElseIsDailyBeginAnewWithTheNext) {
    const Court court = courtOf(R"({"$limit": 1, "$daily": true, "N": "$count"}, "State": {"Daily":
        {"Shop.Waits": true, "Shop.Visits": {"Adds": 1}, "Shop.Day": {"PerDay": 1}, "Shop.Bought.*.Count": 0, "Shop.Unknown": 1}})");
    court.block("Shop").mergeDeep(
        Value::parse(R"({"Waits": false, "Visits": 4, "Day": 4, "Bought": [{"Id": 1, "Count": 2}]})"));
    // The first round expects no change, the second comes three days later. Visits then gets its
    // Adds once, 4 + 1 = 5, but Day its PerDay for each day passed, 4 + 3 * 1 = 7.
    for (const char* shop : {R"({"Waits": false, "Visits": 4, "Day": 4, "Bought": [{"Id": 1, "Count": 2}]})",
             R"({"Waits": true, "Visits": 5, "Day": 7, "Bought": [{"Id": 1, "Count": 0}]})"}) {
        practiceDay::beginIfDue(court);
        EXPECT_TRUE(same(court.block("Shop"), shop));
        EXPECT_EQ(fixedReplies::booked(court, 7, {})["N"], 1);
        // Again on the same day, this must not lift the limit, or the next request would be
        // granted.
        practiceDay::beginIfDue(court);
        EXPECT_EQ(fixedReplies::booked(court, 7, {})["Info"], "You have had this already.");
        moveDeviceClock(3 * oneDay);
    }
}

TEST_F(FixedReplyTest, WhatIsCountedByTheHourOrTheWeekBeginsAnewWithThese) {
    // The clock starts at noon on a Friday, 12 + 24 + 24 hours before Monday begins.
    constexpr std::int64_t hour = 3600, fromFridayNoonToMonday = 60 * hour;
    const Court court = courtOf(R"({}, "State": {"Hourly": {"Shop.Cheers": 0, "Shop.Leader": {"Turns": ["Ann", "Bo"]}},
        "Weekly": {"Shop.Chests": 0}})");
    court.block("Shop").set("Leader", "");
    // The moves add up: 12:00:00, 12:59:59, 13:00:00, Sunday 23:59:59, Monday 00:00:00. The leader
    // goes by the hours passed, not by how often the state was renewed: 59 after noon is odd and
    // gives Bo, 60 is even and gives Ann.
    const struct {
        std::int64_t passed;
        int cheers, chests;
        const char* leader;
    } cases[] = {{0, 1, 1, "Ann"}, {hour - 1, 1, 1, "Ann"}, {1, 0, 1, "Bo"},
        {fromFridayNoonToMonday - hour - 1, 0, 1, "Bo"}, {1, 0, 0, "Ann"}};
    for (const auto& [passed, cheers, chests, leader] : cases) {
        moveDeviceClock(passed);
        // Both are set to 1 again in each round, so a 0 can only come from the renewal that
        // follows.
        court.block("Shop").merge({{"Cheers", 1}, {"Chests", 1}});
        practiceDay::beginIfDue(court);
        EXPECT_EQ(court.block("Shop")["Cheers"], cheers);
        EXPECT_EQ(court.block("Shop")["Chests"], chests);
        EXPECT_EQ(court.block("Shop")["Leader"], leader);
    }
}

TEST_F(FixedReplyTest, APlaceEarnsTheAwardOfItsRangeAndNoneBehindTheLast) {
    // Place 1 lies in the range [1, 1] and earns 9, places 2 and 3 lie in [2, 3] and earn 5. For a
    // leader his own list replaces the common one: 20, not 29.
    const struct {
        int place, leads, gold;
        const char* refusal = "";
    } cases[] = {{0, 0, 0, "There is nothing to claim."}, {1, 0, 9}, {1, 4, 20}, {2, 0, 5}, {3, 0, 5},
        {4, 0, 0, "There is nothing to claim."}};
    for (const auto& [place, leads, gold, refusal] : cases) {
        SCOPED_TRACE(place);
        const Court court = courtOf(R"({"AwardList": "$prize Shop.Place 8 Ranges ForAll ForLeader"}, "8": {
            "Ranges": [[1, 1], [2, 3]], "ForAll": [[[203, 0, 9]], [[203, 0, 5]]], "ForLeader": [[[203, 0, 20]], []]})");
        court.block("Shop").set("Place", place);
        court.block("TbAllianceMember").set("AuthLv", leads);
        EXPECT_EQ(fixedReplies::booked(court, 7, {})["Info"].text(), refusal);
        EXPECT_EQ(court.count(203, 0), 100 + gold);
    }
}

TEST_F(FixedReplyTest, AnAllianceRisesWithTheDeedsOfThePlayer) {
    // The points are added before the reply is filled in: 30 of the side and 20 of the player make
    // 50, behind the rivals' 60. The second request makes it 70 and the first place.
    const Court court = courtOf(R"({"$adds": {"Shop.Score": 20}, "Place": "$place sides", "Score": "$block Shop.Total",
        "Rows": "$ranking sides AllianceName Score"}, "State": {"Standings": {"sides": {"Score": "Shop.Score", "Ranks": [],
        "Total": "Shop.Total", "Side": {"Score": 30}, "Rivals": [{"AllianceName": "Cranes", "Score": 60}]}}})");
    court.block("TbAlliance").set("Name", "Lotus");
    for (const char* told : {R"({"Place": 2, "Score": 50, "Rows": [["Cranes", 60], ["Lotus", 50]]})",
             R"({"Place": 1, "Score": 70, "Rows": [["Lotus", 70], ["Cranes", 60]]})"})
        EXPECT_TRUE(same(fixedReplies::booked(court, 7, {}), told));
}

TEST_F(FixedReplyTest, APushComesAfterItsReply) {
    enter();
    // The client hears this as the event "push77", named by the Id, with the text taken from the
    // request that caused it.
    court().written(10060).set("$pushes", Value::parse(R"([{"Id": 77, "Data": {"Text": "$sent Text"}}])"));
    std::string heard;
    const Listener onPush([&](const Value& push) { heard += push["data"]["Text"].text(); });
    eventManager().addEventListener("push77", onPush);
    netProtocol().action(10060, {{"Text", "push"}}, [&](const Value&) { heard += "reply "; });
    passTime(20);
    EXPECT_EQ(heard, "reply push");
}

TEST_F(FixedReplyTest, NothingIsRefusedThatTheClientAsksByItself) {
    std::vector<int> refused;
    const Listener onReply([&](const Value& reply) {
        if (reply["Stat"] != 0) refused.push_back(int(reply["ActionId"].integer()));
    });
    enter();
    eventManager().addEventListener("http", onReply);
    passTime(100000);
    // Without this, a client that asked for nothing would pass as well.
    EXPECT_GT(timesSent(10053), 0);
    EXPECT_EQ(refused, std::vector<int>{});
    EXPECT_EQ(toasts(), std::vector<std::string>{});
}

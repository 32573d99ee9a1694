/*
 * Checks when the marks that call the player to claim something light up and go out. The tests log
 * in with enter(), make claims or move the clock, and then read the marks in one of two ways:
 * isLit() has the court work them out and reads one from the account, while areLit() asks the
 * client's own entrances. What is claimed or bought stays booked for the rest of a test, so its
 * steps build on each other.
 */
#include "practice/marks.h"

#include "PracticeTest.h"
#include "moveDeviceClock.h"
#include "practice/PracticeServer.h"
#include "practice/Till.h"
#include "practice/paths.h"
#include "scene/placeMap/Entrance.h"
#include "tools/time.h"

#include <set>

namespace {
class PracticeMarksTest : public PracticeTest {
protected:
    // Whether the server agrees.
    bool claims(int action, const Value& fields) {
        // The callback refers to this local, so the reply has to come within the passTime() below.
        Value told;
        practiceServer().request(action, fields, [&told](const Value& reply) { told = reply; });
        passTime(100);
        return told["Stat"] == 0;
    }

    static bool isLit(const char* mark) {
        // The account holds the marks as they were last worked out, so this comes first, or a
        // claim just made might not show.
        practiceMarks::lookAnew(court());
        return bool(practicePaths::valueAt(court().account(), mark));
    }

    static std::set<std::string> areLit() {    // the ways in
        std::set<std::string> names;
        for (const Entrance& entrance : allEntrances())
            if (entrance.isThere() && entrance.hasNews()) names.insert(entrance.name());
        return names;
    }

    static void buy(const char* product, int amount) {
        const Till till(court());
        till.verify(till.place({{"productId", product}, {"roleId", 1}}, amount), 1);
    }
};
}

TEST_F(PracticeMarksTest, GiftsOfTheDayGoOutWithTheLastAndAreAnnouncedAnewTheNextDay) {
    const struct {
        const char* mark;
        std::vector<std::pair<int, const char*>> gifts;
    } cases[] = {
        {"PlayerRegressData.ShowRed",
            {{18602, "{}"}, {18605, R"({"Day": 2})"}, {18606, R"({"TaskId": 1})"}, {18606, R"({"TaskId": 2})"}}},
        {"VipLimitGiftRed", {{21003, "{}"}, {21001, "{}"}}},
        {"FestivalCashActivity.ShowRed", {{20110, R"({"ActivityId": 524, "DayNum": 1})"}}},
        {"CrossGroupPurchaseActivity.RedDot", {{20103, "{}"}}},
        {"GrowthPlanRecord.HasNews", {{18202, "{}"}, {18203, R"({"Index": 0})"}, {18204, "{}"}}},
        {"LimitFundData.401.LimitFundRedData.LoginFundRed", {{18303, "{}"}}},
        {"MinisterFund.501.MinisterFundRedData.Points", {{21103, "{}"}}},
        {"TradeSea.WorshipRed", {{21744, "{}"}}},
    };
    enter();
    // The products carry ids found again below: 19_524 goes with ActivityId 524, 9_401_1 with
    // LimitFundData.401 and 27_501 with MinisterFund.501.
    for (const auto& [product, amount] : {std::pair{"19_524", 5}, {"8_301_1_1_1", 10}, {"9_401_1", 30}, {"27_501", 20}})
        buy(product, amount);
    for (const auto& [mark, gifts] : cases)
        for (const auto& [action, fields] : gifts) {
            // Asked before each gift, so a mark with several, such as the four of
            // PlayerRegressData.ShowRed, may go out only with the last.
            EXPECT_TRUE(isLit(mark)) << mark << " before " << action;
            EXPECT_TRUE(claims(action, Value::parse(fields))) << action;
        }
    // Looked at once everything is claimed, which also shows that no later claim has lit an
    // earlier mark again.
    for (const auto& [mark, gifts] : cases) EXPECT_FALSE(isLit(mark)) << mark;
    EXPECT_FALSE(claims(20110, Value::parse(R"({"ActivityId": 524, "DayNum": 2})"))) << "that day is yet to come";

    // Nothing is bought after this: the purchases of the day before have to light their marks on
    // the next day too.
    moveDeviceClock(oneDay);
    enter();
    for (const auto& [mark, gifts] : cases) EXPECT_TRUE(isLit(mark)) << mark;
}

TEST_F(PracticeMarksTest, EachWeekOfAPassBringsItsTasksAnew) {
    constexpr std::int64_t untilNextWeek = 5 * oneDay;
    const struct {
        const char* mark;
        int claimTasks, claimLevels;
    } passes[] = {{"MonthlyActivityData.RedDot", 20906, 20904}, {"NewMonthlyActivityData.RedDot", 22106, 22104}};
    enter();
    // The first round is the week at hand, the second the next one. There is no new enter()
    // between them, so the tasks have to come anew while the client runs on.
    for (const std::int64_t wait : {std::int64_t(0), untilNextWeek}) {
        moveDeviceClock(wait);
        for (const auto& [mark, claimTasks, claimLevels] : passes) {
            EXPECT_TRUE(claims(claimTasks, {})) << "whoever logs in has done the first";
            EXPECT_TRUE(isLit(mark));
            EXPECT_TRUE(claims(claimLevels, {}));
            // Holds only if both are false: the mark is out, and the same tasks cannot be claimed
            // twice in a week.
            EXPECT_FALSE(isLit(mark) || claims(claimTasks, {}));
        }
    }
}

TEST_F(PracticeMarksTest, DeedsLightAMarkUntilWhatTheyHaveBroughtIsUsedUp) {
    struct Step {
        int action;
        const char* fields;
        bool isLitThen;
    };
    // A step may light a mark as well as put it out. After the first 21202 of the scroll, three of
    // 21203 leave it lit; after the second, a single one puts it out, and 21207 lights it again.
    const struct {
        const char* mark;
        std::vector<Step> steps;
    } cases[] = {
        {"CrossLotteryActivity.ShowRed",
            {{18806, R"({"TaskType": 1})", false}, {18809, "{}", true}, {18806, R"({"TaskType": 5})", false},
                {18813, R"({"PoolId": 1})", false}, {18803, R"({"ActivityId": 1880, "LotteryCount": 10})", true},
                {18804, "{}", false}}},
        {"Bliss.RedData.SecretScrollRed",
            {{21202, R"({"AwardIdx": 0})", true}, {21203, R"({"GridIdx": 0})", true},
                {21203, R"({"GridIdx": 1})", true}, {21203, R"({"GridIdx": 2})", true},
                {21202, R"({"AwardIdx": 0})", true}, {21203, R"({"GridIdx": 0})", false}, {21207, "{}", true}}},
        // A free voyage waits, and then one for an item.
        {"TradeSea.HaveTradeSeaHand",
            {{21731, "{}", false}, {21738, "{}", false}, {21737, "{}", true}, {21745, "{}", false}}},
        // Soldiers are wanted at sea, but not those of a new member.
        {"AllianceRedDot", {{14603, R"({"BattleshipType": 1, "SoldierNum": 100})", false}, {14604, "{}", true},
                               {13814, "{}", false}, {13808, "{}", false}}},
    };
    enter();
    // All cases share one court and each step needs what those before it have left, so their order
    // matters.
    for (const auto& [mark, steps] : cases) {
        EXPECT_TRUE(isLit(mark)) << mark;
        for (const auto& [action, fields, isLitThen] : steps) {
            EXPECT_TRUE(claims(action, Value::parse(fields))) << action;
            EXPECT_EQ(isLit(mark), isLitThen) << mark << " after " << action;
        }
    }
}

TEST_F(PracticeMarksTest, FullStoresOfTheTradeCitiesCallToCollect) {
    const char* mark = "TradeCity.TradeCityRed.TradeGoldMaxTime";
    enter();
    for (const auto& [action, fields] :
        {std::pair{21705, R"({"CityId": 1})"}, {21704, R"({"CityId": 1, "StrongholdId": 1})"},
            {21704, R"({"CityId": 1, "StrongholdId": 2})"}, {21707, "{}"}})
        EXPECT_TRUE(claims(action, Value::parse(fields))) << action;
    constexpr std::int64_t hour = 3600;
    // The two moves add up, as nothing is collected in between: after 4 hours the stores are not
    // yet full, after 8 they are.
    for (const bool areFull : {false, true}) {
        moveDeviceClock(4 * hour);
        enter();
        EXPECT_EQ(isLit(mark), areFull);
    }
    EXPECT_TRUE(claims(21707, {}));
    EXPECT_FALSE(isLit(mark));
}

TEST_F(PracticeMarksTest, TheLoginItselfCallsToTheCourtsWork) {
    // No passTime() follows, unlike in the next test, since these marks have to come with the
    // login.
    enter();
    for (const char* hall : {"Throne Hall", "Grand Council"})
        EXPECT_TRUE(areLit().contains(hall)) << hall << ", before the syncs tell of it";
}

TEST_F(PracticeMarksTest, WhatHasEndedCallsNoLonger) {
    constexpr std::int64_t untilAllHavePaid = 5 * oneDay;
    const auto events = {"Cross-Server", "Jewellery", "Sea Trade", "Festival", "Beast Raid"};
    enter();
    passTime(1000);
    // Has to hold first, or their absence after the move would prove nothing.
    for (const char* event : events) EXPECT_TRUE(areLit().contains(event)) << event;
    moveDeviceClock(untilAllHavePaid);
    enter();
    passTime(1000);
    // An entrance that has gone passes as well as a dark one, since areLit() takes only those that
    // are there and have news.
    for (const char* event : events) EXPECT_FALSE(areLit().contains(event)) << event;
}

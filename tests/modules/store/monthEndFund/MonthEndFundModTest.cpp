/*
 * Tests the month-end funds, from their login list through entering, paying and taking daily
 * awards. Syncs and payments write to the same records, so the tests look at what each may
 * overwrite. The sub funds arrive with an entry and decide what can be bought or recommended.
 */
#include "modules/store/monthEndFund/MonthEndFundMod.h"

#include "PayTest.h"
#include "modules/player/item/ItemMod.h"

namespace {
class MonthEndFundModTest : public PayTest {
protected:
    MonthEndFundModTest() {
        login(Value::parse(R"({"MonthEndFundActivity": [{"ActivityId": 2}, {"ActivityId": 3}]})"));
    }

    // Enters fund 2; fund 3 is never opened and serves for comparison.
    void enter(const char* reply) {
        monthEndFundMod().enterMonthEndFundDialog(2, {});
        agree(21901, reply);
    }
};
}

TEST_F(MonthEndFundModTest, ASyncKeepsWhatWasPaidForAndDropsWhatItLacks) {
    MonthEndFundMod& funds = monthEndFundMod();
    Heard heard{"update_month_end_fund_main_dialog_event_2"};
    // Without fund data the message changes nothing, so just the second one is heard.
    deliver(R"({"Stat": 30})");
    deliver(R"({"Stat": 30, "RoleMonthEndFundData": {"ActivityId": 2, "EndTime": "2026-05-08 00:00:00"}})");
    EXPECT_EQ(heard.take().size(), 1u);
    // An empty sync does not clear the list.
    funds.syncMonthEndFundActivityData(Value::table());
    EXPECT_EQ(funds.getMonthEndFundActivityData().size(), 2);
    // Fund 2 comes twice and the later row counts, so Lost is gone. The ThemeId of 0 turns into 1,
    // the marks of the payment stay, and fund 3 is dropped because the list lacks it.
    funds.syncMonthEndFundActivityData(
        Value::parse(R"([{"ActivityId": 1}, {"ActivityId": 2, "Lost": 1}, {"ActivityId": 2, "ThemeId": 0}])"));
    EXPECT_TRUE(same(funds.getMonthEndFundActivityData(2),
        R"({"ActivityId": 2, "ThemeId": 1, "IsPurchase": true, "RedDot": true, "RoleEndTime": "2026-05-08 00:00:00"})"));
    EXPECT_TRUE(funds.getMonthEndFundActivityData(1) && !funds.getMonthEndFundActivityData(3));
    // A payment for a fund that was dropped brings its record back, with no RoleEndTime because no
    // EndTime came.
    deliver(R"({"Stat": 30, "RoleMonthEndFundData": {"ActivityId": 3}})");
    EXPECT_TRUE(same(funds.getMonthEndFundActivityData(3), R"({"ActivityId": 3, "IsPurchase": true, "RedDot": true})"));
}

TEST_F(MonthEndFundModTest, OnlyTheSubFundsOfTheLastEntryAreOnSale) {
    const MonthEndFundMod& funds = monthEndFundMod();
    setTable("TcRecharge", R"([{"ProductId": "30", "Amount": 100}, {"ProductId": "30", "Amount": 300}])");
    EXPECT_FALSE(funds.getRecommendFundData(2));
    enter(R"({"SubMonthEndFundActivityList": [{"ActivityId": 2, "FundId": 1, "Amount": 300},
        {"ActivityId": 2, "FundId": 2, "Amount": 100}, {"ActivityId": 2, "FundId": 3, "Amount": 200}]})");
    // Sorted by price. Fund 3 costs 200, for which the recharge table has no row, so it gets no
    // string. Each string joins product, activity and fund.
    EXPECT_TRUE(same(funds.getAllRechargePayStr(2), R"(["30_2_2", "30_2_1"])"));
    EXPECT_EQ(funds.getRecommendFundData(2)->fund["FundId"], 2);
    // This answer has no sub funds, so the earlier ones stay. By price they run 2, 3, 1, which
    // puts fund 1 at position 3.
    enter(R"({"RoleMonthEndFundData": {"RecommendFundId": 1}})");
    EXPECT_EQ(funds.getRecommendFundData(2)->position, 3);

    // A new list replaces the old one. The recommendation still names fund 1, which is no longer
    // there, so none is found.
    enter(R"({"SubMonthEndFundActivityList": [{"ActivityId": 2, "FundId": 2, "Amount": 100}]})");
    EXPECT_FALSE(funds.getBuySubMonthEndFundActivityData(2, 1) || funds.getRecommendFundData(2));
    EXPECT_EQ(funds.getAllRechargePayStr(2).size(), 0);
}

TEST_F(MonthEndFundModTest, ItIsRedUntilItIsSeenAndOnceBoughtAsTheServerSays) {
    MonthEndFundMod& funds = monthEndFundMod();
    funds.enterMonthEndFundDialog(2, {});
    // A failed entry does not count as seen, so the fund stays red.
    answer(21901, {{"Stat", 1}});
    EXPECT_TRUE(funds.getMonthEndFundRedPoint(2));
    enter("{}");
    EXPECT_TRUE(!funds.getMonthEndFundRedPoint(2) && funds.getMonthEndFundRedPoint(3));
    enter(
        R"({"MonthEndFundActivityData": {"IsPurchase": true, "RedDot": true}, "RoleMonthEndFundData": {"AwardStatus": [1, 0]}})");
    funds.takeMonthEndFundDailyAward(2, 1, {});
    EXPECT_EQ(agree(21902, R"({"AwardList": [[3, 1, 2]], "AwardStatus": [2]})")["Index"], 1);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 2);
    // The new AwardStatus replaces [1, 0] as a whole and is not merged into it.
    EXPECT_TRUE(same(funds.getRoleMonthEndFundData(2)["AwardStatus"], "[2]"));
    // Once bought, the server's RedDot decides, even with the award just taken.
    EXPECT_TRUE(funds.getMonthEndFundRedPoint(2));
}

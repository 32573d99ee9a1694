// The month-end fund pays day by day, from that of the purchase on.
#include "practice/PracticeRule.h"
#include "practice/Till.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>

namespace {
enum DayStatus { ahead, claimable, claimed };

Value daysOf(const Court& court, const Value& fundId) {
    return findRecord(court.written(21901)["SubMonthEndFundActivityList"], {{"FundId", fundId}})["DailyAwardList"];
}

// Opens the days that have come since the last call. Days count from 1 and stop at the length of
// the list: with 5 states on day 8, reached is 5. Only days still ahead are changed, so a claimed
// day stays claimed however often this runs.
Value statusOfDays(const Court& court) {
    const Value own = court.block("RoleMonthEndFund"), states = own["AwardStatus"];
    const std::int64_t reached = std::min<std::int64_t>(getPassDayIndex(own["BoughtAt"]), states.length());
    for (int day = 1; day <= reached; day++)
        if (states[day] == ahead) states.set(day, claimable);
    return states;
}

const PracticeSale sell("30", [](Court& court, const std::vector<Value>& ids, const Value& reply) {
    constexpr std::int64_t week = 7 * oneDay;
    // The first id names the activity, the second the fund. With another number of ids nothing is
    // written.
    if (ids.size() != 2) return;
    const Value own = court.block("RoleMonthEndFund"), states = Value::table();
    for (int day = daysOf(court, ids[1]).length(); day > 0; day--) states.push(ahead);
    const Value end = secToDate(Court::now() + week);
    own.merge({{"FundId", ids[1]}, {"AwardStatus", states}, {"EndTime", end}, {"BoughtAt", secToDate(Court::now())}});
    // Needs AwardStatus and BoughtAt from the merge above. It comes before the copy for the reply,
    // so that the first day is told as claimable at once.
    statusOfDays(court);
    findRecord(court.account()["MonthEndFundActivity"], {{"ActivityId", ids[0]}})
        .merge({{"IsPurchase", true}, {"RoleEndTime", end}});
    reply.set("RoleMonthEndFundData", own.copy());
});

const PracticeRule enter(21901, [](Court& court, const Value&) {
    statusOfDays(court);
    return court.fixedReply(21901);
});

const PracticeRule claimDay(21902, [](Court& court, const Value& fields) -> Value {
    // Brought up to date first, or a day that came since the last visit would be refused.
    const Value states = statusOfDays(court), day = fields["Index"];
    if (states[day] != claimable) return Court::refusal("There is nothing to claim.");
    states.set(day, claimed);
    const Value awards = daysOf(court, court.block("RoleMonthEndFund")["FundId"])[day];
    return {{"AwardList", court.give(awards)}, {"AwardStatus", states}};
});
}

/*
 * Tells from the dates in the shared welfare record whether the month and the year card still run
 * and whether their awards can be claimed. The module holds no state: each question reads the
 * record again, and a claim merges its new date there. The server switch for the new mode changes
 * how an expiry is read and lets a card without pet progress lose its dates.
 */
#include "modules/rewards/welfare/PlanCardMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/rewards/welfare/WelfareMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
constexpr const char* never = "2010-01-01 00:00:00";

Value stored(Key name) { return welfareMod().getWelfareData(name); }
// Both cards use the same endings, so month with "DayStatus" gives "MonthPlanDayStatus". A new
// field must follow this pattern to be found.
std::string fieldOf(PlanCardMod::Card card, const char* name) {
    return (card == PlanCardMod::month ? "MonthPlan" : "YearPlan") + std::string(name);
}

Value awardsOf(PlanCardMod::Card card) {
    const Value awards = Value::table();
    for (const std::string& name : {fieldOf(card, "DayAward"), fieldOf(card, "WeekAward")})
        awards.set(name, tableOr(dataMod().getEnvCfg(name)));
    return awards;
}

bool hasPetProgress(PlanCardMod::Card card) {
    // A missing value reads as 1, so only a stored 0 means no progress. The month card needs both
    // of its fields at 0 to count as without progress.
    const auto isZero = [](Key name) { return stored(name).number(1) == 0; };
    if (card == PlanCardMod::year) return !isZero("DogAccompanyDay");
    return !isZero("MonthPlanCatStage") || !isZero("CatAccompanyDay");
}
}

bool PlanCardMod::getNewMonthAndYearCardStatus() const {
    return switches().i18n["OPEN_NEW_MONTH_AND_YEARS_CARD"] && dataMod().getRoleData("Cat");
}

bool PlanCardMod::checkNewAndOldMonthAndYearCard(Card card) const {
    if (!getNewMonthAndYearCardStatus()) return false;
    if (hasPetProgress(card) || welfareMod().wasUpdated(fieldOf(card, "ExpireTime"))) return true;
    // Written straight to the record and not through updateWelfareData, which would mark the
    // expiry as updated and make the next call answer true.
    for (const char* date : {"ExpireTime", "DayStatus", "WeekStatus"})
        welfareMod().getWelfareData().set(fieldOf(card, date), never);
    return false;
}

Value PlanCardMod::expiryOf(Card card) const { return stored(fieldOf(card, "ExpireTime")); }

bool PlanCardMod::isExpired(Card card) const {
    // An expiry at noon on the 10th ends the card at noon in the old mode, but only when the 10th
    // is over in the new one.
    if (getNewMonthAndYearCardStatus()) return checkTimeYesterday(expiryOf(card));
    return dataMod().getNowTime() >= dateToSec(expiryOf(card));
}

bool PlanCardMod::isShowRenewBtn() const {
    const std::string since = dataMod().getEnvCfg("MonthAndYearRenewShowTimes").text("2022-07-01 00:00:00");
    return dateToSec(since) < dataMod().getNowTime();
}

std::int64_t PlanCardMod::calMonthCardAndYearCardDate(const Value& date, const Value& moment) {
    // The 1 counts the first day too. If the date lies 9 days ahead, the result from today is 10,
    // and from a moment 3 days ahead it is 9 - 3 + 1 = 7.
    return getPassDay(date) - (moment ? getPassDay(secToDate(momentOf(moment))) : 0) + 1;
}

Value PlanCardMod::getMonthPlanData() const { return awardsOf(month); }
Value PlanCardMod::getYearPlanData() const { return awardsOf(year); }

bool PlanCardMod::monthPlanDailyAwardsStatus() const {
    // The stored status is the date of the last claim, not a flag. An expired card gives nothing,
    // however old that date is.
    return !isExpired(month) && checkTimeYesterday(stored("MonthPlanDayStatus"));
}

bool PlanCardMod::monthPlanWeeklyAwardsStatus() const {
    return !isExpired(month) && checkTimeWeek(stored("MonthPlanWeekStatus"));
}

bool PlanCardMod::yearPlanDailyAwardsStatus() const {
    return !isExpired(year) && checkTimeYesterday(stored("YearPlanDayStatus"));
}

bool PlanCardMod::yearPlanWeeklyAwardsStatus() const {
    return !isExpired(year) && checkTimeWeek(stored("YearPlanWeekStatus"));
}

bool PlanCardMod::allPlansAwardsStatus() const {
    return monthPlanDailyAwardsStatus() || monthPlanWeeklyAwardsStatus() || yearPlanDailyAwardsStatus() ||
           yearPlanWeeklyAwardsStatus();
}

void PlanCardMod::claim(int action, const char* lastClaim, Callback<> done) {
    // The name is kept as a bare pointer until the answer comes, so callers must pass a literal or
    // something else that lives as long.
    send(action, {}, [=](const Value& reply) {
        itemMod().receive(reply["AwardList"]);
        // Picks the one date, so that the award list does not end up in the record. It is stored
        // before `done`, which may ask for the status again.
        welfareMod().getWelfareData().merge(picked(reply, {lastClaim}));
        done();
    });
}

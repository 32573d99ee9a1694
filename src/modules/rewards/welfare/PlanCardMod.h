// The month card and the year card, each with a daily and a weekly award. In the new mode they come with a pet and
// last through their whole last day.
#pragma once
#include "modules/Module.h"

class PlanCardMod : public Module {
public:
    enum Card { month = 1, year };

    bool getNewMonthAndYearCardStatus() const;    // the new mode
    // Whether the card counts as bought in the new mode. One whose pet has made no progress does not, and loses its
    // dates by this question, unless it was delivered since the login.
    bool checkNewAndOldMonthAndYearCard(Card card) const;
    Value expiryOf(Card card) const;
    bool isExpired(Card card) const;
    bool isMonthPlanExpired() const { return isExpired(month); }
    bool isYearPlanExpired() const { return isExpired(year); }
    bool isShowRenewBtn() const;
    // From the day of the moment, or today, to that of the date, both counted.
    static std::int64_t calMonthCardAndYearCardDate(const Value& date, const Value& moment = {});

    Value getMonthPlanData() const;    // {MonthPlanDayAward, MonthPlanWeekAward}
    Value getYearPlanData() const;     // {YearPlanDayAward, YearPlanWeekAward}

    // Whether they can be claimed
    bool monthPlanDailyAwardsStatus() const;
    bool monthPlanWeeklyAwardsStatus() const;
    bool yearPlanDailyAwardsStatus() const;
    bool yearPlanWeeklyAwardsStatus() const;
    bool allPlansAwardsStatus() const;

    void getMonthPlanDailyAwards(Callback<> done) { claim(13312, "MonthPlanDayStatus", done); }
    void getMonthPlanWeeklyAwards(Callback<> done) { claim(13313, "MonthPlanWeekStatus", done); }
    void getYearPlanDailyAwards(Callback<> done) { claim(13315, "YearPlanDayStatus", done); }
    void getYearPlanWeeklyAwards(Callback<> done) { claim(13316, "YearPlanWeekStatus", done); }

private:
    void claim(int action, const char* lastClaim, Callback<> done);
};

inline PlanCardMod& planCardMod() { return module<PlanCardMod>(); }

// Month-end funds, of which several may run at once. The player buys one of a fund's sub-funds and then claims an award
// from it each day.
#pragma once
#include "modules/Module.h"

#include <optional>

class MonthEndFundMod : public Module {
public:
    static constexpr const char* productKind = "30";

    // The activities. Each update merges the given fields into a record that it makes if need be.
    void syncMonthEndFundActivityData(const Value& list);    // those that it lacks go, unless it is empty
    Value getMonthEndFundActivityData() const;               // a new list of all
    Value getMonthEndFundActivityData(const Value& activityId) const { return login.activities[activityId]; }
    void updateMonthEndFundActivityData(const Value& activityId, const Value& fields);

    Value getRoleMonthEndFundData(const Value& activityId) const { return login.records[activityId]; }
    void updateRoleMonthEndFundData(const Value& activityId, const Value& fields);

    // Sub-funds, the cheapest first
    Value getSubMonthEndFundActivityList(const Value& activityId) const { return login.subFunds[activityId]; }
    void updateSubMonthEndFundActivityList(const Value& activityId, const Value& byPosition);
    Value getBuySubMonthEndFundActivityData(const Value& activityId, const Value& fundId) const;
    struct Recommended {
        int position;
        Value fund;
    };
    std::optional<Recommended> getRecommendFundData(const Value& activityId) const;
    Value getRechargeInfo(const Value& amount) const;
    Value getAllRechargePayStr(const Value& activityId) const;    // their product ids, where there is a choice

    // A fund that is not bought is red until the player has looked at it today.
    bool getMonthEndFundRedPoint(const Value& activityId) const;
    void updateMonthEndFundRedPoint(const Value& activityId, bool isRed);

    void updateLocalData(Key name, const Value& value) { login.local.set(name, value); }    // of the screens
    Value getLocalData() const { return login.local; }

    void enterMonthEndFundDialog(const Value& activityId, Reply done);
    void takeMonthEndFundDailyAward(const Value& activityId, int index, Reply done);

private:
    void init() override;

    struct Login {
        Value activities = Value::table(), records = Value::table(), subFunds = Value::table();    // by activity
        Value local = Value::table();
    };
    Login login;
};

inline MonthEndFundMod& monthEndFundMod() { return module<MonthEndFundMod>(); }

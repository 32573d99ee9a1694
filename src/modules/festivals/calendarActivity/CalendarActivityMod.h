// The festival calendar: each day has a general award, and an advanced one for those who have unlocked that track.
#pragma once
#include "modules/timed/EventModule.h"

class CalendarActivityMod : public EventModule {
public:
    Value eventId() const override { return login.activity["ActivityId"]; }

    void updateMod(const Value& block);    // of a sync: without an event in it, all is forgotten
    void cleanData() { updateMod({}); }

    Value getCalendarActivityData() const { return login.activity; }
    void updateCalendarActivityData(Key name, const Value& value) { login.activity.set(name, value); }
    Value getCalendarActivityRole() const { return login.role; }
    void updateCalendarActivityRole(Key name, const Value& value) { login.role.set(name, value); }
    Value getCalendarAwardWithKey() const { return login.awards; }    // {GeneralAwardList, AdvancedAwardList}, by day
    void updateCache(Key name, const Value& value) { login.cache.set(name, value); }    // of the screens
    Value getCache(Key name) const { return login.cache[name]; }

    std::int64_t getCurrentSignDay() const;    // from 1
    bool checkCurrentDayIsSign() const;        // also after the last day
    int calculateSignDayCount() const;
    int getSignAllDayCount() const { return calculateSignDayCount(); }
    bool checkIsSignAllDay() const;
    enum class Track { general = 1, advanced };
    Value getAlreadyGetAward(Track track) const;    // of the days that are signed
    bool checkActivityIsOvered() const;

    Value getThemeCfg(const Value& themeId = {}) const;    // without an id: all
    Value getCalendarActivityRechargeInfo(const Value& amount) const;
    struct Unlocking {
        std::string productKey;
        Value product, row;    // of TcRecharge and TcUnlockRecharge
    };
    Unlocking getCalendarActivityRechargeUnlockInfo() const;
    static Value changeArrListToAwardList(const Value& triples);

    void enterCalendarActivity(Reply done);
    // `show` is given what opens the box of the awards, for when the screen is ready.
    void getCalendarActivitySignAwards(
        int day, int signType, Callback<Callback<>> show, Callback<> failed = {}, const Value& other = {});

private:
    void init() override;
    void forgetEvent() override { login = {}; }
    void takeActivity(const Value& from);
    Value theme() const;

    struct Login {
        Value activity = Value::table(), role = Value::table(), awards = Value::table(), cache = Value::table();
    };
    Login login;
};

inline CalendarActivityMod& calendarActivityMod() { return module<CalendarActivityMod>(); }

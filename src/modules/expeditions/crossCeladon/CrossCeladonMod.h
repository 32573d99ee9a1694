// The cross-server celadon event, in which alliances raise a building together: its records and its calendar.
#pragma once
#include "modules/timed/EventModule.h"
#include "modules/timed/phases.h"
#include "value/unbuilt.h"

class CrossCeladonMod : public EventModule {
public:
    Value eventId() const override { return login.activity["ActivityId"]; }

    // Records
    Value getCrossCeladonData() const { return login.activity; }
    Value getCrossCeladonRoleDate() const { return login.role; }
    Value getCeladonLocalData() const { return login.local; }
    Value getCeladonRedDotData() const { return login.reds; }
    void updateCrossCeladonData(const Value& changes) { login.activity.merge(changes); }
    void updateCrossCeladonRoleDate(const Value& changes) { login.role.merge(changes); }
    void updateCeladonLocalData(const Value& changes) { login.local.merge(changes); }
    void updateCeladonRedDotData(const Value& flags) { login.reds.merge(flags); }
    void syncCrossCeladonData(const Value& block);
    std::int64_t getCrossCeladonThemeId() const { return login.activity["ThemeId"].integer(1); }
    Value getCrossCeladonTemplateId() const { return login.activity["TemplateId"]; }
    void setLoginCheckFlag(Key name, Value flag) { login.checked.set(name, flag); }
    Value getLoginCheckFlag(Key name) const { return login.checked[name]; }

    // Calendar
    Phase getCrossCeladonBtnStage() const;
    bool checkCeladonExist() const;
    bool checkCeladonInDailyOpen() const;
    bool checkCeladonInProgress() const;
    bool checkCeladonInAward() const;
    bool checkIsSettlementing() const;
    bool checkIsUnlockPvpElement() const;
    bool getCeladonJoinQualification() const;
    bool getCeladonFirstDay() const;
    bool getCeladonLastDay() const;

    void enterCrossCeladonScene(Callback<> /*entered*/ = {}) { unbuilt(); }

    // What the screens remember on this device: until midnight, or for the whole event.
    void setTodayCeladonLocalData(Key mark, bool on);
    bool checkTodayCeladonLocalData(Key mark) const;    // whether it is still to be shown today
    void setActivityCeladonLocalData(Key mark, Value value = true);
    Value getActivityCeladonLocalData(Key mark) const;

    // Rankings and their awards
    void getCrossCeladonRankList(int /*ranking*/, Reply done) { done(unbuilt()); }
    void getCrossCeladonRankListAward(int /*ranking*/, Reply done) { done(unbuilt()); }

private:
    // What begins anew with every login and every event.
    struct Login {
        Value activity = Value::table(), role = Value::table(), local = Value::table(), reds = Value::table(),
              checked = Value::table();
        Value times;    // start, end and end of the awards: they move with a sync only, and go when the event is over
    };

    void init() override;
    void forgetEvent() override { login = {}; }

    Login login;
};

inline CrossCeladonMod& crossCeladonMod() { return module<CrossCeladonMod>(); }

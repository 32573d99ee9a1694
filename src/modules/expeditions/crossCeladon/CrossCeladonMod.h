// The cross-server celadon event, in which the members of alliances each raise a building: its records and its calendar.
// Its other subjects stand beside this file.
#pragma once
#include "modules/timed/DailyEvent.h"

class CrossCeladonMod : public DailyEvent {
public:
    CrossCeladonMod();

    // Records
    Value getCrossCeladonData() const { return activity(); }
    Value getCrossCeladonRoleDate() const { return role(); }
    Value getCeladonLocalData() const { return local(); }
    Value getCeladonRedDotData() const { return reds(); }
    void updateCrossCeladonData(const Value& changes) { activity().merge(changes); }
    void updateCrossCeladonRoleDate(const Value& changes) { role().merge(changes); }
    void updateCeladonLocalData(const Value& changes) { local().merge(changes); }
    void updateCeladonRedDotData(const Value& flags) { reds().merge(flags); }
    void syncCrossCeladonData(const Value& block);
    // Of all award lists that a reply may have, this saves `TotalAwardList`: the others are parts of it, to be shown.
    void updateCeladonPartialRoleDate(const Value& reply);
    std::int64_t getCrossCeladonThemeId() const { return activity()["ThemeId"].integer(1); }
    Value getCeladonBuff(const Value& buffId) const { return role()["BuffStat"][buffId.text()]; }

    // Calendar
    Phase getCrossCeladonBtnStage() const { return phase(); }
    bool checkCeladonExist() const { return !isIn(over); }
    bool checkCeladonInDailyOpen() const { return isIn(open); }
    bool checkCeladonInProgress() const { return isIn(open) || isIn(afterHours); }
    bool checkCeladonInAward() const { return isIn(awards); }
    bool checkIsSettlementing() const;    // the first minute of the awards, in which the server still counts
    bool checkIsUnlockPvpElement() const;
    bool getCeladonFirstDay() const;
    bool getCeladonLastDay() const;

    void enterCrossCeladonScene(Callback<> entered = {});
    void closeSecondView(const Value& refusal) const override;

    // Red flags
    void setCrossCeladonMainBtnRed();
    void setCrossCeladonVitRed() { reds().set("Vit", hasVitalityToSpend()); }
    void setCrossCeladonAffairDictRed() { reds().set("AffairDictRed", isIn(open) && role()["AffairDict"].size() > 0); }
    void initPartialRed(const Value& reply);

    // What the screens remember on this device: until midnight, or for the whole event.
    void setTodayCeladonLocalData(Key mark, bool on) {
        marks("CrossCeladon").setToday(mark, on ? Value(true) : Value());
    }
    // Whether it is still to be shown today.
    bool checkTodayCeladonLocalData(Key mark) const { return !marks("CrossCeladon").getToday(mark); }
    void setActivityCeladonLocalData(Key mark, Value value = true) { marks("Celadon").set(mark, value); }
    Value getActivityCeladonLocalData(Key mark) const { return marks("Celadon").get(mark); }

private:
    void init() override;
    void takePartial(const Value& reply) override { updateCeladonPartialRoleDate(reply); }
    void noteRises(const Value& reply);
};

inline CrossCeladonMod& crossCeladonMod() { return module<CrossCeladonMod>(); }

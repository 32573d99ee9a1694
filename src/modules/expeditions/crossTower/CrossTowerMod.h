// The tower climb, in which players of several servers go up floor by floor and meet an affair on every grid: its
// records and its calendar. Its other subjects stand beside this file.
#pragma once
#include "modules/timed/DailyEvent.h"

class CrossTowerMod : public DailyEvent {
public:
    CrossTowerMod();

    // Records
    Value getCrossTowerData() const { return activity(); }
    Value getCrossTowerRoleData() const { return role(); }
    Value getTowerLocalData() const { return local(); }
    Value getTowerRedDotData() const { return reds(); }
    void updateCrossTowerData(const Value& changes) { activity().merge(changes); }
    void updateCrossTowerRoleData(const Value& changes) { role().merge(changes); }
    void updateTowerLocalData(const Value& changes) { local().merge(changes); }
    void updateTowerRedDotData(const Value& flags) { reds().merge(flags); }
    void syncCrossTowerData(const Value& block);
    void updateTowerPartialRoleData(const Value& reply);
    std::int64_t getCrossTowerThemeId() const { return activity()["ThemeId"].integer(1); }

    // A place in the tower, the player's unless both its numbers are given: 1203, "12-3" or 12. The text of the very
    // first place is the number 0.
    enum PlaceForm { asScore = 1, asText, floorAlone };
    Value getCrossTowerFloorAndGrid(int form, const Value& floor = {}, const Value& column = {}) const;

    // Calendar
    Phase getCrossTowerBtnStage() const { return phase(); }
    bool checkTowerExist() const { return !isIn(over); }
    bool checkTowerInDailyOpen() const { return isIn(open); }
    bool checkTowerInProgress() const { return isIn(open) || isIn(afterHours); }
    bool checkTowerInAward() const { return isIn(awards); }
    // On how many days it runs, or which of them is today
    std::int64_t getCrossTowerOpenDays(bool untilNow = false) const;
    // Which day of this event the moment is in. The second of midnight still belongs to the day before.
    static std::int64_t dayOf(const Value& event, std::int64_t moment);
    bool getTowerFirstDay() const;
    bool getTowerLastDay() const;

    void enterCrossTowerScene(Callback<> entered = {});
    void closeSecondView(const Value& refusal) const override;
    void setCrossTowerVitRed() { reds().set("VitRed", hasVitalityToSpend()); }

    // What the screens remember on this device: until midnight, or for the whole event, when it cannot be taken back.
    void setTodayTowerLocalData(Key mark, bool on) { marks("CrossTower").setToday(mark, on ? Value(true) : Value()); }
    // Whether it is still to be shown today.
    bool checkTodayTowerLocalData(Key mark) const { return !marks("CrossTower").getToday(mark); }
    void setActivityTowerLocalData(Key mark, Value value = true) { marks("Tower").set(mark, value ? value : true); }
    Value getActivityTowerLocalData(Key mark) const { return marks("Tower").get(mark); }

private:
    void init() override;
    void forgetEvent() override;
    void takePartial(const Value& reply) override { updateTowerPartialRoleData(reply); }
};

inline CrossTowerMod& crossTowerMod() { return module<CrossTowerMod>(); }

// The achievements of the draw. They open day by day, and each pays step by step.
#pragma once
#include "modules/games/blissActivity/BlissActivityMod.h"
#include "modules/timed/Achievements.h"
#include "modules/timed/EventSubject.h"
#include "modules/timed/KeptForEvent.h"

class BlissAchievementMod : public EventSubject<blissActivityMod> {
public:
    Value getAchieveCfgData() const { return login->data; }
    Value getAchieveCfgData(Key key) const { return login->data[key]; }
    void setAchieveCfgData(const Value& whole) { login->data = tableOr(whole); }
    void setAchieveCfgData(Key key, const Value& value) { login->data.set(key, value); }

    void entranceAchieveDataAllot();
    std::pair<Value, Value> getDealWellData() const { return {login->days, login->rowsByDay}; }
    Value getcurrentDay(const Value& day) const { return tableOr(login->rowsByDay[day]); }
    static bool getCurrentTaskDayIsUnlock(const Value& day) { return day.integer() <= blissActivityMod().getCurDay(); }

    // Of a row of the table: {TaskType, AchieveType, TaskId}
    std::int64_t getSubAchievementAchieveNum(const Value& task) const;
    std::int64_t getSubAchievementStatus(const Value& task) const;    // how many steps are claimed
    StepState stateOf(const Value& task) const;
    std::pair<bool, int> getIsOneKeyGetAchievement() const;    // with the position of the first day that has one
    static Value sortAchievementTask(const Value& entries) { return sortAchievements(entries); }
    static Value getBlissAchievementTaskTypeCfg(const Value& taskType, const Value& classId);

    void reqEntranceAchieveCfg(Reply done = {});
    void reqGetAchieveCfgAward(const Value& taskId, std::int64_t stepIndex, Reply done = {});
    void reqGetOneKeyAchieveCfgAward(Reply done = {});

private:
    void init() override { login.clear(); }
    Value entryOf(const Value& task) const;
    void takeEntry(const Value& changed) const;

    struct Login {
        Value data = Value::table(), days = Value::table(), rowsByDay = Value::table();
    };
    KeptForEvent<Login> login{*this};
};

inline BlissAchievementMod& blissAchievementMod() { return module<BlissAchievementMod>(); }

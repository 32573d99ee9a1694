// What the two monthly passes share: weekly tasks give experience, experience gives levels, and each level has an award
// for everybody and one on each buy level that was paid for.
#pragma once
#include "modules/timed/EventModule.h"

#include <string_view>

class WeeklyTaskPass : public EventModule {
public:
    void load();
    Value eventId() const override { return login.activity[setup.id]; }
    const char* idField() const override { return setup.id; }

    // Stores. An incoming block is merged field by field, and the next pass begins without those of the last.
    void updateSpecValueTo(const Value& record);    // takes every block of the pass that it has
    Value getActivityData() const { return login.activity; }
    void updateActivityData(const Value& record, bool reset = false);    // with the block in it, or the block itself
    Value getRoleData() const { return login.role; }
    void updateRoleData(const Value& record, bool reset = false);
    void setMonthlyPassFlag(Key name, const Value& flag) { login.flags.set(name, flag); }    // of the screens
    Value getMonthlyPassFlag(Key name) const { return login.flags[name]; }

    bool getVisibleCondition() const;

    // Levels and their awards
    struct Level {
        std::int64_t level = 0;
        bool isTop = false;
    };
    Level getPassCurLv() const;
    virtual Value getLevelRows() const = 0;    // {Lv, NeedScore}, ascending
    Value getPassLvCfg(const Value& level) const;
    bool owns(int buyLv) const;                                     // the free one always
    bool getLvRewardStatus(std::int64_t level, int buyLv) const;    // claimed
    bool getLvCanReward(std::int64_t level, int buyLv) const;
    Value getCfgLvAward(const Value& level, int buyLv) const;
    Value getMergeAward(const Value& buyLvs) const { return summed(awardRows(), buyLvs); }    // of all levels

    // Tasks. The rows of one type are its gears, claimed one after another, anew each week.
    struct Week {
        int number;    // 0 outside the pass
        std::string end;
    };
    Week getPassCurWeek() const;
    Value getTaskCfg() const;    // the first row of each type
    Value getTaskTypeCfg(const Value& taskType) const;
    struct Gears {
        Value targets = Value::table(), awards = Value::table(), taskIds = Value::table();
    };
    Gears getTaskGearList(const Value& taskType) const;
    std::int64_t getTaskCompleteCount(const Value& taskType) const;
    int getTaskStatus(const Value& taskType) const;    // gears claimed
    enum class TaskState { claimable = 1, ahead, done };
    TaskState taskBtnStatus(const Value& row) const;
    bool getTaskBtnStatus() const;                  // one can be claimed
    static Value sortTask(const Value& entries);    // {status, taskType}, in place

    // Badges: "Cross_set" is that of the main screen, which the server sends and `setMainViewBtnRed` works out.
    virtual bool getRedPointStatus(std::string_view kind) const = 0;
    virtual void setMainViewBtnRed() = 0;
    enum Tab { levelTab = 1, taskTab, repeatTab };
    void tellTab(Tab tab) const;    // its badge may have changed

    // What tasks give is experience, which the role record brings: it is shown and not stored.
    void enterMainDialog(Callback<> done);
    void upPassLv(std::int64_t level, Callback<> done);    // for gold
    void getLvAward(std::int64_t level, const Value& buyLvs, Reply done);
    void oneKeyGetLvAward(Reply done);
    void getTaskAward(const Value& taskType, const Value& taskId, Reply done);
    void oneKeyGetTaskAward(Reply done);

    struct Setup {
        const char *loginBlock, *activityBlock, *id, *roleBlock, *experienceEvent, *tabEvent;
        int actions;    // the number before the first
        int taskClass, freeBuyLv, highestBuyLv;
    };
    const Setup setup;

protected:
    explicit WeeklyTaskPass(const Setup& own) : setup(own) {}

    void init() override;
    void forgetEvent() override { login = {}; }
    virtual void takeOwnBlocks(const Value& record) = 0;
    virtual Value boughtLevels() const = 0;
    virtual Value awardRows() const = 0;    // {Lv, BuyLv, AwardList}
    virtual Value taskRows() const = 0;     // {TaskType, TaskId, ProgressValue, AwardList}

    bool hasLevelAward() const;
    static Value summed(const Value& rows, const Value& buyLvs);
    static void take(Value& store, const Value& block, bool reset = false);

private:
    void claimLevels(int action, const Value& fields, Reply done);

    struct Login {
        Value activity = Value::table(), role = Value::table(), flags = Value::table();
    };
    Login login;
    static void askRankActivities();
    Listener onLogin{[](Value) { askRankActivities(); }};
};

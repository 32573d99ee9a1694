// The achievements of a `DailyEvent`: the player's own and those of the alliance, each class with its progress and its
// claimed steps in the role record.
#pragma once
#include "modules/timed/AchievementReds.h"
#include "modules/timed/Achievements.h"
#include "modules/timed/DailySubject.h"

class EventAchievements : public AchievementReds<DailySubject> {
public:
    enum AchieveType { personal = 1, alliance };
    int classOf(AchieveType type) const { return (type == personal ? setup.own : setup.allied).taskClass; }

    Value getAchievementTaskCfg(int taskClass) const;
    static Value getAchievementTaskTypeCfg(const Value& taskType, const Value& classId);    // which describes the task
    Achievements ofClass(int taskClass) const;

    void setAchievementTaskRed();          // the flag `TaskRed`
    void setOneKeyAchievementTaskRed();    // works out both marks

    void enterAchieveDialogPort(Reply done = {});    // fetches the progress
    void takeAchieveAward(int achieveType, const Value& taskType, const Value& index, Reply done = {});
    void getOneKeyAchieveRewared(int achieveType, Reply done = {});    // every step that waits

protected:
    struct Class {
        int taskClass = 0;
        const char *progress = "", *claimed = "";    // in the role record
        const char *progressInReply = "", *claimedInReply = "";
    };
    static Class personalClass(int taskClass);
    static Class alliesClass(int taskClass);

    struct Setup {
        const char* table;
        Class own, allied, further = {};    // the further one is loaded elsewhere and lights no red dot
        int progressAction, claimAction, claimAllAction;
        bool forgetsWhatIsNotSent = false;
        bool asksByClass = false;    // a claim names the `TaskClass` in place of the `AchieveType`
    };
    EventAchievements(DailyEvent& ofEvent, Setup how) : AchievementReds(ofEvent), setup(how) {}

private:
    void init() override { reds.clear(); }
    void store(const char* field, const Value& sent) const;
    virtual void takeClaims(const Value& reply) const;
    Value claimOf(int achieveType) const;

    const Setup setup;
};

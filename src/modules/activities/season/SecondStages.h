// The milestones by which a cross-server event pays into the season. Each event reports its progress and which rows were
// claimed; a row is named by its position among those of its event. What was reported ends with the event.
#pragma once
#include "value/value.h"

class SecondStages {
public:
    // The names are "secondAwardStatus", the claimed positions, and "nowProgressValue".
    void setSecondStageStatus(const Value& activityType, Key name, const Value& status);
    Value getSecondStageStatus(const Value& activityType, Key name) const;
    // Both values of a reply, as far as it has them. Every event names its progress its own way.
    void takeSecondStage(const Value& activityType, const Value& reply, Key progress);

    Value getTcCrossSeasonActivityCfg(const Value& activityType) const;
    std::int64_t getActivityTaskType(const Value& activityType) const;
    Value getSeasonSecondStageCfg(const Value& activityType) const;    // its rows

    bool isSecondStageClaimed(const Value& activityType, int position) const;
    bool checkSecondStageAward(const Value& activityType) const;       // some row can be claimed
    int getSecondStageScrollIndex(const Value& activityType) const;    // up to which the rows are revealed

protected:
    void forgetSecondStages() { reports = Value::table(); }

private:
    Value reports = Value::table();    // by activity type
};

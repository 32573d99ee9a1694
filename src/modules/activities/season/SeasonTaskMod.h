// The challenges of a season. Their classes are DAN_SEASON_CLASSID and, as every other counts, ACTIVITY_SEASON_CLASSID.
#pragma once
#include "modules/activities/season/SeasonSubject.h"

class SeasonTaskMod : public SeasonSubject {
public:
    void getSeasonTaskData(int taskClass, Reply done = {});
    // The tasks stay as they are until they are asked for again. `tab` is told whose red dot is to be looked at.
    void getSeasonTaskAward(const Value& challengeId, const Value& tab, Reply done = {});

    Value getSeasonChallengeTaskList(int taskClass) const;        // lists of tasks, as the server groups them
    Value getSeasonChallengeTaskListCfg(int taskClass) const;     // all in one
    Value getSortSeasonChallengeTaskList(int taskClass) const;    // claimable, under way, claimed
    Value getSeasonChallengeTaskTypeCfg(int taskClass, const Value& taskType) const;

    // Renews the red flag of a class from its tasks. While there are none, what the server said holds.
    bool getSeasonChallengeActivityRed(int kind) const;    // 1: of the season's tasks, else of the events'
    void setSeasonChallengeActivityRed() const;            // the flag of both
};

inline SeasonTaskMod& seasonTaskMod() { return module<SeasonTaskMod>(); }

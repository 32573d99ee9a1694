// The tasks of a returning player's seven days. Who has claimed all of a day may claim its special task.
#pragma once
#include "modules/Module.h"

#include <optional>

class PlayerRegressTaskMod : public Module {
public:
    enum Status { claimable, inProgress, claimed };    // of a normal task, in the order in which they are listed
    enum class Special { notMet, claimable, claimed };

    // The day's special row, or copies of its normal rows with their `status`.
    Value getPlayerRegressTaskCfg(bool isSpecial, int day) const;
    std::int64_t getPlayerRegressTaskCompleteNum(const Value& task) const;
    static Value sortRegressDataList(const Value& tasks);

    struct Progress {
        int claimed, total;
    };
    Progress getPlayerRegressSpecialTaskProgress(int day) const;
    Special getPlayerRegressSpecialTaskAwardStatus(const Value& specialTask, int day) const;
    Value getPlayerRegressSpecialTaskAwardCfg(int day) const;

    bool getPlayerRegressSubTaskRed(int day) const;
    bool getPlayerRegressTaskRed() const;
    std::optional<int> getPlayerRegressTaskSelectId() const;    // the day to open

    // Answers with id and version of the limited gift that it has unlocked, if any.
    void getPlayerRegressTaskAward(const Value& taskId, const Value& tab, Callback<Value, Value> done);
};

inline PlayerRegressTaskMod& playerRegressTaskMod() { return module<PlayerRegressTaskMod>(); }

/*
 * Works out which steps are shown and in which rows, and keeps the result in the activity's
 * record. The constructor computes it once; a later StepOrder on the same record finds
 * originalOrder and leaves it alone. Claims have to go through markClaimed(), or claimedNum falls
 * behind the statuses and dropIfOutdated() discards the order.
 */
#include "scene/activity/list/StepOrder.h"

#include "modules/activities/activity/ActivityMod.h"

#include <algorithm>

namespace {
int claimedSteps(const Value& activity) {
    int claimed = 0;
    for (const Value& status : activity["AchieveStatus"].items()) claimed += status == achieveStatus::claimed;
    return claimed;
}
}

StepOrder::StepOrder(Value activity) : record(std::move(activity)) {
    if (record["originalOrder"]) return;
    record.set("claimedNum", claimedSteps(record));
    const int steps = record["ConfigData"].size();
    const Value order = record.make("originalOrder");
    for (int step = 1; step <= steps; ++step) order.push(step);

    const auto isUnlocked = [this](int step) { return prerequisiteOf(step) == 0 || isClaimed(prerequisiteOf(step)); };
    // Stops at the first locked step, so the shown steps are 1 to `unlocked` without a gap.
    int unlocked = 0;
    while (unlocked < steps && isUnlocked(unlocked + 1)) ++unlocked;
    record.set("unlockedNum", unlocked);
    moveBack([this](int step) { return isClaimed(step); });
}

void StepOrder::dropIfOutdated(const Value& activity) {
    if (activity["claimedNum"] != claimedSteps(activity)) activity.remove("originalOrder");
}

void StepOrder::markClaimed(int step) const {
    if (step < 1 || step > record["ConfigData"].size()) return;
    record.make("AchieveStatus").set(step, achieveStatus::claimed);
    record.add("claimedNum", 1);
    moveBack([step](int other) { return other == step; });

    // Say 1 to 3 are shown, 4 waits for 1, and 1 is claimed: the rows become 2, 3, 1, then 4 joins
    // at the end, and the second move gives 2, 3, 4, 1.
    const int before = count();
    while (prerequisiteOf(stepAt(count() + 1)) == step) record.add("unlockedNum", 1);
    if (count() > before) moveBack([this](int other) { return isClaimed(other); });
}

bool StepOrder::isClaimed(int step) const { return record["AchieveStatus"][step] == achieveStatus::claimed; }

int StepOrder::prerequisiteOf(int step) const { return int(record["ConfigData"][step][2].integer()); }

// Behind the other steps that are shown
void StepOrder::moveBack(const std::function<bool(int)>& moves) const {
    // Locked steps keep their places behind the shown ones, so row count() + 1 is the next to
    // unlock.
    std::vector<int> shown;
    for (int row = 1; row <= count(); ++row) shown.push_back(stepAt(row));
    std::stable_partition(shown.begin(), shown.end(), std::not_fn(moves));
    for (int row = 0; const int step : shown) record["originalOrder"].set(++row, step);
}

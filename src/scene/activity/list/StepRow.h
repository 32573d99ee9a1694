// One step of a time-limited activity: its goal, its awards, and the button that claims them.
#pragma once
#include "classes/EndlessView.h"
#include "classes/KindPool.h"
#include "ui/ItemUi.h"

using AwardIconPool = KindPool<ItemIconGroup>;

class StepRow : public EndlessRow {
public:
    static constexpr float rowWidth = 802;
    static float depthOf(const Value& awards);    // down to the next row

    // The pool is the panel's, which outlives its rows.
    StepRow(Value activity, AwardIconPool& pool, Callback<int> claimRow);

    void update(int row) override;

private:
    void showGoal(int step);
    void showAwards(const Value& awards);
    void showStatus(const Value& status, float middle);

    const Value record;
    AwardIconPool& iconPool;
    const Callback<int> claim;
    const GroupPtr inside;
    std::vector<std::shared_ptr<ItemIconGroup>> icons;
};

PoolCfg<ItemIconGroup> awardIcons();

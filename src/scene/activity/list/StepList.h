// The steps of a time-limited activity that are unlocked, one below the other.
#pragma once
#include "scene/activity/list/StepRow.h"

class StepList : public EndlessView {
public:
    StepList(Value activity, float height, AwardIconPool& pool, Callback<int> claimRow);

    void refill();    // after the order of the steps has changed

private:
    Row createContent(int index) override;
    std::optional<Point> calContentPos(int index) const override;
    void measure();

    const Value record;
    AwardIconPool& iconPool;
    const Callback<int> claim;
    std::vector<float> offsets;    // of the rows
};

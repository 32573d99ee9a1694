/*
 * Lays out the unlocked steps as rows of unequal height in an EndlessView. measure() adds up the
 * row depths in the order given by StepOrder, and the view gets its positions from these offsets
 * through calContentPos(). They must therefore be measured before create() and again after the
 * order has changed.
 */
#include "scene/activity/list/StepList.h"

#include "scene/activity/list/StepOrder.h"

StepList::StepList(Value activity, float height, AwardIconPool& pool, Callback<int> claimRow)
    : record(std::move(activity)), iconPool(pool), claim(std::move(claimRow)) {
    float deepest = 0;
    // Taken over all steps, locked ones included, since these may come into view later.
    for (const Value& awards : record["AwardList"].items()) deepest = std::max(deepest, StepRow::depthOf(awards));
    measure();
    create({.initContentCount = int(offsets.size()),
        .minContentCount = 5,
        .width = StepRow::rowWidth,
        .height = height,
        .topPadding = 0,
        .bottomPadding = 16,
        .reachedLimitMinY = -deepest});
}

void StepList::refill() {
    const std::size_t before = offsets.size();
    measure();
    if (offsets.size() != before) setContentMax(int(offsets.size()), 0);
    for (const Row& row : contents) {
        // Row indices count from 1, the offsets from 0.
        row->y = offsets[std::size_t(row->index - 1)];
        row->update(row->index);
        fitLimits(boundsThrough(row->transform(), row->localBounds()));
    }
}

EndlessView::Row StepList::createContent(int index) {
    const Row row = std::make_shared<StepRow>(record, iconPool, claim);
    row->update(index);
    return row;
}

std::optional<Point> StepList::calContentPos(int index) const {
    if (index < 1 || index > std::ssize(offsets)) return std::nullopt;
    return Point{0, offsets[std::size_t(index - 1)]};
}

void StepList::measure() {
    const StepOrder order(record);
    offsets.clear();
    float offset = 0;
    for (int row = 1; row <= order.count(); ++row) {
        offsets.push_back(offset);
        // Depths of 150, 260 and 150 give the offsets 0, 150 and 410.
        offset += StepRow::depthOf(record["AwardList"][order.stepAt(row)]);
    }
}

// Which steps of a time-limited activity are shown, and in which rows. It is kept in the activity's record, so a fresh
// record begins a fresh order; the record's own lists stay in the server's order.
#pragma once
#include "value/value.h"

#include <functional>

class StepOrder {
public:
    explicit StepOrder(Value activity);

    // The order begins afresh if steps were claimed of which it was not told: all at once, or while no panel was open.
    static void dropIfOutdated(const Value& activity);

    int count() const { return int(record["unlockedNum"].integer()); }    // of the rows
    int stepAt(int row) const { return int(record["originalOrder"][row].integer()); }

    // The step goes to the last row, and those that waited for it come into view.
    void markClaimed(int step) const;

private:
    bool isClaimed(int step) const;
    int prerequisiteOf(int step) const;    // 0: none
    void moveBack(const std::function<bool(int step)>& moves) const;

    Value record;
};

/*
 * Checks in which rows the steps of an activity stand: open ones first, claimed ones below, and
 * those that still wait for another step left out.
 */
#include "scene/activity/list/StepOrder.h"

#include <gtest/gtest.h>

TEST(StepOrderTest, ClaimedStepsGoDownAndRevealThoseThatWaitedForThem) {
    // Steps count from 1. In a chain, a later step with prerequisite 0 stays hidden: {0, 1, 0}
    // shows step 1 alone, while {0, 0, 0} shows all three. The latest claim goes to the very
    // bottom, as in {3, 2, 1}.
    struct Case {
        std::vector<int> prerequisites, statuses, claims, rows;
    };
    for (int number = 0; const auto& [prerequisites, statuses, claims, rows] : std::vector<Case>{
                             {{0, 1, 2}, {1, 1, 1}, {}, {1}},
                             {{0, 1, 2}, {1, 1, 1}, {0}, {1}},    // of no step
                             {{0, 1, 2}, {1, 1, 1}, {1}, {2, 1}},
                             {{0, 1, 2}, {1, 1, 1}, {1, 2}, {3, 1, 2}},
                             {{0, 1, 2}, {2, 2, 0}, {}, {3, 1, 2}},
                             {{0, 1, 0}, {1, 1, 1}, {}, {1}},
                             {{0, 1, 0}, {1, 1, 1}, {1}, {2, 1}},
                             {{0, 1, 1, 2}, {1, 0, 0, 0}, {1}, {2, 3, 1}},
                             {{0, 0, 0}, {1, 2, 0}, {1}, {3, 2, 1}},
                             {{}, {}, {}, {}},
                         }) {
        const Value activity = Value::table();
        for (const int step : prerequisites) activity.make("ConfigData").push(Value::list({10, step}));
        for (const int status : statuses) activity.make("AchieveStatus").push(status);
        // Built before the claims, which are made through other instances, so the order has to
        // live in the shared activity record.
        const StepOrder order(activity);
        for (const int step : claims) StepOrder(activity).markClaimed(step);

        std::vector<int> shown;
        for (int row = 1; row <= order.count(); ++row) shown.push_back(order.stepAt(row));
        EXPECT_EQ(shown, rows) << "case " << ++number;
    }
}

/*
 * Checks that actFunList runs a step only when the one before calls next: the first keeps its
 * callback, so the chain stands at "a" until answered().
 */
#include "tools/steps.h"

#include <gtest/gtest.h>

TEST(StepsTest, EachStepWaitsForTheOneBefore) {
    std::string done;
    Callback<> answered;
    actFunList({[&](Callback<> next) {
                    done += "a";
                    answered = next;
                },
        [&](Callback<> next) {
            done += "b";
            next();
        },
        [&](Callback<>) { done += "c"; }});
    EXPECT_EQ(done, "a");
    answered();
    EXPECT_EQ(done, "abc");
}

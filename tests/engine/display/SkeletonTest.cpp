/*
 * Plays animations on two tracks of one skeleton and counts how often the completion listener runs
 * while the test moves the clock.
 */
#include "engine/display/Skeleton.h"
#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "ui/Finger.h"

using SkeletonTest = ClientTest;

TEST_F(SkeletonTest, EveryTrackTakesTheTimeOfItsAnimationAndTellsItsEnd) {
    const Value description = Value::parse(R"({"animations": {"bow": {"bones": {"back": {"rotate":
        [{"angle": 0}, {"time": 0.2}]}, "head": {"rotate": [{"time": 0.1}]}}}, "wait": {"events": [{"time": 0.05}]}}})");
    auto skeleton = stage().root()->add<Skeleton>("minister_3", description);
    int runs = 0;
    skeleton->addOnCompleteListener([&] { runs++; });
    // The latest key of any bone, 0.2 s, sets the length: 190 ms is too early, 210 ms past it.
    skeleton->setAnimation(0, "bow", false);
    passTime(500);
    EXPECT_EQ(runs, 0) << "it does not play yet";
    skeleton->play();
    passTime(190);
    EXPECT_EQ(runs, 0);
    passTime(20);
    EXPECT_EQ(runs, 1);
    skeleton->setAnimation(1, "wait", true);
    // Four rounds of 50 ms fit in 210 ms, so 1 becomes 5.
    passTime(210);
    EXPECT_EQ(runs, 5);
    skeleton->setAnimation(1, "bow", false);    // in place of the other
    passTime(500);
    EXPECT_EQ(runs, 6);
    EXPECT_EQ(skeleton->height(), 400) << "a minister stands there";
}

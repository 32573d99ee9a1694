/*
 * Simulates two seconds in steps of 20 ms, 100 chances to draw, and counts those that Pace grants.
 */
#include "engine/Pace.h"

#include <gtest/gtest.h>

TEST(PaceTest, OnlyCostlyPicturesThatNobodyWaitsForAreThinnedOut) {
    const struct {
        double cost;
        bool isPlaying;
        int pictures;
    } cases[] = {{15, true, 100}, {2, false, 100}, {10, false, 10}, {900, false, 8}};
    for (const auto& [cost, isPlaying, pictures] : cases) {
        Pace pace;
        // A player who acted one second before the start gets all 100 pictures, even at 15 ms
        // each.
        pace.playerActed(isPlaying ? 59'000 : 0);
        int drawn = 0;
        for (double now = 60'000; now < 62'000; now += 20) {
            if (!pace.isDue(now)) continue;
            pace.drew(now, cost);
            drawn++;
        }
        EXPECT_EQ(drawn, pictures) << cost << " ms";
    }
}

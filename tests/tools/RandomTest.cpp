/*
 * Checks the range of random numbers and that a shuffled list is complete.
 */
#include "tools/random.h"

#include <gmock/gmock.h>

#include <set>

TEST(RandomTest, BothEndsAreDrawn) {
    std::set<std::int64_t> drawn;
    // The ends are cut to 1 and 3; a thousand draws hardly miss one of three values.
    for (int i = 0; i < 1000; i++) drawn.insert(randomNumber(1.9, 3.9));
    EXPECT_THAT(drawn, testing::ElementsAre(1, 2, 3));
    EXPECT_EQ(randomNumber(5, 2), 5) << "a table may name them the wrong way round";
}

TEST(RandomTest, AShuffledListHasEveryPlaceOnce) {
    EXPECT_THAT(getRandomNum(5), testing::UnorderedElementsAre(1, 2, 3, 4, 5));
    EXPECT_THAT(getRandomNum(0), testing::IsEmpty());
}

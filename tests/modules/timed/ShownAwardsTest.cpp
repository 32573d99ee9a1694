/*
 * Flattens lists of awards so that equal entries appear once, then puts gains in front.
 */
#include "modules/timed/shownAwards.h"

#include "ClientTest.h"

TEST(ShownAwardsTest, EqualAwardsShowOnceAndGainsInFront) {
    const Value awards = distinctAwards(Value::parse("[[[203,0,100],[1,5,2]],[[203,0,100],[203,0,50]]]"));
    // Gains of 0 or of nothing are left out, so only {1, 5} becomes a record.
    EXPECT_TRUE(same(
        withGains({{1, 5}, {2, 0}, {3, {}}}, awards), R"([{"SpecType":1,"Count":5},[203,0,100],[1,5,2],[203,0,50]])"));
    EXPECT_EQ(awards.size(), 3) << "the list that was saved stays as it is";
    EXPECT_FALSE(withGains({{1, 5}}, {}));
}

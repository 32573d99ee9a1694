/*
 * Checks how numbers are shortened and rounded for show.
 */
#include "tools/numbers.h"

#include <gtest/gtest.h>

TEST(NumbersTest, LongNumbersAreShownShort) {
    struct Case {
        std::int64_t number;
        const char* text;
    };
    // Digits are cut off, not rounded: 999999 stays 999K and 1239999 gives 1.23M.
    for (const auto& [number, text] :
        {Case{99999, "99999"}, Case{100000, "100K"}, Case{999999, "999K"}, Case{1000000, "1M"}, Case{1239999, "1.23M"},
            Case{98760000, "98.7M"}, Case{4500000000, "4.5B"}, Case{987654321012345, "987T"}})
        EXPECT_EQ(numericConversion(number), text);
}

TEST(NumbersTest, NumbersAreRounded) {
    // As a double, 0.07 * 100 lies a little above 7.
    EXPECT_EQ(getNumFormPrecision(0.07 * 100, 7), 7);
    EXPECT_EQ(getNumFormPrecision(1.23456, 3), 1.235);
    EXPECT_EQ(getSignificantValue(12345, 3), 12300);
    EXPECT_EQ(getSignificantValue(0.012345, 3), 0.0123);
    // Zero has no first significant digit to count from.
    EXPECT_EQ(getSignificantValue(0, 3), 0);
}

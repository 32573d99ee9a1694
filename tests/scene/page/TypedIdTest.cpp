/*
 * Typed text becomes a number only where that number would print back the same.
 */
#include "scene/page/typedId.h"
#include <gtest/gtest.h>

TEST(TypedIdTest, OnlyWhatIsANumberBecomesOne) {
    EXPECT_EQ(page::typedId("7001"), 7001);
    for (const char* typed : {"007", "12345678901234567890", "Li 7", ""}) EXPECT_EQ(page::typedId(typed), typed);
}

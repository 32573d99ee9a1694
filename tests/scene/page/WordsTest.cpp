/*
 * Checks that placeholders are filled and that each "[s]" follows the number before it.
 */
#include "scene/page/words.h"

#include "ClientTest.h"

using WordsTest = ClientTest;

TEST_F(WordsTest, OneThingIsNoPlural) {
    const Value text = "{name}: {num} cup[s] in {days} day[s]";
    const auto told = [&](int cups, int days) {
        return page::filled(text, {{"{name}", "Lin [s]"}, {"{num}", cups}, {"{days}", days}});
    };
    // The "[s]" inside the inserted name stays, so only the template's own marks are resolved.
    EXPECT_EQ(told(1, 2), "Lin [s]: 1 cup in 2 days");
    EXPECT_EQ(told(11, 1), "Lin [s]: 11 cups in 1 day");
}

/*
 * Checks the helpers that fill, split, measure and search texts.
 */
#include "tools/text.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::Pair;

TEST(TextTest, PlaceholdersAreFilledWhereverTheyStand) {
    EXPECT_EQ(extraStringGsub("#{a}# and {b}, {b}", {{"#{a}#", "x"}, {"{b}", 2}}), "x and 2, 2");
    EXPECT_EQ(extraStringGsub("{date1}-{date2}", {{"{date2}", "May"}}), "{date1}-May");
    // A value that was filled in is not searched again, so a player named "{num}" keeps his name.
    EXPECT_EQ(extraStringGsub("{name}: {num}", {{"{name}", "{num}"}, {"{num}", 5}}), "{num}: 5");
}

TEST(TextTest, TextsAreTakenApart) {
    EXPECT_THAT(split("place_12", "_"), ElementsAre("place", "12"));
    // Empty pieces are kept, at both ends and between two marks.
    EXPECT_THAT(split("#{img}##{num}#", "#"), ElementsAre("", "{img}", "", "{num}", ""));
    // A byte that is no UTF-8 is a letter of its own.
    EXPECT_THAT(ustring("aé春\xFF"), ElementsAre("a", "é", "春", "\xFF"));
    EXPECT_THAT(cut(305), ElementsAre(3, 0, 5));
}

TEST(TextTest, LengthCountsWhatIsSeen) {
    struct Case {
        const char* text;
        int characters, width;
    };
    // Combining marks add nothing, so the Thai word has 2 characters; Chinese signs are two wide,
    // so 春天a takes 2 + 2 + 1 = 5.
    for (const auto& [text, characters, width] :
        {Case{"", 0, 0}, Case{"Zoë", 3, 3}, Case{"春天a", 3, 5}, Case{"ที่นี่", 2, 2}, Case{"🙂", 1, 2}}) {
        EXPECT_EQ(getStringLen(text).characters, characters) << text;
        EXPECT_EQ(getStringLen(text).width, width) << text;
        EXPECT_TRUE(strLengthLimit(text, characters)) << text;
        EXPECT_FALSE(strLengthLimit(text, characters - 1)) << text;
    }
}

TEST(TextTest, PlacesOnTheMapAreFound) {
    // Blanks inside the brackets are allowed; a single number, a pair without brackets and one
    // left open are passed over.
    EXPECT_THAT(findStringCoordinates("from (12,34) to ( 5, 600 ), not (7) or 8,9 or (1,2"),
        ElementsAre(Pair(12, 34), Pair(5, 600)));
}

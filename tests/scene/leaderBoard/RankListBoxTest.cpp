/*
 * Fills a ranking box with two rows of long names and headings, gives it a second of time, and
 * fails if the legibility check finds fault with a text on the screen.
 */
#include "scene/leaderBoard/RankListBox.h"

#include "ClientTest.h"
#include "engine/display/Text.h"
#include "ui/legibility.h"
#include "ui/shown.h"

using RankListBoxTest = ClientTest;

TEST_F(RankListBoxTest, NeitherHeadingsNorNamesRunIntoTheNextColumn) {
    RankListBox box("Players",
        {.place = "Posição", .name = "Name", .score = "Points", .middle = "Last Season", .portrait = "Chân dung"});
    box.addRows(Value::list({1, 2}), [](int place, const Value&) -> RankListBox::Row {
        return {{.place = place, .name = "Wilhelmina Wagner (S1 Practice)", .score = "1,750", .head = Portrait{}},
            std::make_shared<Text>("None whatsoever", TextStyle{})};
    });
    passTime(1000);
    ASSERT_TRUE(isShown("None whatsoever"));
    // The faults are joined into one string so that a failure prints which texts are at fault and
    // how.
    std::string faults;
    for (const Illegible& one : illegibleTexts()) faults += one.text + " " + one.fault + "\n";
    EXPECT_EQ(faults, "");
}

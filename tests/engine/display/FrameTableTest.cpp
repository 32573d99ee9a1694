/*
 * Writes small sheet descriptions to the documents folder and reads them back as frame tables. The
 * tests look frames up by whole name and by the beginning of a numbered series, and check what a
 * broken file leaves behind.
 */
#include "engine/display/FrameTable.h"

#include "ClientTest.h"

namespace {
class FrameTableTest : public ClientTest {
protected:
    FrameTable with(const std::string& frameIndex) {
        files::write(Folder::documents, "sheet.json", R"({"sheet": {}, "frameIndex": )" + frameIndex + "}");
        return {Folder::documents, "sheet.json"};
    }
};
using Numbers = std::map<int, int>;
}

TEST_F(FrameTableTest, FramesAreFoundByName) {
    const FrameTable table = with(R"({"academy_light": 1, "text_board_academy": 20})");
    EXPECT_EQ(table.getFrameIndex("academy"), 0);
    // An unknown name keeps its place in the list as 0.
    EXPECT_EQ(table.getFrameIndexs({"academy_light", "academy", "text_board_academy"}), (std::vector{1, 0, 20}));
}

TEST_F(FrameTableTest, AnAnimationComesInTheOrderOfItsNumbers) {
    const FrameTable table = with(R"({"btn_1": 1, "btn_10": 2, "btn_2": 3, "btn_over": 4, "walk_1": 5, "e_#30_1": 6})");
    // Keys are the numbers in the names, so 10 follows 2; "btn_over" has none and is left out.
    EXPECT_EQ(table.getFrames("btn"), (Numbers{{1, 1}, {2, 3}, {10, 2}}));
    EXPECT_EQ(table.getFrames("e_#30"), (Numbers{{30, 6}})) << "the first number counts";
    EXPECT_EQ(table.getFrames("run"), Numbers{});
}

TEST_F(FrameTableTest, ABrokenTableHasNoFramesAndIsToldOfWithItsPlace) {
    // The added brace closes just the inner object, so the file ends too early.
    EXPECT_TRUE(with("{").isEmpty());
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_TRUE(reports[0].starts_with("sheet.json:1:")) << reports[0];
    reports.clear();
}

/*
 * Checks the layout arithmetic of the award sheet without opening a screen: the lengths of the
 * rows, the offset of the glow and the pieces of a period's text.
 */
#include "scene/activity/award/sheet/AwardSheet.h"

#include "ClientTest.h"

using AwardSheetTest = ClientTest;

TEST_F(AwardSheetTest, ThePopupSpreadsAwardsEvenlyAndThePanelsFillTheirRows) {
    struct Case {
        int count;
        std::vector<int> even, full;
    };
    for (const Case& row :
        {Case{0, {}, {}}, {8, {8}, {8}}, {9, {5, 4}, {5, 4}}, {16, {8, 8}, {8, 8}}, {17, {6, 6, 5}, {8, 8, 1}}}) {
        EXPECT_EQ(rowLengths(row.count, AwardGrid::Rows::even), row.even);
        EXPECT_EQ(rowLengths(row.count, AwardGrid::Rows::full), row.full);
    }
}

TEST_F(AwardSheetTest, TheGlowFollowsTheListALittleWayUpAndALongPullDown) {
    // Upwards the glow follows one to one but stops at -150. Downwards it rests until 145 and then
    // moves by the excess, so 160 gives 15.
    for (const auto& [contentY, offset] : {std::pair{-400.f, -150.f}, {-60, -60}, {0, 0}, {145, 0}, {160, 15}})
        EXPECT_EQ(highlightOffset(contentY), offset);
}

TEST_F(AwardSheetTest, APeriodIsWrittenInTheFormOfTheLanguage) {
    for (const auto& [form, dates] : {std::pair{Period::words, "03/05-04/12"}, {Period::dayFirst, "05/03-12/04"},
             {Period::monthFirst, "03/05-04/12"}, {Period::monthNames, "5 Mar~12 Apr"}})
        EXPECT_EQ(periodPieces({"2026-03-05 00:00:00", "2026-04-12 22:00:00", form}).back().text, dates);
}

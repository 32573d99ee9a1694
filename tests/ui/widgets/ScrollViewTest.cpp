/*
 * Checks that ScrollView runs the maker of a row only when the row comes near the visible part,
 * while the scroll range counts the rows not yet made.
 */
#include "ui/widgets/ScrollView.h"

#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "ui/Finger.h"

using ScrollViewTest = ClientTest;

TEST_F(ScrollViewTest, ARowIsMadeOnceItComesIntoSight) {
    constexpr int many = 1000;
    constexpr float rowHeight = 50, height = 300;
    const auto list = stage().root()->add<ScrollView>(ScrollArea{.height = height});
    std::vector<int> made;
    const auto fill = [&](int rows) {
        made.clear();
        list->clearContent();
        for (int i = 0; i < rows; i++)
            list->whenSeen(float(i) * rowHeight, float(i + 1) * rowHeight, [&, i] {
                made.push_back(i);
                list->content()->add<Rect>(400.f, rowHeight)->setXY(200, (float(i) + 0.5f) * rowHeight);
            });
    };
    fill(many);
    passTime(20);
    // 300 / 50 gives six rows in sight, and one more is made beyond them.
    EXPECT_EQ(made.size(), 7u) << "and the next one";
    list->scrollTo(-100000);
    EXPECT_EQ(list->contentY(), height - many * rowHeight) << "it goes as far as if all were there";
    EXPECT_EQ(made.back(), many - 1);
    // The rows jumped over on the way to the end are not made.
    EXPECT_LT(made.size(), 20u);
    list->scrollTo(0);
    for (const int rows : {many, 8, 6, 1, 0}) {
        fill(rows);
        EXPECT_EQ(made.size(), std::min(rows, 7));
        list->scrollTo(-100000);
        // Eight rows give 300 - 400 = -100; six or fewer fit, so the list stays at 0.
        EXPECT_EQ(list->contentY(), std::min(0.f, height - float(rows) * rowHeight)) << "not as far as before";
        list->scrollTo(0);
    }
}

#include "ui/widgets/ScrollView.h"

#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "ui/Finger.h"

using ScrollViewTest = ClientTest;

TEST_F(ScrollViewTest, ARowIsMadeOnceItComesIntoSight) {
    constexpr int rows = 1000;
    constexpr float rowHeight = 50, height = 300;
    const auto list = stage().root()->add<ScrollView>(ScrollArea{.height = height});
    std::vector<int> made;
    const auto fill = [&] {
        made.clear();
        for (int i = 0; i < rows; i++)
            list->whenSeen(float(i) * rowHeight, float(i + 1) * rowHeight, [&, i] {
                made.push_back(i);
                list->content()->add<Rect>(400.f, rowHeight)->setXY(200, (float(i) + 0.5f) * rowHeight);
            });
    };
    fill();
    passTime(20);
    EXPECT_EQ(made.size(), 7u) << "and the next one";
    list->scrollTo(-100000);
    EXPECT_EQ(list->contentY(), height - rows * rowHeight) << "it goes as far as if all were there";
    EXPECT_EQ(made.back(), rows - 1);
    EXPECT_LT(made.size(), 20u);
    list->scrollTo(0);
    list->clearContent();
    fill();
    EXPECT_EQ(made.size(), 7u);
}

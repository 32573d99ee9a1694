/*
 * Sends lines through a notice in its three ways, crossing, stacked and rising, and checks their
 * places, fading and removal at exact times. `Bars` notes each line when its content is made, so
 * the length of `shown` tells how many have entered and the rest still wait. Stacked lines are
 * moved and faded by the parent of the content, a rising one by the content itself.
 */
#include "classes/Notice.h"
#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "ui/Finger.h"

namespace {
// Messages are the widths of their lines.
class Bars : public Notice {
public:
    using Notice::Notice;
    std::vector<DisplayPtr> shown;

private:
    DisplayPtr createContent(const Value& width) override {
        return shown.emplace_back(std::make_shared<Rect>(float(width.integer()), 30.f));
    }
};

class NoticeTest : public ClientTest {
protected:
    std::shared_ptr<Bars> notice(NoticeLook look = {}) {
        auto made = std::make_shared<Bars>(look);
        stage().root()->insert(made);
        made->setXY(568, 100);
        return made;
    }
    static float alphaOf(const DisplayPtr& content) { return content->parent()->alpha; }
};
}

TEST_F(NoticeTest, LinesCrossTheStripOneAfterAnother) {
    const auto strip = notice();
    for (int width : {100, 200, 300}) strip->insertData(width);
    // The line of 100 is already on its way, so this one comes second, before 200 and 300.
    strip->insertDataAtFirst(50);
    const DisplayPtr first = strip->shown[0];
    EXPECT_EQ(first->contentBounds().xMin, 568 + 350) << "it enters at the right edge";
    passTime(1000);
    EXPECT_NEAR(first->contentBounds().xMin, 568 + 250, 0.5);
    // The strip is 700 wide and a line covers 100 points in 1000 ms. The first has 700 + 100 to go
    // and needs 8000 ms.
    passTime(6990);
    EXPECT_FALSE(first->isRemoved());
    passTime(10);
    EXPECT_TRUE(first->isRemoved());
    ASSERT_EQ(strip->shown.size(), 2u);
    EXPECT_EQ(strip->shown[1]->width(), 50);
    // The same sum for widths of 50, 200 and 300.
    passTime(7500 + 9000 + 10000);
    EXPECT_EQ(strip->shown.size(), 4u);
    EXPECT_FALSE(strip->isVisible);
}

TEST_F(NoticeTest, StackedLinesRiseAndFadeAndGo) {
    const auto lines = notice();
    lines->insertData(100, Notice::Way::stacked);
    lines->insertData(200, Notice::Way::stacked);
    const DisplayPtr first = lines->shown[0];
    passTime(500);
    EXPECT_EQ(alphaOf(first), 1);
    passTime(1990);
    EXPECT_EQ(lines->shown.size(), 1u);
    passTime(10);
    EXPECT_EQ(lines->shown.size(), 2u) << "the second enters where the first has left";
    EXPECT_EQ(first->parent()->y, -35) << "5 points more than its content";
    EXPECT_FLOAT_EQ(alphaOf(first), 0.8f);
    passTime(2500);
    EXPECT_FLOAT_EQ(alphaOf(first), 0.5f);
    // A line lives for three spans of 2500 ms, so this stops 10 ms before its end at 7500.
    passTime(2490);
    EXPECT_FALSE(first->isRemoved());
    passTime(10);
    EXPECT_TRUE(first->isRemoved());
}

TEST_F(NoticeTest, HeldLinesRiseOnlyForANewOne) {
    const auto lines = notice({.effect2Params = {.moveY = 40, .showNum = 2, .stopFlag = true}});
    for (int width : {100, 200, 300}) lines->insertData(width, Notice::Way::stacked);
    passTime(1990);
    EXPECT_EQ(lines->shown.size(), 1u);
    EXPECT_EQ(lines->shown[0]->parent()->y, 0);
    // The second line is made at 2000 ms, and the first takes 500 ms to rise by `moveY`.
    passTime(10 + 500);
    EXPECT_EQ(lines->shown[0]->parent()->y, -40);
    EXPECT_LT(alphaOf(lines->shown[1]), 0.1f) << "it waits for the others to rise";
    passTime(500);
    EXPECT_EQ(alphaOf(lines->shown[1]), 1);
    passTime(1500 + 500);
    // With `showNum` 2 the third line drives out the first.
    EXPECT_TRUE(lines->shown[0]->isRemoved());
    EXPECT_EQ(lines->shown[1]->parent()->y, -40);
    // Nothing follows the third line, so with `stopFlag` it stays where it entered.
    passTime(60000);
    EXPECT_EQ(lines->shown[2]->parent()->y, 0);
}

TEST_F(NoticeTest, ARisingLineRestsAndGoes) {
    const auto strip = notice({.showTime = 300});
    strip->insertData(100, Notice::Way::rising);
    strip->insertData(100);
    const DisplayPtr first = strip->shown[0];
    passTime(1000);
    EXPECT_EQ(first->y, -7);
    passTime(300);
    EXPECT_EQ(first->y, -7);
    passTime(1000);
    EXPECT_TRUE(first->isRemoved());
    ASSERT_EQ(strip->shown.size(), 2u);
    EXPECT_EQ(strip->shown[1]->y, 20) << "what waited enters as the line before it";
    // The second line is still moving when its strip goes.
    strip->removeSelf();
    passTime(3000);
}

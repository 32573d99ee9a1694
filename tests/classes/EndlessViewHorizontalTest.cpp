/*
 * Drags a strip of numbered cells sideways and checks where it stops, which cells it reuses and
 * when it asks for more. `Cells` keeps every cell it makes, so their number shows the reuse, and
 * holds back the answer to a request until a test gives it. The strip shows x from 0 to 400, room
 * for four cells of 100.
 */
#include "classes/EndlessViewHorizontal.h"
#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "ui/Finger.h"
#include "ui/widgets/animations.h"

namespace {
struct Cell : EndlessCell {
    explicit Cell(int item) : index(item) {
        add<Rect>(100.f, 80.f);
        auto button = add<Rect>(100.f, 40.f);
        button->y = -20;
        // Reads `index` at the press, so a cell that was filled again reports its new item.
        btnClick(*button, [this] { pressed = index; });
    }
    void updateContent(int newIndex) override { index = newIndex; }
    int index, pressed = 0;
};

struct Cells : EndlessViewHorizontal {
    EndlessViewHorizontal::Cell createContent(int index) override {
        // Inside this class a plain `Cell` would mean the type of the base.
        return made.emplace_back(std::make_shared<::Cell>(index));
    }
    float calContentX(int index) const override { return 100 * float(index) - 50; }
    void getMoreContent(std::function<void(int)> done) override {
        asked++;
        answer = done;
    }
    std::vector<std::shared_ptr<::Cell>> made;
    int asked = 0;
    std::function<void(int)> answer;
};

class EndlessViewHorizontalTest : public ClientTest {
protected:
    std::shared_ptr<Cells> strip(int count) {
        auto made = stage().scenes()->add<Cells>();
        made->setXY(200, 100);
        made->create({.contentWidth = 400, .contentHeight = 100, .maxContentNum = count});
        return made;
    }
};
}

TEST_F(EndlessViewHorizontalTest, CellsAreFilledAgainWhereTheyComeIn) {
    const auto cells = strip(50);
    for (int i = 0; i < 10; i++) drag({350, 100}, {50, 100}, 2000);
    EXPECT_LT(cells->contentX(), -2000);
    EXPECT_LE(cells->made.size(), 7u);
    tapAt(200, 80);
    // At -2950, for example, x 200 is 3150 in the content, which is in cell 32.
    const int expected = int((200 - cells->contentX()) / 100) + 1;
    int pressed = 0;
    for (const auto& cell : cells->made) pressed += cell->pressed;
    EXPECT_EQ(pressed, expected);
}

TEST_F(EndlessViewHorizontalTest, TheLastCellEndsTheDragAndAsksForMore) {
    const auto cells = strip(6);
    drag({350, 100}, {50, 100});
    passTime(500);
    // Six cells are 600 wide, so 200 lie outside the window.
    EXPECT_EQ(cells->contentX(), -200);
    EXPECT_GT(cells->asked, 1);
    cells->answer(8);
    cells->movingToIndex(1);
    EXPECT_EQ(cells->contentX(), -200);
    cells->movingToIndex(4);
    EXPECT_EQ(cells->contentX(), -300) << "between the third and the fourth";
    drag({50, 100}, {350, 100});
    passTime(500);
    EXPECT_EQ(cells->contentX(), 0);
    cells->removeSelf();
    cells->answer(20);
}

TEST_F(EndlessViewHorizontalTest, AQuickReleaseGlidesOn) {
    const auto cells = strip(50);
    drag({300, 120}, {200, 120}, 100);
    EXPECT_EQ(cells->contentX(), -100);
    // The steps from 18 on would add up to 18 / 0.1 = 180. The first below 1 is 0.94, after which
    // 0.94 * 9 = 8.5 are never travelled.
    passTime(1000);
    // 20 points a step, each step 0.9 of the one before, down to the first below 1
    EXPECT_NEAR(cells->contentX(), -100 - 180 + 8.5, 1);
}

TEST_F(EndlessViewHorizontalTest, WhatFitsTheWindowStays) {
    const auto cells = strip(3);
    drag({250, 100}, {50, 100});
    cells->movingToIndex(3);
    EXPECT_EQ(cells->contentX(), 0);
}

/*
 * Checks that a second tap soon after a press is dropped when something else has come under the
 * finger, and that it counts again after a wait. The tests share one scheme: tap, change what lies
 * at that point, let a set time pass, tap again and read the presses counter. The outcome hangs on
 * the time since the last press that counted, so the order of the taps and passTime calls matters.
 */
#include "ui/widgets/LastPress.h"
#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "ui/Finger.h"
#include "ui/GameUi.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/Grip.h"
#include "ui/widgets/ScrollView.h"

namespace {
class LastPressTest : public ClientTest {
protected:
    struct Row {
        const char *title, *button;
    };

    // As on a page: each press has the row written anew.
    void write(ScrollView& list, const Row& row) {
        list.clearContent();
        const auto line = list.content()->add<Group>();
        // With the list at 200, 100 this puts the button at 500, 140 on the stage, where the test
        // taps.
        line->setXY(300, 40);
        line->add<Text>(row.title)->x = -100;
        line->add<Button>(ButtonLook{.label = {.text = row.button}, .onRelease = [this] { presses++; }});
    }

    std::shared_ptr<Popup> box(Callback<> closed = {}) {
        return gameUi().createPopupBoxBg({.closeListener = closed, .useStackPopup = true});
    }

    int presses = 0;
};
// They stand on either side of the limit: after 289 the second tap is still dropped, after 299 it
// counts.
constexpr double hasty = 290, calm = 300;
}

// A new title or a new button text alone makes it another row, but new numbers do not: "Wheat:
// 999" with "Add 1" and "Wheat: 1,000" with "Add 10" pass for the same row, so both taps count.
TEST_F(LastPressTest, ADoubleTapMeansWhatItsFirstHalfMeant) {
    struct {
        Row first, then;
        double pause;
        int presses;
    } cases[] = {
        {{"Cao Cao", "Accept"}, {"Liu Bei", "Accept"}, hasty, 1},
        {{"Cao Cao", "Accept"}, {"Liu Bei", "Accept"}, calm, 2},
        {{"Lady Anqi", "Propose"}, {"Lady Anqi", "Withdraw"}, hasty, 1},
        {{"Wheat: 999", "Add 1"}, {"Wheat: 1,000", "Add 10"}, hasty, 2},
    };
    const auto list = stage().root()->add<ScrollView>(ScrollArea{.left = 200, .top = 100, .width = 600});
    for (const auto& row : cases) {
        SCOPED_TRACE(std::string(row.first.title) + " " + row.then.title);
        presses = 0;
        write(*list, row.first);
        tapAt(500, 140);
        write(*list, row.then);
        passTime(row.pause - 1);
        tapAt(510, 145);
        EXPECT_EQ(presses, row.presses);
        // Without this wait the last press of one case could swallow the first tap of the next.
        passTime(calm);
    }
}

// The box's button adds 10 and the one below adds 1, so the total tells which was pressed: 1, then
// 11, then 12.
TEST_F(LastPressTest, WhatABoxCoversOrUncoversIsNotPressedUnseen) {
    const auto below = stage().root()->add<Button>(
        ButtonLook{.label = {.text = "Order"}, .onRelease = [this] {
                       presses++;
                       box()
                           ->add<Button>(ButtonLook{.label = {.text = "Order"}, .onRelease = [this] { presses += 10; }})
                           ->setXY(568, 320);
                   }});
    below->setXY(568, 320);
    tapAt(568, 320);
    passTime(200);
    tapAt(568, 320);
    EXPECT_EQ(presses, 1) << "it has opened a box, whose button lies there now";
    tapAt(568, 320);
    EXPECT_EQ(presses, 1);
    // Together with the 200 above this makes up the wait since the first press; the taps dropped
    // in between have not begun it anew.
    passTime(100);
    tapAt(568, 320);
    EXPECT_EQ(presses, 11);
    stackPopup().closeTopPopup();
    tapAt(568, 320);
    EXPECT_EQ(presses, 11) << "the box has gone, and the button below was not meant";
    passTime(calm);
    tapAt(568, 320);
    EXPECT_EQ(presses, 12);
}

TEST_F(LastPressTest, NorDoesItReachWhatReadsItsTouchesItself) {
    const std::function<void(DisplayObject&)> kinds[] = {
        [this](DisplayObject& target) {
            target.onTouch(meant([this](const TouchEvent& event) {
                // A touch has several phases; counting only its end makes one tap add one.
                presses += event.phase == TouchEvent::ended;
                return true;
            }));
        },
        [this](DisplayObject& target) { onMeantTap(target, [this](const TapEvent&) { presses++; }); },
        [this](DisplayObject& target) { offerGrip(target, {.tap = [this] { presses++; }}); },
    };
    for (const auto& readTouches : kinds) {
        presses = 0;
        const auto open = [&] {
            const auto target = box()->add<TouchArea>(400.f, 300.f);
            target->setXY(568, 320);
            readTouches(*target);
        };
        const auto below = stage().root()->add<Button>(ButtonLook{.label = {.text = "Enter"}, .onRelease = open});
        below->setXY(568, 320);
        tapAt(568, 320);
        passTime(hasty - 1);
        tapAt(568, 320);
        EXPECT_EQ(presses, 0);
        passTime(calm);
        tapAt(568, 320);
        tapAt(568, 320);
        EXPECT_EQ(presses, 2) << "it is made for quick taps";
        // Left open, the box would cover the button of the next round.
        stackPopup().closeTopPopup();
        below->removeSelf();
        passTime(calm);
    }
}

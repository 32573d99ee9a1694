/*
 * Checks what becomes of a question that a server's answer raises some time after the button was
 * pressed. It is shown while the player is still where he pressed, cancelled once he has left, and
 * put beneath whatever was opened since. The tests press a button in a popup, change the stack,
 * let the request be answered with agree, and then pass time for the delayed dialog.
 */
#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "ui/Finger.h"
#include "ui/GameUi.h"
#include "ui/shown.h"

namespace {
class ErrandTest : public ClientTest {
protected:
    ErrandTest() { login(); }

    static std::shared_ptr<Popup> openBox(const char* button, std::function<void(Popup&)> pressed) {
        const auto box = stackPopup().newPopup();
        stage().root()->insert(box);
        // A plain pointer, because the popup owns the text and the text its listener; a shared one
        // would close a circle and keep the popup alive.
        box->add<Text>(button)->onTap([box = box.get(), pressed](const TapEvent&) {
            pressed(*box);
            return true;
        });
        return box;
    }

    // Its answer asks the player something, a moment later.
    void ask() {
        netProtocol().action(20000, Value::table(), [this](const Value&) {
            told += "answered ";
            // The delay hangs on the scenes and not on the popup, as removing an object ends its
            // delays and the question would then never come up.
            stage().scenes()->performWithDelay(20, [this] {
                gameUi().showConfirmDialog({.body = "Once more?", .cancel = [this] { told += "cancelled "; }});
            });
        });
    }

    std::string told;
};
}

TEST_F(ErrandTest, AQuestionThatComesOnceThePlayerHasGoneIsNotAsked) {
    const auto stay = [](Popup&) {};
    const auto close = [](Popup& box) { box.closePopup(); };
    const auto wait = [] {};
    const auto leave = [] { stackPopup().closeTopPopup(); };
    const struct {
        const char* what;
        std::function<void(Popup&)> then;
        std::function<void()> meanwhile;
        // Closing the button's own box does not count as leaving: the player is then on the box
        // below, and the question is dropped when that one goes too.
        bool isAsked;
    } cases[] = {{"he waits", stay, wait, true}, {"he goes back", stay, leave, false},
        {"the button closes its own box", close, wait, true},
        {"and he leaves the one below as well", close, leave, false}};
    for (const auto& [what, then, meanwhile, isAsked] : cases) {
        SCOPED_TRACE(what);
        told.clear();
        openBox("Below", stay);
        openBox("Ask", [this, then = then](Popup& box) {
            // The request goes out while the box is still open, so the third and fourth cases
            // close it with the errand already under way.
            ask();
            then(box);
        });
        tapText("Ask");
        meanwhile();
        agree(20000);
        passTime(200);
        EXPECT_EQ(told, isAsked ? "answered " : "answered cancelled ");
        EXPECT_EQ(timesShown("Once more?"), isAsked);
        // Empties the stack, or boxes and questions of this round would be counted in the next.
        stackPopup().cleanStack();
    }
}

TEST_F(ErrandTest, WhatNoScreenHasBegunIsNeverLate) {
    const auto box = openBox("Below", [](Popup&) {});
    // Called outside a press, so the request belongs to no popup, and closing the box does not
    // cancel the question.
    ask();
    box->closePopup();
    agree(20000);
    passTime(200);
    EXPECT_EQ(timesShown("Once more?"), 1);
}

TEST_F(ErrandTest, AQuestionAboutACoveredScreenWaitsBeneathWhatCoversIt) {
    const auto stay = [](Popup&) {};
    openBox("Ask", [this](Popup&) { ask(); });
    tapText("Ask");
    const auto other = openBox("Other", stay);    // by itself, as after a push
    agree(20000);
    passTime(200);
    // The question is already there, but the newer popup is still the last child and so in front.
    EXPECT_EQ(stage().root()->children().back(), other);
    stackPopup().closeTopPopup();
    EXPECT_TRUE(other->isRemoved());
    EXPECT_EQ(timesShown("Once more?"), 1);
    // This closes the question, which runs its cancel callback and leaves the first box.
    stackPopup().closeTopPopup();
    EXPECT_EQ(told, "answered cancelled ");
    EXPECT_EQ(timesShown("Ask"), 1);
}

TEST_F(ErrandTest, WhatWaitsBeneathKeepsItsOrder) {
    const auto stay = [](Popup&) {};
    const auto open = [stay](const Value&) {
        for (const char* next : {"First", "Second"}) openBox(next, stay);
    };
    openBox("Ask", [open](Popup&) { netProtocol().action(20000, Value::table(), open); });
    tapText("Ask");
    openBox("Other", stay);
    agree(20000);
    // Both popups go below "Other", yet the second still lands above the first, just as if nothing
    // had covered them.
    EXPECT_EQ(shownTexts(), (std::vector<std::string>{"Ask", "First", "Second", "Other"}));
}

/*
 * Drives text fields through taps, typed text and keys, and checks both the resulting text and the
 * events told on the way. The fixture's add() makes a field and logs one letter for each event
 * into a string that the tests compare.
 */
#include "engine/display/TextField.h"
#include "ClientTest.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "ui/Finger.h"

namespace {
class TextFieldTest : public ClientTest {
protected:
    std::string events;
    std::shared_ptr<TextField> add(TextFieldStyle style = {}) {
        // The event's number picks the letter, so "beds" has to follow the order of the enum; the
        // fourth, s, is submitted.
        auto field = stage().root()->add<TextField>(200.f, 40.f, std::move(style));
        field->setXY(200, 100);
        field->onInput = [this](TextField::Event event) { events += "beds"[event]; };
        return field;
    }
};
}

TEST_F(TextFieldTest, ATouchedFieldTakesWhatIsTyped) {
    const auto field = add();
    keyboard().type("lost");
    tapAt(200, 100);
    keyboard().type("Mai");
    // From "Mai" with the caret at the end: "Ma|i", "M|i", "|Mi", "|i". Moving the caret tells no
    // event, and "Mai" told just one.
    for (const char* key : {"left", "backspace", "left", "delete"}) keyboard().press({key});
    keyboard().type("é");
    EXPECT_EQ(field->text(), "éi");
    keyboard().press({"backspace"});
    keyboard().press({"return"});
    keyboard().type("lost");
    EXPECT_EQ(field->text(), "i");
    EXPECT_EQ(events, "beeeeesd");
}

TEST_F(TextFieldTest, ANumberFieldTakesDigitsOnly) {
    const auto field = add({.isNumber = true});
    field->edit();
    keyboard().type("1a2");
    keyboard().type("b");
    EXPECT_EQ(field->text(), "12");
}

TEST_F(TextFieldTest, AFieldStandsAboveEverythingUntilItIsHidden) {
    const auto field = add({.colour = {255, 0, 0}});
    field->setText("IIIIIIIIIIIIIIIIIIIIIIIIIIIIIIIIIIIIIIIIIIIII");    // longer than its box
    auto cover = stage().root()->add<Panel>("row", 600.f, 300.f);
    cover->setXY(200, 100);
    cover->onTap([](const TapEvent&) { return true; });
    const auto isSeen = [&] {
        const Pixels seen = picture("field");
        bool isRed = false;
        // The box is 200 wide around x = 200, so the overlong text may colour only 100 to 300.
        for (int x = 0; x < 500; x++) {
            const bool isHere = (seen.at(x, 100) & 0xffff) < 0x5050;
            isRed = isRed || isHere;
            EXPECT_FALSE(isHere && (x < 100 || x > 300)) << "beyond its box, at " << x;
        }
        return isRed;
    };
    EXPECT_TRUE(isSeen());
    tapAt(200, 100);
    EXPECT_EQ(events, "b");
    field->isVisible = false;
    EXPECT_FALSE(isSeen());
}

TEST_F(TextFieldTest, AFieldMayGoWhileItIsTold) {
    const auto field = add();
    // This replaces the logging handler. The test's own pointer keeps the removed field readable
    // afterwards.
    field->onInput = [&](TextField::Event event) {
        if (event == TextField::submitted) field->removeSelf();
    };
    field->edit();
    keyboard().press({"return"});
    keyboard().type("x");
    EXPECT_EQ(field->text(), "");
}

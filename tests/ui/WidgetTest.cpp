#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "ui/GameUi.h"
#include "ui/shown.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/fontUtils.h"

namespace {
class WidgetTest : public ClientTest {
protected:
    const GroupPtr root = stage().root();
    int presses = 0;
};
}

TEST_F(WidgetTest, AButtonActsWhereTheFingerLeavesItInside) {
    auto button = root->add<Button>(ButtonLook{.label = {.text = "Go"}, .onRelease = [this] { presses++; }});
    button->setXY(500, 300);
    tap(*button);
    drag({500, 300}, {500, 500});
    EXPECT_EQ(presses, 1);
    drag({500, 500}, {500, 300});
    EXPECT_EQ(presses, 1) << "the finger came from elsewhere";
}

TEST_F(WidgetTest, ButtonsInARowStandApartAndEachDoesItsOwn) {
    std::string pressed;
    for (const std::vector<std::string>& labels :
        {std::vector<std::string>{"Go"}, {"Go", "Stay"}, {"Go", "Wait for the others", "Stay"}}) {
        std::vector<ButtonLook> looks;
        std::vector<TextButton> texts;
        for (const std::string& label : labels) {
            const auto press = [&pressed, label] { pressed = label; };
            looks.push_back({.label = {.text = label}, .onRelease = press});
            texts.push_back({{.text = label}, press});
        }
        const auto box = gameUi().createPopupBoxBg();
        box->addButtons(looks);
        const auto row = gameUi().createButtonBox2(texts);
        row->setXY(200, 300);
        for (const GroupPtr& buttons : {GroupPtr(box), row}) {
            if (buttons == row) box->removeGroup(), root->insert(row);
            passTime(300);
            for (const std::string& label : labels) {
                tapText(label);
                EXPECT_EQ(pressed, label);
                passTime(300);
            }
        }
        row->removeSelf();
    }
}

TEST_F(WidgetTest, ALabelFitsItsRoomInEveryLanguage) {
    for (const char* label : {"Claim", "Получить награду", "รับรางวัลทั้งหมดที่เหลืออยู่ตอนนี้", "Nhận tất cả phần thưởng"}) {
        Text text(label, {.size = 22, .isBold = true});
        fontAdaptation(text, {128, 0});
        EXPECT_LE(text.width(), 128) << label;
        EXPECT_GE(text.style().size, 16) << label;
    }
}

TEST_F(WidgetTest, ATextTakesASecondLineAndSmallerLettersBeforeItIsCut) {
    const std::string sentence = "The council has sent for its ministers";
    struct {
        std::string text;
        Size room;
        std::string shown;
        bool takesLines;
    } const cases[]{
        {"Council", {120, 0}, "Council", false},
        {sentence, {200, 48}, sentence, true},
        {sentence, {200, 0}, sentence, true},
        {"Kriegswissenschaften", {150, 0}, "Kriegswissenschaften", false},    // a word does not break
        {sentence, {120, 24}, "The council has s…", false},
    };
    for (const auto& [words, room, shown, takesLines] : cases) {
        Text text(words);
        fontAdaptation(text, room);
        EXPECT_EQ(text.text(), shown);
        EXPECT_LE(text.width(), room.width) << words;
        if (room.height > 0) EXPECT_LE(text.height(), room.height) << words;
        EXPECT_EQ(text.height() > 2 * text.style().size, takesLines) << words;
        EXPECT_GE(text.style().size, 13) << words;
    }
}

TEST_F(WidgetTest, ADragInAListMovesItWhateverItBeganOn) {
    auto list = root->add<ScrollView>(ScrollArea{.left = 100, .top = 100, .width = 300, .height = 200});
    for (int i = 0; i < 10; i++) {
        auto row = list->content()->add<Rect>(300.f, 60.f);
        row->setXY(150, 30 + 60 * float(i));
        btnClick(*row, [this] { presses++; });
    }
    drag({200, 250}, {200, 150}, 2000);
    EXPECT_EQ(presses, 0);
    EXPECT_LT(list->contentY(), -80);
    tapAt(200, 150);
    EXPECT_EQ(presses, 1);
    EXPECT_EQ(list->content()->children().front()->xScale, 1);
    tapAt(200, 350);
    EXPECT_EQ(presses, 1) << "what has moved out of the window cannot be pressed";
    for (int i = 0; i < 5; i++) drag({200, 290}, {200, 110});
    passTime(3000);
    EXPECT_EQ(list->contentY(), -400) << "it comes back to its last row";
    list->scrollTo(50, 300);
    passTime(320);
    EXPECT_EQ(list->contentY(), 0);
}

TEST_F(WidgetTest, ASliderTellsEveryChangeWithinItsRange) {
    std::vector<std::int64_t> told;
    auto slider = gameUi().createMySlider(
        {.width = 200, .maxValue = 11, .updateUi = {[&](std::int64_t count) { told.push_back(count); }}});
    root->insert(slider);
    slider->setXY(500, 300);
    tapAt(500, 300);
    drag({500, 300}, {900, 300});
    slider->setValue(0);
    slider->setMaxValue(0);
    EXPECT_EQ(told.front(), 1);
    EXPECT_EQ(told[1], 6);
    EXPECT_EQ(*std::max_element(told.begin(), told.end()), 11);
    EXPECT_EQ(told.back(), 1);
}

TEST_F(WidgetTest, ABarIsAsFullAsItsRatioAndNeverFuller) {
    const auto bar = root->add<ProgressBar>(306.f, 0);
    for (const auto& [ratio, filled] : {std::pair{0., 0.f}, {0.5, 150.f}, {1., 300.f}, {7., 300.f}, {-1., 0.f}})
        for (const double time : {0., 200.}) {
            bar->setRatio(ratio, time);
            passTime(300);
            const auto panels = shown<Panel>(bar);
            EXPECT_EQ(panels.size() > 1 ? panels.back()->contentWidth() : 0, filled) << ratio;
            EXPECT_EQ(panels.front()->contentWidth(), 306);
        }
}

TEST_F(WidgetTest, ACheckBoxTellsItsNewState) {
    std::string told;
    auto check = gameUi().createTxtCheckGroup(
        {.label = "Hide", .selectedFlag = true, .listener = [&](bool isOn) { told += isOn ? '1' : '0'; }});
    root->insert(check);
    check->setXY(500, 300);
    tapText("Hide");
    check->changeSelect();
    EXPECT_EQ(told, "01");
}

TEST_F(WidgetTest, ATextWritesItselfLetterByLetterOrAtOnce) {
    for (const bool isHurried : {false, true}) {
        int ends = 0;
        auto text = gameUi().createPlayText(
            {.text = {.label = "Đi về phía nam", .width = 90}, .finishListener = [&] { ends++; }});
        root->insert(text);
        text->playText();
        passTime(65);
        EXPECT_EQ(textsIn(*text)[0]->text(), "Đi");
        EXPECT_FALSE(text->finish);
        if (isHurried) text->showText();
        else passTime(30 * 20);
        std::string all;
        for (const auto& line : textsIn(*text)) all += line->text() + " ";
        EXPECT_EQ(all, "Đi về phía nam ");
        passTime(100);
        text->showText();
        EXPECT_EQ(ends, 1);
        text->removeSelf();
    }
}

TEST_F(WidgetTest, ACountdownEndsOnce) {
    login(Value::table(), "2026-05-01 12:00:00");
    int ends = 0;
    const auto count = [&](Text&) { ends++; };
    auto open = root->add<CountDownText>(CountDown{"2026-05-01 12:00:03", count});
    auto past = root->add<CountDownText>(CountDown{"2026-05-01 11:00:00", count});
    EXPECT_EQ(open->text(), "00:00:03");
    passTime(2500);
    EXPECT_EQ(ends, 0);
    passTime(5000);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(open->text(), "00:00:00");
}

TEST_F(WidgetTest, OneToastStandsAtATimeAndGoesByItself) {
    uiCommon().prompt("First");
    passTime(1000);
    uiCommon().prompt("Second");
    passTime(1500);
    uiCommon().prompt("Second");
    transition().cancelAll();
    timer().cancelSession();    // a logout
    passTime(1000);
    EXPECT_EQ(shownTexts(), std::vector<std::string>{"Second"});
    passTime(1200);
    EXPECT_EQ(shownTexts(), std::vector<std::string>());
    EXPECT_EQ(toasts(), (std::vector<std::string>{"First", "Second", "Second"}));
}

TEST_F(WidgetTest, NumbersAreReadInThrees) {
    for (const auto& [number, text] : {std::pair<Value, const char*>{0, "0"}, {999, "999"}, {1000, "1,000"},
             {-123456, "-123,456"}, {1234567890, "1,234,567,890"}, {1234.5, "1,234.5"}, {{}, ""}})
        EXPECT_EQ(uiCommon().numberWithSeparator(number), text);
}

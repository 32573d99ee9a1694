/*
 * Drives lists on a sheet through scrolling, growing, shrinking and redrawing, and checks what is
 * left on the stage. A test hands show() or open() a function that writes the sheet; where that
 * function captures a variable by reference, changing it and calling refresh() writes the sheet
 * from the new value. The result is read back from the stage through isShown(), sees() and
 * textsIn().
 */
#include "engine/display/Stage.h"
#include "scene/page/ShownPage.h"
#include "scene/page/pageTurner.h"

using namespace page;

namespace {
using PageListTest = ShownPage;

Row numbered(int number) {
    // The detail has 70 letters for row 1, 140 for row 2 and none for row 3, then the same again,
    // so neighbouring rows differ in height.
    return {.title = "Row " + std::to_string(number), .detail = std::string(number % 3 * 70, 'x')};
}
}

TEST_F(PageListTest, ALongListHasOnlyTheRowsInSightAndKeepsItsPlace) {
    int count = 5000, asked = 0;
    show([&](Sheet& sheet) { sheet.numberedRows(count, [&](int number) { return asked++, numbered(number); }); });
    // The counter rises with each row that is written, so of 5000 rows fewer than 20 were needed
    // to open the list.
    EXPECT_LT(asked, 20);
    const long objects = DisplayObject::liveObjects();
    for (int i = 0; i < 8; i++) drag({500, 560}, {500, 140}, 2000);
    passTime(1500);
    // Rows that were dragged out of sight must give up their objects; a list that only added rows
    // would soon exceed this margin.
    EXPECT_LT(DisplayObject::liveObjects(), objects + 30);
    EXPECT_FALSE(isShown("Row 1"));
    // These are the text objects, not their words, so equality after growing to 6000 rows means
    // that the visible rows were kept.
    const auto before = textsIn(*stage().root());
    count = 6000;
    refresh();
    EXPECT_EQ(textsIn(*stage().root()), before) << "nothing was drawn again";

    count = 12;
    refresh();
    EXPECT_TRUE(isShown("Row 12") && isShown("Row 8")) << "a list that has shrunk still fills its window";
    for (int i = 0; i < 4; i++) drag({500, 140}, {500, 560});
    passTime(1500);
    EXPECT_TRUE(isShown("Row 1"));
    count = 0;
    refresh();
    EXPECT_TRUE(sees("There is nothing here yet."));
}

TEST_F(PageListTest, TheNextPageOfALongListBeginsAtItsTop) {
    constexpr int pageSize = 20;
    const auto number = std::make_shared<int>(1);
    const auto write = [number](Sheet& sheet) {
        // Rows count from 1 on each page: the first of page 2 is 1 + (2 - 1) * 20 = 21, that of
        // page 3 is 41.
        sheet.numberedRows(pageSize, [number](int row) { return numbered(row + (*number - 1) * pageSize); });
        showPageTurner(sheet, number, true);
    };
    open({"Test", {{.show = write, .fetch = [](const Done& done) { done(); }}}});
    for (const int first : {21, 41}) {
        press("Next");
        EXPECT_TRUE(isShown("Row " + std::to_string(first)));
    }
}

TEST_F(PageListTest, ListsWithGapsAndRecordsByIdShowEveryEntry) {
    // A null must give no row, otherwise "gap" would stand between a and b. Keys that skip numbers
    // or are no numbers must not end the list early.
    for (const char* json :
        {R"(["a", null, "b", "c"])", R"({"1": "a", "7": "b", "x": "c"})", R"({"1": "a", "2": "b", "9": "c"})"}) {
        show([=](Sheet& sheet) {
            sheet.rows(Value::parse(json), [](const Value& name) { return Row{.title = name.text("gap")}; });
        });
        EXPECT_TRUE(sees("Test a b c")) << json;
    }
}

TEST_F(PageListTest, RowsOfDifferentHeightsThatChangePlacesStayApart) {
    // One row has 140 letters and the other none. Swapped, they need the same room together, so
    // the lowest text ends at nearly the same height.
    Value order = Value::list({2, 3});
    show([&](Sheet& sheet) { sheet.rows(order, [](const Value& number) { return numbered(number.within(1, 3)); }); });
    const auto bottom = [] { return textsIn(*stage().root()).back()->contentBounds().yMax; };
    const float before = bottom();
    order = Value::list({3, 2});
    refresh();
    EXPECT_NEAR(bottom(), before, 12);
}

TEST_F(PageListTest, ARowThatIsRedrawnLosesNoTapAndDoesWhatItShowsNow) {
    int second = 0, tapped = -1;
    show([&](Sheet& sheet) {
        // The action copies the number at the time of writing, so tapped tells which writing of
        // the row the tap has reached.
        sheet.row(
            {.title = "Ticking", .note = amount(++second), .actions = {{"Go", [&, at = second] { tapped = at; }}}});
    });
    refresh();
    const int shownAt = second;
    stage().touch(TouchEvent::began, 990, 148);
    passTime(2000);
    stage().touch(TouchEvent::ended, 990, 148);
    passTime(20);
    EXPECT_EQ(tapped, shownAt);
}

TEST_F(PageListTest, AConversationFollowsItsEndAndKeepsWhatWasRefused) {
    int count = 300;
    std::vector<std::string> said;
    show([&](Sheet& sheet) {
        sheet.numberedRows(count, numbered);
        sheet.followEnd();
        sheet.input({.placeholder = "Say something",
            .send =
                [&](const std::string& typed, const Done& done) {
                    said.push_back(typed);
                    // The first message gets no answer, which counts as refused and leaves the
                    // text in the field. For the second, count rises before done(), so that the
                    // drawing that follows finds row 301.
                    if (said.size() > 1) count++, done();
                },
            .mostLetters = 5});
    });
    EXPECT_TRUE(isShown("Row 300"));
    press("Send");
    // The limit of five counts the leading space and the vowel sign, which leaves a space and four
    // characters. The space is cut off only when sending.
    type(" ยินดีต้อนรับ");
    press("Send");
    EXPECT_TRUE(isShown(" ยินด"));
    look("page_conversation");
    press("Send");
    EXPECT_EQ(said, (std::vector<std::string>{"ยินด", "ยินด"}));
    EXPECT_TRUE(isShown("Row 301") && isShown("Say something"));

    for (int i = 0; i < 3; i++) drag({500, 140}, {500, 500}, 2000);
    count++;
    refresh();
    EXPECT_FALSE(isShown("Row 302")) << "who reads further up is left there";
}

TEST_F(PageListTest, TheTickOfAChoiceStandsBesideItsLabel) {
    show([](Sheet& sheet) {
        sheet.numberedCells(3, [](int number) { return Cell{.label = "Military affairs", .isMarked = number == 1}; });
    });
    refresh();
    const auto ticks = shownImages("check_on");
    ASSERT_EQ(ticks.size(), 1u);
    const auto labels = shown<Text>();
    const auto isLabel = [](const auto& text) { return text->text().starts_with("Military"); };
    const auto first = std::ranges::find_if(labels, isLabel);
    ASSERT_NE(first, labels.end());
    EXPECT_GE((*first)->contentBounds().xMin, ticks[0]->contentBounds().xMax);
}

/*
 * Checks texts with places to fill: how a template is cut into coloured pieces, how these wrap
 * around images, and how wide the result says it is. filledPieces() is tested alone, through
 * written(); the other tests lay the pieces out and measure what stands in the group.
 */
#include "ui/widgets/FilledText.h"
#include "ClientTest.h"
#include "ui/Finger.h"
#include "ui/widgets/UiCommon.h"

using FilledTextTest = ClientTest;

namespace {
// Writes each piece as [text|colour id] or [image], so that one string shows both the cuts and the
// colours.
std::string written(const std::vector<InlinePiece>& pieces) {
    std::string text;
    for (const InlinePiece& piece : pieces)
        text += "[" + (piece.image ? "image" : piece.text + "|" + std::to_string(piece.colour.id)) + "]";
    return text;
}
}

TEST_F(FilledTextTest, CutsTheTemplateAndFillsEachPlaceOnce) {
    const auto image = std::make_shared<Group>();
    // Marks around a place disappear, and what stands beside the braces takes the value's colour,
    // as in [Ann]. Marked text without a value gets colour 19. A key given twice fills its first
    // place with the first value and the later ones with the last. A value that looks like a place
    // is not filled again, and a single # stays.
    const struct {
        const char* text;
        ReplaceTxt values;
        const char* pieces;
    } cases[] = {
        {"Reach #{n}# points", {{"n", {500, Colour::reached}}}, "[Reach |2][500|18][ points|2]"},
        {"#[{txt}]##(Shared)#", {{"txt", {"Ann", Colour::body}}}, "[[Ann]|7][(Shared)|19]"},
        {"#{img}##{num}#", {{"img", {.image = image}}, {"num", {3, Colour::warning}}}, "[image][3|5]"},
        {"#{a}#, #{a}# and #{a}#", {{"a", {"x", Colour::onPicture}}, {"a", {"y", Colour::heading}}},
            "[x|1][, |2][y|3][ and |2][y|3]"},
        {"{date1}-{date2}", {{"date2", {"May"}}}, "[{date1}-May|2]"},
        {"#{who}# gives #{n}#", {{"who", {"#{n}# {n}", Colour::heading}}, {"n", {1, Colour::warning}}},
            "[#{n}# {n}|3][ gives |2][1|5]"},
        {"#{nobody}# is #1", {}, "[{nobody}|19][ is #1|2]"},
    };
    for (const auto& [text, values, pieces] : cases)
        EXPECT_EQ(written(filledPieces(text, values, Colour::ink)), pieces) << text;
}

TEST_F(FilledTextTest, WrapsBetweenWordsAndKeepsImagesWhenAValueChanges) {
    auto image = std::make_shared<Group>();
    // Twice as high as the line allows, so it has to be made smaller.
    image->add<Image>("mark_gold", 60.f, 60.f);
    auto text = uiCommon().mulColorText2({.strs = "#{img}# costs #{n}# for every letter that is sent",
        .replaceTxt = {{"img", {.image = image}}, {"n", {5, Colour::reached}}},
        .width = 200});
    // The longer value forces a new layout, in which the image must be neither lost nor left
    // without its parent.
    text->updateTxt("n", 12345);
    EXPECT_LE(text->width(), 210) << "only a blank may hang over";
    // More than two lines of 20, so the text did wrap.
    EXPECT_GT(text->height(), 2 * 20);
    EXPECT_EQ(image->parent(), text.get());
    EXPECT_LE(image->contentHeight(), 30) << "no higher than the line";
}

TEST_F(FilledTextTest, ATextIsAsWideAsItsWidestLine) {
    for (const char* text :
        {"", "One", "The longest line comes first\nthen a short one", "Short\nThe longest comes last",
            "What is too wide for one line goes on in the next, and so on until all of it stands there"}) {
        Group group;
        const Size size = layOut(group, {{.text = text}}, {.style = {.width = 300}});
        float widest = 0;
        // Every Text in the group is one line. For the empty text widest stays 0, and so must the
        // width.
        for (const auto& line : textsIn(group)) widest = std::max(widest, line->width());
        EXPECT_FLOAT_EQ(size.width, widest) << text;
        EXPECT_LE(size.width, 300) << text;
    }
}

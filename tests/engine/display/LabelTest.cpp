/*
 * Checks how text is split into lines, measured, rendered and coloured. Line breaks and sizes are
 * tested without drawing. The other tests collect an object's vertices and batches through a
 * Painter and compare them, so they can tell a new texture from a mere change of colour.
 */
#include "ClientTest.h"
#include "engine/Window.h"
#include "engine/display/Image.h"
#include "engine/display/Painter.h"
#include "engine/display/Stage.h"
#include "engine/display/Text.h"
#include "engine/display/lineBreaks.h"

namespace {
class LabelTest : public ClientTest {
protected:
    Drawing drawn(const DisplayObject& object) {
        // Opened at the first drawing and then kept, so that drawings of one test can be compared.
        if (!window().isOpen()) window().open(Window::Kind::offscreen);
        Drawing drawing;
        Painter painter(drawing, {}, {contentWidth, contentHeight});
        object.draw(painter, object.transform(), 1);
        return drawing;
    }
};
}

TEST_F(LabelTest, LinesEndBetweenWordsInEveryLanguage) {
    struct Case {
        std::string text, pieces;
    };
    // Bars mark where a line may end. Blanks and closing marks stay with the word before them and
    // opening marks with the one after; a hyphen between digits is no break. Broken bytes pass
    // through unchanged.
    for (const auto& [text, pieces] : {Case{"One  two-three, 5-7", "One  |two-|three, |5-7"},
             {"Привет, мир!", "Привет, |мир!"}, {"见群臣，商（大臣）说：“好！”", "见|群|臣，|商|（大|臣）|说：|“好！”"},
             {"ราคา100บาทเท่านั้น", "ราคา100บาท|เท่านั้น"}, {"a\n\nb", "a\n|\n|b"},
             {"bad\xe3\x81 end\xff", "bad\xe3\x81 |end\xff"}}) {
        std::string found;
        std::size_t begin = 0;
        // The ends are byte offsets and include the end of the text, or its last piece would be
        // lacking in the result.
        for (const std::size_t end : lineBreaksIn(text)) {
            found += (begin ? "|" : "") + text.substr(begin, end - begin);
            begin = end;
        }
        EXPECT_EQ(found, pieces);
    }
}

TEST_F(LabelTest, SizesAreKnownAtOnce) {
    const auto size = [](const char* text, TextStyle style) { return Text(text, style).size(); };
    // Digits must share one width, even though 1 is narrower in many fonts.
    EXPECT_EQ(size("11:11:11", {}), size("47:09:58", {})) << "a countdown would tremble";
    const float word = size("Robe", {}).width;
    EXPECT_NEAR(word, 48, 1);
    EXPECT_EQ(size("Robe", {.size = 40}).width, 2 * word);
    // The second word does not fit into one and a half, so there are two lines of 27.
    EXPECT_EQ(size("Robe Robe", {.width = word * 1.5f}), (Size{word * 1.5f, 54}));
    EXPECT_EQ(size("Robe    ", {.width = word + 1}).height, 27) << "blanks at the end take no room";
    // At 1.1 words per line the long word is split inside, into three lines.
    EXPECT_EQ(size("RobeRobeRobe", {.width = word * 1.1f}).height, 81) << "a word too long for its line";
    // An empty text still takes the height of one line.
    EXPECT_EQ(size("", {}).height, 27);
    EXPECT_EQ(size("ที่นี่", {}).height, 30) << "marks above marks";
}

TEST_F(LabelTest, AnUnchangedLabelIsNeverRenderedAgain) {
    const auto text = stage().root()->add<Text>("Enter");
    text->setXY(100, 100);
    const Drawing before = drawn(*text);
    EXPECT_FALSE(before.vertices.empty());
    text->setText("Enter");
    EXPECT_EQ(drawn(*text), before);
    TextStyle red = text->style();
    red.colour = Colour::lacking;
    text->setStyle(red);
    // Colour is kept in the vertices and the texture in the batches, so just the vertices may
    // differ here.
    EXPECT_EQ(drawn(*text).batches, before.batches) << "another colour needs no other picture";
    text->setText("Leave");
    EXPECT_NE(drawn(*text).batches, before.batches);
}

TEST_F(LabelTest, ATextReadsOnEveryGround) {
    struct Case {
        const char* ground;
        Colour colour;
        std::optional<Colour> outline;
        Ink fill;
        bool isOutlined;
    };
    // A text with its own colour suits it to the panel below: dark on "row", light on
    // "row_lacquer". A given colour is kept, and the light one gets an outline on "row" because it
    // would hardly be seen there.
    for (const auto& [ground, colour, outline, fill, isOutlined] :
        {Case{"row", Colour::own, {}, {23, 97, 76}, false}, {"row_lacquer", Colour::own, {}, {131, 216, 183}, false},
            {"btn_gold_default", Colour::own, {}, {58, 36, 16}, false},
            {"btn_red_default", Colour::own, {}, {252, 246, 232}, false},
            {"scene_night", Colour::own, {}, {131, 216, 183}, true},
            {"glyph_sign", Colour::own, {}, {131, 216, 183}, true},
            {"row", Colour::own, Colour::outline, {131, 216, 183}, true},
            {"row", {200, 200, 190}, {}, {200, 200, 190}, true}, {"row", {20, 20, 20}, {}, {20, 20, 20}, false}}) {
        Group group;
        group.add<Panel>(ground, 300.f, 200.f);
        group.add<Text>("ab", TextStyle{.colour = colour, .outline = outline});
        const Drawing drawing = drawn(group);
        // The text was added after the panel, so the last vertex belongs to it.
        EXPECT_EQ(drawing.vertices.back().ink, fill) << ground;
        // Counts the vertices from the start of the last batch: 4 are one rectangle, 8 are an
        // outline and the fill.
        const std::size_t ofText = drawing.vertices.size() - std::size_t(drawing.batches.back().firstVertex);
        EXPECT_EQ(ofText, isOutlined ? 8u : 4u) << ground;
    }
}

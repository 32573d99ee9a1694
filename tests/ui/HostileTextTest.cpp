// Texts come from servers, proxies and other players: any bytes, and any number of them.
#include "ClientTest.h"
#include "engine/display/Stage.h"
#include "engine/display/lineBreaks.h"
#include "tools/text.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/fontUtils.h"

#include <ctime>
#include <random>

using HostileTextTest = ClientTest;

namespace {
// Builds the long texts for the tests of width and time.
std::string repeated(const std::string& part, int times) {
    std::string text;
    for (int i = 0; i < times; i++) text += part;
    return text;
}

// In every way that a text is laid out.
void layOutEverywhere(const std::string& text) {
    // Tries one shortened line, a wrapped text and flowing pieces; none may be wider than its
    // limit, whatever the bytes.
    Text name(text);
    shorten(name, 200);
    EXPECT_LE(name.width(), 200);
    // Even an empty text has the height of a line.
    EXPECT_GT(Text(text, {.width = 300}).height(), 0);
    Group flowing;
    EXPECT_LE(layOut(flowing, {{text}, {text, Colour::body}}, {.style = {.width = 300}}).width, 300);
}
}

TEST_F(HostileTextTest, AllReadersAgreeOnTheLettersOfAnyBytes) {
    // The stray \xA9 and the broken-off \xE2\x82 give one sign each. The nine bytes after the z, a
    // surrogate, an overlong form and a number beyond Unicode, give four.
    EXPECT_EQ(lettersOf("\xA9\xE2\x82z\xED\xA0\x80\xC0\xAF\xF4\x90\x80\x80"), U"\uFFFD\uFFFDz\uFFFD\uFFFD\uFFFD\uFFFD");
    // Whole letters and pieces of letters: put side by side, pieces may join into a valid letter,
    // such as \xE2\x80\x80.
    const std::vector<std::string> parts{
        "\xA9", "\x80", "\xE2", "\xF0\x9F", "\xFF", " ", "\n", "word", "春", "ที่", "\u0301", std::string(1, '\0'), "-"};
    // The fixed seed gives the same 200 texts in every run, so a failure can be repeated.
    std::mt19937 chance(1);
    for (int round = 0; round < 200; round++) {
        std::string text;
        for (auto count = chance() % 40; count > 0; count--) text += parts[chance() % parts.size()];
        // Both must cut the bytes into equally many letters, or positions counted by one would be
        // wrong for the other.
        EXPECT_EQ(ustring(text).size(), lettersOf(text).size());
        // The last break is the end of the text, so no bytes are left over.
        if (!text.empty()) EXPECT_EQ(lineBreaksIn(text).back(), text.size());
        layOutEverywhere(text);
    }
    uiCommon().prompt("<html>\xA9 2026 Proxy \xA9\xA9</html>");
    picture();
}

TEST_F(HostileTextTest, AWordWiderThanALineFillsItsLines) {
    Group flowing;
    layOut(flowing, {{repeated("w", 60)}}, {.style = {.width = 330}});
    // A word without a place to break is cut between letters, and the lines must be well filled
    // for 60 of them to fit into four.
    EXPECT_LE(flowing.children().size(), 4u);
    Text name(repeated("w", 60));
    shorten(name, 200);
    // Only as many letters go as the limit of 200 demands, not the whole word.
    EXPECT_GT(name.width(), 180);
    EXPECT_TRUE(name.text().ends_with("w…"));
}

TEST_F(HostileTextTest, EightTimesTheLettersTakeAboutEightTimesAsLong) {
    const auto cost = [](const std::string& text) {
        const std::clock_t start = std::clock();
        layOutEverywhere(text);
        return std::clock() - start;
    };
    for (const char* part : {"w", "\x80", "\n", "\u0301", "\u1DC0", "กข"}) {
        cost(part);    // opens the font
        // The "a" gives the combining marks a letter to stand on.
        const std::clock_t few = cost("a" + repeated(part, 1000));
        // Eight times the length may take 24 times as long, which leaves room for uneven timing; a
        // cost that grows with the square would take 64 times. The extra 20 ms keep very short
        // times from deciding.
        EXPECT_LT(cost("a" + repeated(part, 8000)), 24 * few + CLOCKS_PER_SEC / 50) << part;
    }
}

#include "engine/display/TextLayout.h"

#include "engine/display/lineBreaks.h"

#include <algorithm>

namespace {
// Letters with marks above marks need more room between the lines.
bool isHigh(char32_t letter) {
    return (letter >= 0x0e01 && letter <= 0x0e5b) || (letter >= 0x1ea0 && letter <= 0x1ef9);
}

bool isUnseen(char32_t letter) { return letter == U'\n' || letter == U'\r' || letter == 0x200b; }

// Shaping a heap of marks takes the square of their number. No word of any language is this long.
constexpr std::size_t longestRun = 128;

// Letters side by side, each run of them in the font that has them.
struct Word {
    std::vector<TextLayout::Letter> letters;
    float width = 0;

    Word(std::u32string_view text, Typeface face, float size) {
        for (std::size_t begin = 0, end = 0; begin < text.size(); begin = end) {
            if (isUnseen(text[end++])) continue;
            Font& font = fontFor(face, text[begin]);
            const auto belongs = [&](char32_t letter) {
                return !isUnseen(letter) && (isMark(letter) ? font.has(letter) : &fontFor(face, letter) == &font);
            };
            while (end < text.size() && end - begin < longestRun && belongs(text[end])) end++;
            const Font::Shape shape = font.shape(text.substr(begin, end - begin));
            for (const auto& [glyph, x, y] : shape.glyphs)
                letters.push_back({&font, glyph, width + x * size, y * size, 0});
            width += shape.width * size;
        }
    }
};

class Lines {
public:
    Lines(std::vector<TextLayout::Letter>& made, const TextStyle& by)
        : letters(made), style(by), face(by.face == TextStyle::title ? Typeface::title
                                         : by.isBold                 ? Typeface::boldText
                                                                     : Typeface::text) {}

    void add(std::u32string_view text) {
        const std::vector<bool> breaks = lineBreaks(text);
        for (std::size_t begin = 0, end = 0; end < text.size(); begin = end) {
            while (!breaks[end++]) {}
            addPiece(text.substr(begin, end - begin));
            if (text[end - 1] == U'\n') next();
        }
        next();
    }

    // Gives the width of the whole.
    float align() {
        const float room = style.width > 0 ? style.width : *std::ranges::max_element(widths);
        const float part = style.align == TextStyle::left ? 0 : style.align == TextStyle::right ? 1 : 0.5f;
        for (TextLayout::Letter& letter : letters) letter.x += part * (room - widths[letter.line]);
        return room;
    }
    std::size_t count() const { return widths.size(); }

    bool breaksWord = false;

private:
    // A line may end behind it, but not inside. Blanks at the end of a line take no room.
    void addPiece(std::u32string_view piece) {
        const std::size_t length = piece.find_last_not_of(U" \t\n\r\u200b") + 1;
        const Word word(piece.substr(0, length), face, style.size);
        if (x > 0 && isTooWide(word)) next();
        if (isTooWide(word)) {
            breaksWord = true;
            addLetters(piece.substr(0, length));
        } else place(word);
        x += Word(piece.substr(length), face, style.size).width;
    }

    // A word wider than a line ends anywhere.
    void addLetters(std::u32string_view word) {
        for (std::size_t begin = 0, end = 0; begin < word.size(); begin = end) {
            do end++;
            while (end < word.size() && isMark(word[end]));
            const Word letter(word.substr(begin, end - begin), face, style.size);
            if (x > 0 && isTooWide(letter)) next();
            place(letter);
        }
    }

    bool isTooWide(const Word& word) const { return style.width > 0 && x + word.width > style.width; }

    void place(const Word& word) {
        for (TextLayout::Letter letter : word.letters) {
            letter.x += x;
            letter.line = int(widths.size());
            letters.push_back(letter);
        }
        x += word.width;
        if (!word.letters.empty()) width = x;
    }

    void next() {
        widths.push_back(width);
        x = width = 0;
    }

    std::vector<TextLayout::Letter>& letters;
    const TextStyle& style;
    const Typeface face;
    float x = 0, width = 0;    // of the line that is being filled, with and without the blanks at its end
    std::vector<float> widths;
};
}

TextLayout::TextLayout(const std::string& text, const TextStyle& style) {
    const std::u32string all = lettersOf(text);
    Lines made(letters, style);
    made.add(all);
    size.width = made.align();
    breaksWord = made.breaksWord;
    const float lineHeight = style.size * (std::ranges::any_of(all, isHigh) ? 1.5f : 1.35f);
    size.height = lineHeight * float(made.count());
    // The capitals stand in the middle of their line.
    for (std::size_t i = 0; i < made.count(); i++)
        lines.push_back(lineHeight * (float(i) + 0.5f) + capitalHeight / 2 * style.size);
}

/*
 * Fills, splits and measures texts. Filling and splitting compare bytes, which is enough in UTF-8,
 * while counting and measuring go by characters.
 */
#include "tools/text.h"

#include "engine/display/lineBreaks.h"

#include <cassert>
#include <cstdio>

std::string extraStringGsub(const Value& text, const Value& values) {
    const std::string whole = text.text();
    std::string filled;
    // Walks through the text once and adds to a separate result, which is why inserted values are
    // not searched. Where two placeholders fit at the same place, the first in `values` wins, so a
    // longer one must stand before its own beginning.
    for (std::string_view rest = whole; !rest.empty();) {
        std::size_t taken = 0;
        for (auto [placeholder, value] : values.fields()) {
            const std::string name = placeholder.text();
            if (name.empty() || !rest.starts_with(name)) continue;
            filled += value.text();
            taken = name.size();
            break;
        }
        // No placeholder begins here, so one byte is copied. The rest of a longer character
        // follows in the next rounds.
        if (taken == 0) filled += rest[taken++];
        rest.remove_prefix(taken);
    }
    return filled;
}

std::vector<std::string> split(std::string_view text, std::string_view separator) {
    // An empty separator would be found at the start each time, and the loop would never end.
    assert(!separator.empty());
    std::vector<std::string> pieces;
    while (true) {
        const std::size_t end = text.find(separator);
        // "a,,b" gives "a", "" and "b"; an empty text gives one empty piece.
        pieces.emplace_back(text.substr(0, end));
        if (end == text.npos) return pieces;
        text.remove_prefix(end + separator.size());
    }
}

std::vector<std::string> ustring(std::string_view text) {
    std::vector<std::string> characters;
    for (std::size_t at = 0; at < text.size(); at += characters.back().size())
        characters.emplace_back(text.substr(at, letterAt(text, at).length));
    return characters;
}

// For numbers from 0 up, since a minus sign would be converted like a digit. 120 gives 1, 2, 0.
std::vector<int> cut(std::int64_t number) {
    std::vector<int> digits;
    for (const char digit : std::to_string(number)) digits.push_back(digit - '0');
    return digits;
}

namespace {
// Combining accents, and the Thai vowel signs and tone marks that stand above or below a letter.
bool isSign(char32_t code) {
    const auto lies = [code](char32_t first, char32_t last) { return first <= code && code <= last; };
    return lies(0x0300, 0x036F) || code == 0x0E31 || lies(0x0E34, 0x0E3A) || lies(0x0E47, 0x0E4E);
}
}

TextLength getStringLen(std::string_view text) {
    constexpr char32_t firstWide = 0x2E80;    // from here on the scripts of East Asia, and emoji
    TextLength length;
    for (const char32_t code : lettersOf(text)) {
        if (isSign(code)) continue;
        length.characters++;
        length.width += code < firstWide ? 1 : 2;
    }
    return length;
}

bool strLengthLimit(std::string_view text, std::int64_t limit) { return getStringLen(text).characters <= limit; }

std::vector<std::pair<int, int>> findStringCoordinates(const std::string& text) {
    std::vector<std::pair<int, int>> places;
    for (std::size_t at = text.find('('); at != text.npos; at = text.find('(', at + 1)) {
        int x = 0, y = 0, end = 0;
        // `end` is set only once the closing bracket has been read, so "(12,34" is left out.
        // Blanks around the numbers are allowed.
        std::sscanf(text.c_str() + at, "(%5d ,%5d )%n", &x, &y, &end);
        if (end > 0) places.emplace_back(x, y);
    }
    return places;
}

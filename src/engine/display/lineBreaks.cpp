/*
 * Finds the places where a line of text may end. lineBreaksIn decodes the bytes into letters, lets
 * lineBreaks set one flag a letter, and walks the bytes again to turn flags into offsets; letterAt
 * does the decoding both times, so flags and letters stay in step. lineBreaks has each run of Thai
 * marked by the dictionary first, then lets the rules for each pair of neighbours add or clear
 * breaks.
 */
#include "engine/display/lineBreaks.h"

#include <thai/thwbrk.h>

#include <array>
#include <memory>

namespace {
bool isThai(char32_t letter) { return letter >= 0x0e01 && letter <= 0x0e5b; }

// Chinese, Japanese and Korean: a line may end between any two of them.
bool isWide(char32_t letter) {
    return (letter >= 0x2e80 && letter <= 0xd7ff) || (letter >= 0xf900 && letter <= 0xfaff) ||
           (letter >= 0xff00 && letter <= 0xffef) || (letter >= 0x20000 && letter <= 0x3ffff);
}

bool isSpace(char32_t letter) { return letter == U' ' || letter == U'\t' || letter == 0x200b || letter == 0x3000; }

// Closing marks, small kana and signs of repetition stay on the line of the letter before them.
bool neverBegins(char32_t letter) {
    return std::u32string_view(
               U"!%),.:;?]}»’”…‰℃、。々〉》」』】〕〗〞ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮ！％），．：；？］｝～ๆฯ")
               .find(letter) != std::u32string_view::npos;
}

bool neverEnds(char32_t letter) {
    return std::u32string_view(U"([{«‘“〈《「『【〔〖〝（［｛$￥#").find(letter) != std::u32string_view::npos;
}

// Thai is written without blanks; a dictionary knows its words. It gets slow on what is longer than any sentence.
constexpr std::size_t longestThai = 400;
// Marks the word ends in one piece of Thai. The dictionary is loaded once, at the first Thai text;
// without it no breaks are marked here.
void breakThai(std::u32string_view text, std::size_t begin, std::size_t end, std::vector<bool>& breaks) {
    static const std::unique_ptr<ThBrk, decltype(&th_brk_delete)> dictionary(th_brk_new(nullptr), th_brk_delete);
    if (!dictionary) return;
    // A copy, as the library reads up to a closing zero, which a view does not have.
    const std::basic_string<thwchar_t> words(text.begin() + begin, text.begin() + end);
    std::vector<int> places(words.size());
    const int count = th_brk_wc_find_breaks(dictionary.get(), words.c_str(), places.data(), places.size());
    // A place is the index in the piece where a new word begins, and the flag belongs to the
    // letter before it: with begin 10, place 3 sets breaks[12].
    for (int i = 0; i < count; i++) breaks[begin + places[i] - 1] = true;
}
}

ReadLetter letterAt(std::string_view text, std::size_t at) {
    static constexpr std::array<char32_t, 5> least{0, 0, 0x80, 0x800, 0x10000};    // that needs so many bytes
    const auto first = static_cast<unsigned char>(text[at]);
    if (first < 0x80) return {first, 1};
    // Bytes from 0x80 to 0xbf only continue a letter, 0xc0 and 0xc1 could only begin one written
    // too long, and from 0xf5 on the letter would lie above 0x10ffff.
    if (first < 0xc2 || first > 0xf4) return {replacementLetter, 1};
    const std::size_t length = first >= 0xf0 ? 4 : first >= 0xe0 ? 3 : 2;
    // Keeps the payload of the first byte: 5 bits for two bytes, 4 for three, 3 for four. So e2 82
    // ac becomes 2, then 0x82, then 0x20ac.
    char32_t letter = first & (0x7f >> length);
    for (std::size_t read = 1; read < length; read++) {
        // Only the bytes that fitted are used up, so reading goes on at the one that did not,
        // which may begin a letter of its own.
        if (at + read == text.size() || (text[at + read] & 0xc0) != 0x80) return {replacementLetter, read};
        letter = letter << 6 | (text[at + read] & 0x3f);
    }
    // Refuses letters written with more bytes than they need, as e0 80 80 is, and the surrogates,
    // which are no letters.
    const bool isLetter = letter >= least[length] && letter <= 0x10ffff && (letter < 0xd800 || letter > 0xdfff);
    return {isLetter ? letter : replacementLetter, length};
}

std::u32string lettersOf(std::string_view text) {
    std::u32string letters;
    for (std::size_t at = 0; at < text.size();) {
        const auto [letter, length] = letterAt(text, at);
        letters += letter;
        at += length;
    }
    return letters;
}

bool isMark(char32_t letter) {
    return (letter >= 0x0300 && letter <= 0x036f) || letter == 0x0e31 || (letter >= 0x0e34 && letter <= 0x0e3a) ||
           (letter >= 0x0e47 && letter <= 0x0e4e) || (letter >= 0xfe00 && letter <= 0xfe0f) || letter == 0x200d;
}

std::vector<bool> lineBreaks(std::u32string_view text) {
    std::vector<bool> breaks(text.size());
    for (std::size_t i = 0; i + 1 < text.size(); i++) {
        const char32_t letter = text[i], next = text[i + 1];
        // At the first letter of a run the whole run is marked ahead, in pieces of at most
        // longestThai; the later rounds find those flags set.
        if (isThai(letter) && (i == 0 || !isThai(text[i - 1]))) {
            std::size_t end = i;
            while (end < text.size() && isThai(text[end])) end++;
            for (std::size_t begin = i; begin < end; begin += longestThai)
                breakThai(text, begin, std::min(end, begin + longestThai), breaks);
        }
        // A hyphen counts only behind a letter, so the minus of " -5" stays with its number. Nor
        // may a line end before a digit, as in "3-4".
        const bool isHyphen =
            (letter == U'-' || letter == 0x2013 || letter == 0x2014) && i > 0 && !isSpace(text[i - 1]);
        const bool mayEnd =
            isSpace(letter) || (isHyphen && !(next >= U'0' && next <= U'9')) || isWide(letter) || isWide(next);
        // The order matters. A newline always breaks; then the bans clear even a break from the
        // dictionary; if no case applies, the dictionary's flag stays. Of several blanks in a row
        // only the last gets the break.
        if (letter == U'\n') breaks[i] = true;
        else if (isSpace(next) || next == U'\n' || isMark(next) || neverBegins(next) || neverEnds(letter))
            breaks[i] = false;
        else if (mayEnd) breaks[i] = true;
    }
    if (!breaks.empty()) breaks.back() = true;
    return breaks;
}

std::vector<std::size_t> lineBreaksIn(std::string_view text) {
    const std::vector<bool> breaks = lineBreaks(lettersOf(text));
    std::vector<std::size_t> places;
    std::size_t at = 0;
    for (const bool isBreak : breaks) {
        // Added before the test, so that the offset lies behind the letter: two letters of three
        // bytes each give 3 and 6.
        at += letterAt(text, at).length;
        if (isBreak) places.push_back(at);
    }
    return places;
}

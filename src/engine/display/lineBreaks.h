// Where a line of text may end, in every language.
#pragma once
#include <string>
#include <string_view>
#include <vector>

// The one reader of UTF-8, so that all agree on where a letter ends. Bytes that make none are the replacement letter.
inline constexpr char32_t replacementLetter = 0xfffd;
struct ReadLetter {
    char32_t letter;
    std::size_t length;    // in bytes, at least 1
};
ReadLetter letterAt(std::string_view text, std::size_t at);
std::u32string lettersOf(std::string_view text);

// One entry a letter: whether the line may end behind it.
std::vector<bool> lineBreaks(std::u32string_view text);
std::vector<std::size_t> lineBreaksIn(std::string_view text);    // of UTF-8: where the next line may begin
bool isMark(char32_t letter);                                    // stands on the letter before it

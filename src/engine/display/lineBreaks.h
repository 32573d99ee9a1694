// Where a line of text may end, in every language.
#pragma once
#include <string>
#include <string_view>
#include <vector>

std::u32string lettersOf(std::string_view text);    // of UTF-8; what is not becomes the replacement character
// One entry a letter: whether the line may end behind it.
std::vector<bool> lineBreaks(std::u32string_view text);
std::vector<std::size_t> lineBreaksIn(std::string_view text);    // of UTF-8: where the next line may begin
bool isMark(char32_t letter);                                    // stands on the letter before it

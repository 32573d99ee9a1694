// Taking texts apart and filling templates. Characters are those of UTF-8.
#pragma once
#include "value/value.h"

#include <utility>
#include <vector>

// Puts a value in the place of each placeholder, given whole: extraStringGsub(text, {{"{num}", 5}}). What a value says
// is not searched again, and a placeholder without a value stays.
std::string extraStringGsub(const Value& text, const Value& values);

std::vector<std::string> split(std::string_view text, std::string_view separator);    // empty pieces, too
std::vector<std::string> ustring(std::string_view text);                              // the characters
std::vector<int> cut(std::int64_t number);                                            // the digits

// Signs above and below a letter count for nothing, and characters as wide as two letters twice in the width.
struct TextLength {
    int characters = 0, width = 0;
};
TextLength getStringLen(std::string_view text);
bool strLengthLimit(std::string_view text, std::int64_t limit);    // it has no more characters

std::vector<std::pair<int, int>> findStringCoordinates(const std::string& text);    // places on a map: (12,34)

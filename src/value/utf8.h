// Bytes from outside need not be UTF-8. One that is no part of a character becomes the replacement character.
#pragma once
#include <string_view>

namespace utf8 {
inline constexpr std::string_view replacement = "\xEF\xBF\xBD";

// Of the character of several bytes that the text begins with; 0 if it begins with none.
inline int sizeOfFirst(std::string_view text) {
    auto byte = [&](std::size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
    auto more = [&](std::size_t i) { return (byte(i) & 0xC0) == 0x80; };
    const unsigned a = byte(0), b = byte(1);
    if (a >= 0xC2 && a <= 0xDF && more(1)) return 2;
    if ((a & 0xF0) == 0xE0 && more(1) && more(2) && !(a == 0xE0 && b < 0xA0) && !(a == 0xED && b > 0x9F)) return 3;
    const bool isInRange = a >= 0xF0 && a <= 0xF4 && !(a == 0xF0 && b < 0x90) && !(a == 0xF4 && b > 0x8F);
    return isInRange && more(1) && more(2) && more(3) ? 4 : 0;
}
}

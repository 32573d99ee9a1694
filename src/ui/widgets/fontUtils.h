// How a text keeps to its room, in every language.
#pragma once
#include "engine/display/Text.h"

inline constexpr float comfortableFont = 16, smallestFont = 13;

// A text that is too long shrinks a little, takes a further line, shrinks to the smallest letters, and only then loses
// its end. No word breaks as long as a smaller size can help. 0: free. A text gets its anchor first, as that tells on
// which side its lines begin.
void fontAdaptation(Text& text, Size room);
// The same for one that has to stay on one line.
void shorten(Text& text, float room);
// The same for one that changes: each time it begins with the whole style.
void rewrite(Text& text, const std::string& words, const TextStyle& style, Size room);
// A number on one line, which never loses its end: "1,284,600", or "1.28M" where that has no room in comfortable letters.
void writeNumber(Text& text, std::int64_t number, const TextStyle& style, float room);

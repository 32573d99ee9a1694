#pragma once
#include "engine/display/Text.h"

inline constexpr float smallestFont = 16;    // that can be read

// Shrinks the font until the text fits; one that would become too small to read wraps instead. 0: free.
void fontAdaptation(Text& text, Size room);
// For a text that has one line only: what is too long for the smallest letters loses its end.
void shorten(Text& text, float room);

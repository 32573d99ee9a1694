#pragma once
#include "engine/display/Text.h"

// Shrinks the font until the text fits; one that would become too small to read wraps instead. 0: free.
void fontAdaptation(Text& text, Size room);

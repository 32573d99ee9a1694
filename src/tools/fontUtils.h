#pragma once
#include "engine/display/Text.h"

// Shrinks the font until the text fits. 0: free.
void fontAdaptation(Text& text, Size room);

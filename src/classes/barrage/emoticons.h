#pragma once
#include "ui/widgets/textFlow.h"

// A player's words with the animated emoticons that "#12" stands for. Nothing else in them has a meaning.
std::vector<InlinePiece> withEmoticons(const std::string& words, Colour colour, bool isWide = false);

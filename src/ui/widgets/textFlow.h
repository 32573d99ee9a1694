// Lays pieces of text in their own colours, and images between them, on lines.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/Text.h"

struct InlinePiece {
    std::string text = {};
    Colour colour = Colour::ink;
    DisplayPtr image = {};    // in place of a text; larger ones shrink to the line
};

struct TextFlow {
    TextStyle style = {};    // of the texts, but for their colour; lines wrap at its width
    float lineSpace = 0;
    float anchorX = 0.5f, anchorY = 0.5f;    // which point of the whole stands at the group's place
};

// Fills the group, and gives the size of what stands in it.
Size layOut(Group& group, const std::vector<InlinePiece>& pieces, const TextFlow& flow);

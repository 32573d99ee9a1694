// What nobody sees is not drawn.
#pragma once
#include "engine/display/Drawing.h"

// A box of whole pixels that hides what was drawn there before this vertex.
struct Lid {
    Bounds pixels;
    int firstVertex;
};

// Takes away what lies under lids, which are given from the lowest. Without a graphics card, each layer of the screen's
// size costs half the time of a frame; and what changes only under a lid needs no new frame.
void removeHidden(Drawing& drawing, const std::vector<Lid>& lids);

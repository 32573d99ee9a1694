// A picture as the graphics card takes it. Large ones are made ready beside the frames.
#pragma once
#include "engine/display/Pixels.h"
#include "engine/display/geometry.h"

struct CardPixels {
    CardPixels() = default;
    explicit CardPixels(Pixels pixels);

    Pixels multiplied;    // the colours by their alpha
    Bounds opaqueBox;     // through which nothing shines, in parts of the picture
};

#pragma once
#include "engine/display/geometry.h"

struct Pixels;

// A large box of a picture through which nothing shines, in parts of its width and height. It is empty if the middle lets
// something through.
Bounds opaqueBox(const Pixels& pixels);

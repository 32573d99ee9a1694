// The shape of a picture, for a touch area of the same shape.
#pragma once
#include "engine/display/PictureName.h"

#include <vector>

// Around what can be seen of it, from its middle. Empty if the picture is absent.
std::vector<Point> outlineOf(const PictureName& name);

// Banners and ornaments that the skin does without: they show only where their art is installed.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/Image.h"
#include "engine/display/Pictures.h"

inline bool hasArt(const PictureName& name) { return pictures().find(name) != nullptr; }

inline void addArt(Group& parent, const PictureName& name, Point place) {
    if (hasArt(name)) parent.add<Image>(name)->setXY(place.x, place.y);
}

// A group of which only what lies under a picture shows.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/Image.h"

class MaskedGroup : public Group {
public:
    explicit MaskedGroup(PictureName mask) : maskPicture(std::move(mask)) {}

    PictureName maskPicture;
    float maskX = 0, maskY = 0, maskScaleX = 1, maskScaleY = 1, maskRotation = 0;    // in the group's own points

    void draw(Painter& painter, const Transform& toContent, float shownAlpha) const override;
};

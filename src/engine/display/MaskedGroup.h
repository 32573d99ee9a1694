// A group of which only what lies under a picture shows. Without the picture all of it does.
#pragma once
#include "engine/display/Drawing.h"
#include "engine/display/Group.h"
#include "engine/display/Picture.h"
#include "engine/display/PictureName.h"

class MaskedGroup : public Group {
public:
    explicit MaskedGroup(PictureName mask);

    void setMask(PictureName mask);
    float maskX = 0, maskY = 0, maskScaleX = 1, maskScaleY = 1, maskRotation = 0;    // in the group's own points

    void draw(Painter& painter, const Transform& toContent, float shownAlpha) const override;

private:
    Transform fromMask() const;    // from the picture's upper left corner to the group's own points

    PicturePtr mask;
    // Drawn aside, and again only when it has changed.
    mutable Drawing drawing;
    mutable std::shared_ptr<const Texture> drawn;
};

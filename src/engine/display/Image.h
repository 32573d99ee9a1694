// Pictures. Where the art is absent, the skin's picture for that name stands in.
#pragma once
#include "engine/display/Artwork.h"
#include "engine/display/DisplayObject.h"

class Image : public DisplayObject {
public:
    explicit Image(PictureName name);    // in its own size
    Image(PictureName name, float width, float height);

    void setPicture(PictureName name);    // keeps a size that was given
    const PictureName& picture() const { return art.name; }

    Colour tint{255, 255, 255};
    float hue = 0;                           // shifts all colours by so many degrees
    float brightness = 1, saturation = 1;    // both lower: a button that cannot be pressed

    Size size() const override;
    void setSize(Size size) override { given = size; }
    void draw(Painter& painter, const Transform& toContent, float shownAlpha) const override;

private:
    Artwork art;
    Size given;    // none: its own
};

// A picture whose corners keep their size while its edges and middle stretch. Borders are those of the skin, or given:
// top, right, bottom, left.
class Panel : public DisplayObject {
public:
    Panel(PictureName name, float width, float height);
    Panel(PictureName name, float width, float height, std::array<float, 4> borders);

    Colour tint{255, 255, 255};

    Size size() const override { return box; }    // without what the picture lets stand out, such as its shadow
    void setSize(Size size) override { box = size; }
    void draw(Painter& painter, const Transform& toContent, float shownAlpha) const override;

private:
    Artwork art;
    Size box;
};

// What an image shows: its picture, or the skin's pictures that stand in for it where the art is absent.
#pragma once
#include "engine/display/Colour.h"
#include "engine/display/Picture.h"
#include "engine/display/PictureName.h"
#include "value/value.h"

class Painter;

class Artwork {
public:
    explicit Artwork(PictureName pictureName, std::optional<Picture::Sides> borders = {})
        : name(std::move(pictureName)), givenBorders(borders) {}

    PictureName name;
    Size size() const;    // where none is asked for

    struct Look {
        Colour tint{255, 255, 255};
        float alpha = 1;
        bool isAdded = false;    // to the colours below
        Recolouring change = {};
    };
    void draw(Painter& painter, const Transform& toContent, const Bounds& box, const Look& look) const;

private:
    struct Layer {
        PicturePtr picture;
        Bounds box;    // from the upper left corner
        float strength = 1;
        Bounds part{0, 0, 1, 1};    // of the picture
        bool isForDarkGround = false;
        std::pair<Recolouring, PicturePtr> changed = {};
    };
    void find() const;
    void arrange(Size asked) const;
    void arrangeStandIn(const Value& rule, Size asked) const;
    const PicturePtr& shown(Layer& layer, const Recolouring& change) const;

    std::optional<Picture::Sides> givenBorders;
    mutable bool isFound = false;
    mutable PicturePtr picture;    // null: a stand-in's, or nothing
    mutable Value standIn;
    mutable Size arrangedFor;
    mutable std::vector<Layer> layers;
};

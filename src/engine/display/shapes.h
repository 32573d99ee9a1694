// Rectangles, lines and touch areas of any outline.
#pragma once
#include "engine/display/Colour.h"
#include "engine/display/DisplayObject.h"
#include "engine/registry.h"

// A rectangle that covers the content covers the screen: where that is larger, it is made as large.
struct WholeScreen {
    Size size{contentWidth, contentHeight};
    Size fitted(Size asked) const {
        return asked.width == contentWidth && asked.height == contentHeight ? size : asked;
    }
};
inline WholeScreen& wholeScreen() { return process<WholeScreen>(); }

class Rect : public DisplayObject {
public:
    Rect(float width, float height, Colour colour = {0, 0, 0})
        : fill(colour), box(wholeScreen().fitted({width, height})) {}

    Colour fill;
    float strokeWidth = 0;
    Colour stroke{255, 255, 255};

    Size size() const override { return box; }
    void setSize(Size size) override { box = size; }
    void draw(Painter& painter, const Transform& toContent, float shownAlpha) const override;

private:
    Size box;
};

// From its place to a point beside it.
class Line : public DisplayObject {
public:
    Line(Point toEnd, Colour lineColour, float lineWidth = 1) : colour(lineColour), thickness(lineWidth), end(toEnd) {
        setAnchor(0, 0);
    }

    Colour colour;
    float thickness;

    Size size() const override;
    void draw(Painter& painter, const Transform& toContent, float shownAlpha) const override;
    Bounds localBounds() const override;

private:
    Point end;
};

// Unseen; takes touches inside its corners, which are given from its middle.
class TouchArea : public DisplayObject {
public:
    explicit TouchArea(std::vector<Point> outline) : corners(std::move(outline)) {}
    TouchArea(float width, float height)
        : corners{
              {-width / 2, -height / 2}, {width / 2, -height / 2}, {width / 2, height / 2}, {-width / 2, height / 2}} {}

    Size size() const override;
    void draw(Painter&, const Transform&, float) const override {}
    bool touchAt(Point content, const Offer& offer, bool& isHit) override;
    Bounds localBounds() const override;

private:
    std::vector<Point> corners;
};

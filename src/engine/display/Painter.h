// Takes what objects draw and keeps it as triangles, cut to the boxes they lie in. It knows what lies under a text.
#pragma once
#include "engine/display/Drawing.h"
#include "engine/display/Ground.h"
#include "engine/display/hidden.h"

#include <array>

class Picture;

// How much larger to make what is drawn as a picture of its own, where its groups enlarge it.
float enlargement(const Transform& toContent);
Ink inkOf(Rgb colour, float alpha, bool isAdded = false);    // to the colours below

class Painter {
    struct Outline {
        std::vector<Point> corners;    // in pixels, clockwise. None: nothing is cut
        Bounds box;                    // around them
        bool isUpright = true;
    };

public:
    // `around` is the painter of what this drawing will be a part of, `outwards` leads to its content points.
    Painter(Drawing& drawing, const Transform& toPixels, Size pixels, const Painter* around = nullptr,
        const Transform& outwards = {});

    // A box in an object's own points, filled with a part of a texture.
    void fill(const Bounds& box, const Region& region, const Transform& toContent, Ink top, Ink bottom);
    void fill(const Bounds& box, const Region& region, const Transform& toContent, Ink ink) {
        fill(box, region, toContent, ink, ink);
    }
    // A box of one colour. If it hides the whole window, nothing before it is drawn: without a graphics card each layer
    // of that size costs half the time of a frame.
    void fillPlain(const Bounds& box, const Region& white, const Transform& toContent, Ink ink);
    // Tells that what is drawn next lets nothing shine through in this box, so that nothing has to be drawn under it.
    void hideBelow(const Bounds& box, const Transform& toContent);
    const std::vector<Lid>& lids() const { return hiding; }
    void mask(const Region& region);    // leaves only what lies under this picture, stretched over the whole drawing

    // As long as it lives, only what lies in the box is drawn.
    class Clip {
    public:
        Clip(Painter& painter, const Transform& toContent, const Bounds& box);
        ~Clip() { std::swap(painter.clip, before); }
        Clip(const Clip&) = delete;
        Clip& operator=(const Clip&) = delete;

    private:
        Painter& painter;
        Outline before;
    };

    // Pictures that are still read may be missing from a drawing that is soon made again. All others wait for them.
    void leaveOutUnread() { mayLeaveOut = true; }
    bool leavesOut(const Picture& picture, int halvings = 0);
    bool isWhole() const { return !hasLeftOut; }

    // Texts go by what lies under them.
    void addGround(Ground ground, const Bounds& box, const Transform& toContent);
    Ground groundAt(Point content) const;
    Ground groundUnder(const Bounds& box, const Transform& toContent) const;    // under the middle of what is seen
    void addGroundsOf(const Painter& inner);

    // Moves an unscaled object by less than a pixel, so that this corner of it lies between two pixels.
    Transform onPixel(const Transform& toContent, Point corner) const;
    float scale() const;    // pixels to a content point
    bool sees(const Bounds& box, const Transform& toContent) const;

private:
    struct GroundBox {
        Bounds pixels;
        Ground ground;
    };
    void use(const std::shared_ptr<const Texture>& texture, bool isMask = false);
    void addPolygon(const Vertex* corners, int count);
    void addCut(const std::array<Vertex, 4>& corners);

    Drawing& drawing;
    const Transform view;    // from content points to pixels
    const Painter* around;
    const Transform outwards;
    Outline clip;
    std::vector<GroundBox> grounds;
    std::vector<Lid> hiding;
    bool mayLeaveOut = false, hasLeftOut = false;
    float taken = 0;                 // pixels of pictures that went to the graphics card for this drawing
    float readAtOnce = 200 * 200;    // pixels of small pictures that it may still read itself
};

// A picture that can be drawn. Its size is known at once; its pixels go to the graphics card when it is first drawn.
#pragma once
#include "engine/display/Drawing.h"
#include "engine/display/Ground.h"
#include "engine/display/Pixels.h"

#include <array>

// Changes to all of a picture's colours.
struct Recolouring {
    int hue = 0;    // degrees
    float brightness = 1, saturation = 1;
    bool isMask = false;    // where the picture has no clear parts, its dark ones become clear
    auto operator<=>(const Recolouring&) const = default;
};

struct PictureShape {
    using Sides = std::array<float, 4>;    // top, right, bottom, left
    Size size = {};                        // points
    Bounds inked = {};                     // where in it there is something: a clear border may have been cut off
    Ground ground = Ground::none;
    std::optional<Sides> borders = {};    // which keep their width when the picture is stretched
    Sides bleed = {};                     // lies outside its box, as a shadow does
};

class Picture : public PictureShape {
public:
    Picture(const Picture&) = delete;
    Picture& operator=(const Picture&) = delete;
    virtual ~Picture() = default;

    static constexpr int mostHalvings = 3;
    const Region& region(int halvings = 0) const;    // a smaller copy for where it is drawn much smaller
    const Pixels& pixels() const;    // kept from then on: whoever recolours it once may do so with every frame

protected:
    explicit Picture(PictureShape shape) : PictureShape(std::move(shape)) {}
    virtual Pixels read() const = 0;
    virtual Region upload(int halvings) const = 0;
    bool isUploaded(int halvings) const;

private:
    mutable std::array<Region, mostHalvings + 1> uploaded;
    mutable std::optional<Pixels> kept;
};

using PicturePtr = std::shared_ptr<const Picture>;

PicturePtr recoloured(PicturePtr picture, const Recolouring& change);
Ground groundOf(const Pixels& pixels, const Bounds& part);    // by the brightness of its middle

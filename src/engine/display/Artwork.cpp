/*
 * Turns a name into a list of layers and draws them from the lowest up. A picture that is found
 * makes one layer; otherwise a rule of the skin lays out up to four. The search is done once, and
 * the layers are kept until a box of another size is asked for, all in mutable members because
 * drawing is const. For a layer, draw() settles the ground below, the ink and the recolouring,
 * then stretches the picture between its borders or draws it in one piece.
 */
#include "engine/display/Artwork.h"

#include "engine/display/Awaited.h"
#include "engine/display/Painter.h"
#include "engine/display/Palette.h"
#include "engine/display/Pictures.h"
#include "engine/display/Texture.h"
#include "engine/display/standIns.h"

#include <cmath>
#include <utility>

namespace {
// Bleed is what a picture paints beyond its box: 110 points with 5 on the left and 5 on the right
// make a box of 100. withBleed() goes the other way.
Size boxSize(const Picture& picture) {
    const auto& [top, right, bottom, left] = picture.bleed;
    return {picture.size.width - left - right, picture.size.height - top - bottom};
}

Bounds withBleed(const Bounds& box, const Picture& picture) {
    const auto& [top, right, bottom, left] = picture.bleed;
    return {box.xMin - left, box.yMin - top, box.xMax + right, box.yMax + bottom};
}

// In the middle of a size, as large as asked for.
Bounds centred(Size whole, Size box) {
    const float x = (whole.width - box.width) / 2, y = (whole.height - box.height) / 2;
    return {x, y, x + box.width, y + box.height};
}

Size scaled(Size size, float by) { return {size.width * by, size.height * by}; }

// The smaller ratio, so that nothing stands over: 200 by 100 goes into 100 by 100 at 0.5.
float fitting(Size inner, Size outer) { return std::min(outer.width / inner.width, outer.height / inner.height); }

// Where lines that cut a picture into three lie, in it and in the box it fills.
struct Cuts {
    // The first are parts of the picture from 0 to 1, the second points in the box.
    std::array<float, 4> from, to;

    // Finds the third that holds the point and keeps its share of it. With cuts at 0, 0.2, 0.7, 1
    // that go to 0, 20, 170, 200, the point 0.45 is halfway through the middle and lands at 95.
    // The lower limit on the length avoids a division by zero where a third is empty.
    float through(float at) const {
        int third = 0;
        while (third < 2 && at > from[third + 1]) third++;
        const float length = std::max(from[third + 1] - from[third], 0.0001f);
        return to[third] + (at - from[third]) / length * (to[third + 1] - to[third]);
    }
};

Cuts cutsOf(float size, float before, float after, float start, float end) {
    // Borders keep their size until the box is too small for both: 20 and 30 in a box of 40 shrink
    // by 0.8 to 16 and 24, and the middle vanishes.
    const float shrunk = std::min(1.f, (end - start) / std::max(before + after, 0.01f));
    return {{0, before / size, (size - after) / size, 1}, {start, start + before * shrunk, end - after * shrunk, end}};
}

// A box with a part of a region. Where that is opaque, nothing has to be drawn below.
void fill(Painter& painter, const Region& region, const Bounds& part, const Bounds& box, const Transform& toContent,
    Ink ink) {
    const Transform toRegion{region.part.width(), 0, 0, region.part.height(), region.part.xMin, region.part.yMin};
    if (ink.a == 255) {
        // The opaque box is told in parts of the region, so it is first cut to the part that is
        // drawn and then carried into the box. If 0.25 to 0.75 is drawn 200 wide, an opaque edge
        // at 0.5 lies 100 from the left.
        const Bounds opaque = region.texture->opaqueBox(region.part).sharedWith(part);
        const float x = box.width() / part.width(), y = box.height() / part.height();
        painter.hideBelow({box.xMin + (opaque.xMin - part.xMin) * x, box.yMin + (opaque.yMin - part.yMin) * y,
                              box.xMin + (opaque.xMax - part.xMin) * x, box.yMin + (opaque.yMax - part.yMin) * y},
            toContent);
    }
    const bool isWhole = part == Bounds{0, 0, 1, 1};
    painter.fill(box, {region.texture, isWhole ? region.part : boundsThrough(toRegion, part)}, toContent, ink);
}

void drawSliced(Painter& painter, const Picture& picture, const Picture::Sides& borders, Bounds box,
    const Transform& toContent, Ink ink) {
    if (painter.leavesOut(picture)) return;
    // The borders are measured from the outer edge of the picture, bleed included, so the box has
    // to grow before the cuts are made.
    box = withBleed(box, picture);
    // At its own size nothing is stretched, and one piece does the work of nine.
    if (Size{box.width(), box.height()} == picture.size)
        return fill(painter, picture.region(), {0, 0, 1, 1}, box, toContent, ink);
    // Borders stand in the order top, right, bottom, left, as the bleed does.
    const Cuts x = cutsOf(picture.size.width, borders[3], borders[1], box.xMin, box.xMax);
    const Cuts y = cutsOf(picture.size.height, borders[0], borders[2], box.yMin, box.yMax);
    const Region& region = picture.region();
    const float width = region.part.width(), height = region.part.height();
    // The opaque box goes through the same cuts as the pieces, so it still fits what is drawn
    // after the stretching.
    if (const Bounds opaque = region.texture->opaqueBox(region.part); ink.a == 255 && !opaque.isEmpty())
        painter.hideBelow(
            {x.through(opaque.xMin), y.through(opaque.yMin), x.through(opaque.xMax), y.through(opaque.yMax)},
            toContent);
    for (int row = 0; row < 3; row++)
        for (int column = 0; column < 3; column++) {
            // A third without width or height in the box, such as the middle between shrunken
            // borders, has nothing to draw.
            if (x.to[column] >= x.to[column + 1] || y.to[row] >= y.to[row + 1]) continue;
            const Bounds part{region.part.xMin + x.from[column] * width, region.part.yMin + y.from[row] * height,
                region.part.xMin + x.from[column + 1] * width, region.part.yMin + y.from[row + 1] * height};
            painter.fill(
                {x.to[column], y.to[row], x.to[column + 1], y.to[row + 1]}, {region.texture, part}, toContent, ink);
        }
}

// A picture that is drawn below half its size would lose every other pixel, and shimmer when it moves.
int halvingsFor(const Picture& picture, float drawnWidth) {
    // Counts pixels on the texture: an eighth of 2048 is 256, and if those fill 80 of 100 points,
    // the full width counts as 320.
    const auto acrossRegion = [&] {
        const Region& region = picture.region();
        return region.part.width() * float(region.texture->width) * picture.size.width / picture.inked.width();
    };
    const auto* known = dynamic_cast<const Awaited*>(&picture);
    // An awaited picture tells its width without being asked for its region, which may not be on
    // the graphics card yet.
    const float width = known ? known->pixelsAcross() : acrossRegion();
    // Rounded down, so a halved picture is not smaller than what is drawn: 1000 pixels drawn on
    // 240 allow two halvings, on 600 none. Enlarged pictures give a negative logarithm, which
    // becomes 0.
    return drawnWidth > 0 ? std::clamp(int(std::log2(width / drawnWidth)), 0, Picture::mostHalvings) : 0;
}

void drawWhole(Painter& painter, const Picture& picture, const Bounds& box, const Bounds& part,
    const Transform& toContent, Ink ink) {
    const int halvings = halvingsFor(picture, box.width() * painter.scale());
    if (painter.leavesOut(picture, halvings)) return;
    // A frame whose clear border was cut off fills only a part of its box.
    const Transform toBox{
        box.width() / picture.size.width, 0, 0, box.height() / picture.size.height, box.xMin, box.yMin};
    const bool isWhole = part == Bounds{0, 0, 1, 1};
    // With a clear border cut off, ink from 10 to 90 of 100 points fills 20 to 180 of a box 200
    // wide. For a chosen part the box is already the place of that part.
    fill(painter, picture.region(halvings), part, isWhole ? boundsThrough(toBox, picture.inked) : box, toContent, ink);
}
}

void Artwork::find() const {
    // Marked before the search, so a name that leads to nothing is not looked up again either.
    if (std::exchange(isFound, true)) return;
    picture = pictures().find(name);
    if (!picture) standIn = standInFor(name.file);
}

Size Artwork::size() const {
    find();
    if (picture) return boxSize(*picture);
    const PicturePtr instead = pictures().ofSkin(standIn["picture"].text());
    return instead ? boxSize(*instead) : Size{};
}

void Artwork::arrange(Size asked) const {
    find();
    arrangedFor = asked;
    layers.clear();
    if (picture) layers.push_back({picture, {0, 0, asked.width, asked.height}});
    else arrangeStandIn(standIn, asked);
}

// Layers are added in drawing order: plate, under, main, over. A narrow picture replaces them all
// in a box less than 600 wide, and without a main picture there is nothing to show.
void Artwork::arrangeStandIn(const Value& rule, Size asked) const {
    const auto ofSkin = [](const Value& pictureName) { return pictures().ofSkin(pictureName.text()); };
    const Bounds whole{0, 0, asked.width, asked.height};
    const bool isOwnSize = asked == size();
    if (const PicturePtr narrow = asked.width < 600 ? ofSkin(rule["narrow"]) : nullptr) {
        layers.push_back({narrow, whole});
        return;
    }
    const PicturePtr main = ofSkin(rule["picture"]);
    if (!main || asked.width <= 0 || asked.height <= 0) return;
    if (const PicturePtr plate = isOwnSize ? nullptr : ofSkin(rule["plate"])) layers.push_back({plate, whole});
    float scale = main->borders ? 1 : fitting(main->size, asked);
    // On a plate the main picture may shrink but not grow.
    if (rule["plate"]) scale = std::min(scale, 1.f);
    if (const PicturePtr under = ofSkin(rule["under"])) {
        // Its size follows the height of the box: at 180 it is drawn at half size, and moved up by
        // 18.
        Bounds box = centred(asked, scaled(under->size, asked.height / 360));
        box.yMin -= asked.height / 10, box.yMax -= asked.height / 10;
        layers.push_back({.picture = under, .box = box, .isForDarkGround = true});
    }
    if (main->size.width >= 600) {    // a scene fills the box, and what stands over is left out
        // The larger ratio covers the box. A scene of 1000 by 500 in a box of 500 by 500 stays at
        // 1, and its middle half, 0.25 to 0.75 across, is shown.
        const float fill = std::max(asked.width / main->size.width, asked.height / main->size.height);
        const Size seen{asked.width / fill / main->size.width, asked.height / fill / main->size.height};
        layers.push_back({.picture = main, .box = whole, .part = centred({1, 1}, seen)});
    } else {
        const Bounds box = main->borders ? whole : centred(asked, scaled(main->size, scale));
        layers.push_back({main, box, float(rule["strength"].number(1))});
    }
    // Scaled like the main picture, so that the two keep fitting each other.
    if (const PicturePtr over = ofSkin(rule["over"]))
        layers.push_back({over, over->borders ? whole : centred(asked, scaled(over->size, scale))});
}

const PicturePtr& Artwork::shown(Layer& layer, const Recolouring& change) const {
    if (change == Recolouring{}) return layer.picture;
    // A layer remembers one recoloured picture; another change replaces it. The reference handed
    // out points into the layer and lasts until that, or until the layers are arranged anew.
    if (!layer.changed.second || layer.changed.first != change)
        layer.changed = {change, pictures().recoloured(layer.picture, change)};
    return layer.changed.second;
}

void Artwork::draw(Painter& painter, const Transform& toContent, const Bounds& box, const Look& look) const {
    const Size asked{box.width(), box.height()};
    if (!isFound || arrangedFor != asked) arrange(asked);
    // Where a point is no whole number of pixels, pictures are blurred anyway, and would only lose their neighbours.
    const bool isSharp = painter.scale() == std::floor(painter.scale());
    const Transform placed = isSharp ? painter.onPixel(toContent, {box.xMin, box.yMin}) : toContent;
    // Layers count from the upper left corner of the box, so the origin moves there.
    const Transform inBox = placed * Transform{1, 0, 0, 1, box.xMin, box.yMin};
    for (Layer& layer : layers) {
        if (!painter.sees(withBleed(layer.box, *layer.picture), inBox)) continue;
        // The ground is asked for just where it matters: for a tint of the palette, whose tone
        // depends on it, and for a layer that is left out on paper.
        const Ground below =
            look.tint.id || layer.isForDarkGround ? painter.groundAt(inBox * layer.box.middle()) : Ground::none;
        if (layer.isForDarkGround && below == Ground::paper) continue;
        const float alpha = look.alpha * layer.strength;
        const Ink ink = inkOf(palette().on(below, look.tint), alpha, look.isAdded);
        const Picture& drawn = *shown(layer, look.change);
        const auto& borders = givenBorders && layer.picture == picture ? givenBorders : drawn.borders;
        if (borders) drawSliced(painter, drawn, *borders, layer.box, inBox, ink);
        else drawWhole(painter, drawn, layer.box, layer.part, inBox, ink);
        // Told after drawing, so the next layer finds this one as its ground. A look of 0.8 on a
        // strength of 0.5 gives 0.4, too faint to count.
        if (alpha >= 0.5f && !look.isAdded) painter.addGround(layer.picture->ground, layer.box, inBox);
    }
}

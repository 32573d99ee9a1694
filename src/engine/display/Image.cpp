/*
 * Pictures and panels are drawn by handing an Artwork the object's local bounds, tint, alpha and
 * blend mode. An Image takes the size of its art until it is given one, while a Panel has its own
 * box from the start.
 */
#include "engine/display/Image.h"

#include <cmath>
#include <utility>

Image::Image(PictureName name) : art(std::move(name)) {}

Image::Image(PictureName name, float width, float height) : art(std::move(name)), given{width, height} {}

void Image::setPicture(PictureName name) {
    const Artwork before = std::exchange(art, Artwork(std::move(name)));
    // The next frame of a sheet is looked up while the last one still keeps that loaded.
    if (!art.name.pack.empty() && art.name.pack == before.name.pack) art.size();
}

Size Image::size() const { return given.width > 0 || given.height > 0 ? given : art.size(); }

void Image::draw(Painter& painter, const Transform& toContent, float shownAlpha) const {
    // The remainder keeps its sign, so a hue of -30 stays -30 here and goes on as 330; the angle
    // handed to the art is 0 to 359.
    const int angle = int(std::lround(hue)) % 360;
    art.draw(painter, toContent, localBounds(),
        {tint, shownAlpha, blendMode == Blend::add, {angle < 0 ? angle + 360 : angle, brightness, saturation}});
}

Panel::Panel(PictureName name, float width, float height) : art(std::move(name)), box{width, height} {}

Panel::Panel(PictureName name, float width, float height, std::array<float, 4> borders)
    : art(std::move(name), borders), box{width, height} {}

void Panel::draw(Painter& painter, const Transform& toContent, float shownAlpha) const {
    art.draw(painter, toContent, localBounds(), {tint, shownAlpha, blendMode == Blend::add});
}

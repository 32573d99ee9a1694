/*
 * Packs pictures into square textures, side by side on shelves that are stacked down a page. add()
 * takes the first page with room and opens another when none has any. Pictures are not removed
 * singly: a page goes as a whole once its texture is no longer current.
 */
#include "engine/display/Atlas.h"

#include "engine/display/CardPixels.h"
#include "engine/display/Texture.h"

#include <algorithm>

namespace {
constexpr int side = 2048;

// Repeats the outermost pixels, which smooth drawing mixes into the edges.
Pixels withRim(const Pixels& inner) {
    Pixels outer = blankPixels(inner.width + 2, inner.height + 2);
    for (int y = 0; y < outer.height; y++)
        for (int x = 0; x < outer.width; x++)
            outer.at(x, y) = inner.at(std::clamp(x - 1, 0, inner.width - 1), std::clamp(y - 1, 0, inner.height - 1));
    return outer;
}
}

// The lowest shelf that is high enough and not wasted on it, or a new one.
Atlas::Shelf* Atlas::shelfFor(Page& page, int width, int height) {
    // For a height of 20, shelves from 20 to 40 will do. Null means that the page is full.
    Shelf* best = nullptr;
    for (Shelf& shelf : page.shelves)
        if (shelf.height >= height && shelf.height <= 2 * height && shelf.x + width <= side &&
            (!best || shelf.height < best->height))
            best = &shelf;
    if (best || page.height + height > side) return best;
    page.shelves.push_back({0, page.height, height});
    page.height += height;
    return &page.shelves.back();
}

Region Atlas::add(const CardPixels& pixels) {
    const int width = pixels.multiplied.width, height = pixels.multiplied.height;
    const Pixels framed = withRim(pixels.multiplied);
    std::erase_if(pages, [](const Page& page) { return !page.texture->isCurrent(); });
    for (std::size_t i = 0;; i++) {
        // A fresh page ends the search, provided the picture with its rim fits: at most 2046
        // pixels a side without it.
        if (i == pages.size()) pages.push_back({std::make_shared<Texture>(side, side), {}});
        Shelf* shelf = shelfFor(pages[i], framed.width, framed.height);
        if (!shelf) continue;
        pages[i].texture->put(framed, shelf->x, shelf->y);
        // Steps over the rim, so the region holds the picture alone.
        const float x = float(shelf->x + 1), y = float(shelf->y + 1);
        shelf->x += framed.width;
        const Region region{
            pages[i].texture, {x / side, y / side, (x + float(width)) / side, (y + float(height)) / side}};
        pages[i].texture->setOpaqueBox(region.part, pixels.opaqueBox);
        return region;
    }
}

const Region& Atlas::white() {
    if (!whitePart.texture || !whitePart.texture->isCurrent()) {
        whitePart = add(CardPixels({1, 1, {0xffffffff}}));
        const Point middle = whitePart.part.middle();
        // Shrunk to a point, so a box of whatever size takes the same white and no neighbour mixes
        // in.
        whitePart.part = {middle.x, middle.y, middle.x, middle.y};
    }
    return whitePart;
}

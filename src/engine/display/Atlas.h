// Keeps many small pictures on few textures, so that a whole screen of them is drawn at once.
#pragma once
#include "engine/display/Drawing.h"
#include "engine/registry.h"

struct CardPixels;

class Atlas {
public:
    static constexpr int largest = 1024;    // pixels along a side

    Region add(const CardPixels& pixels);
    const Region& white();    // for what is drawn in one colour

private:
    struct Shelf {
        int x, y, height;
    };
    struct Page {
        std::shared_ptr<Texture> texture;
        std::vector<Shelf> shelves;
        int height = 0;    // of all shelves
    };
    static Shelf* shelfFor(Page& page, int width, int height);

    std::vector<Page> pages;
    Region whitePart;
};

inline Atlas& atlas() { return process<Atlas>(); }

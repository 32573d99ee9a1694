/*
 * Converts between image files and plain 32-bit pixels and makes smaller copies. Decoding ends in
 * one format, ARGB8888, whatever the file holds; halving and saving rely on that layout.
 */
#include "engine/display/Pixels.h"

#include <SDL_image.h>

#include <memory>

namespace {
using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;
}

// The values are 0, which is clear black.
Pixels blankPixels(int width, int height) {
    return {width, height, std::vector<std::uint32_t>(std::size_t(width) * std::size_t(height))};
}

// Halving stops early once a side is down to 1. An odd last row or column is dropped: 5 by 3
// becomes 2 by 1.
Pixels halved(Pixels pixels, int times) {
    for (; times > 0 && pixels.width > 1 && pixels.height > 1; times--) {
        Pixels half = blankPixels(pixels.width / 2, pixels.height / 2);
        for (int y = 0; y < half.height; y++)
            for (int x = 0; x < half.width; x++) {
                // Clear pixels have no say in the colour.
                std::uint32_t alpha = 0, red = 0, green = 0, blue = 0;
                for (const std::uint32_t colour : {pixels.at(2 * x, 2 * y), pixels.at(2 * x + 1, 2 * y),
                         pixels.at(2 * x, 2 * y + 1), pixels.at(2 * x + 1, 2 * y + 1)}) {
                    const std::uint32_t weight = colour >> 24;
                    alpha += weight;
                    red += weight * (colour >> 16 & 255);
                    green += weight * (colour >> 8 & 255);
                    blue += weight * (colour & 255);
                }
                // Opaque red beside three clear pixels has an alpha sum of 255, giving 0x3FFF0000:
                // a quarter of the alpha, yet full red. Four clear ones stay 0, which avoids
                // dividing by 0.
                if (alpha > 0) half.at(x, y) = alpha / 4 << 24 | red / alpha << 16 | green / alpha << 8 | blue / alpha;
            }
        pixels = std::move(half);
    }
    return pixels;
}

std::optional<Pixels> decodePicture(std::string_view file) {
    // The 1 makes SDL_image close the reader, also on failure.
    Surface loaded(IMG_Load_RW(SDL_RWFromConstMem(file.data(), int(file.size())), 1), SDL_FreeSurface);
    // One with a palette or a colour that stands for clear has to become a plain one first.
    if (loaded && (SDL_ISPIXELFORMAT_INDEXED(loaded->format->format) || SDL_HasColorKey(loaded.get())))
        loaded.reset(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_ARGB8888, 0));
    // Catches a failed decoding as well as a failed conversion above.
    if (!loaded) return std::nullopt;
    Pixels pixels = blankPixels(loaded->w, loaded->h);
    // The rows of the surface may be padded, hence its pitch; ours are packed at 4 bytes per
    // pixel.
    const int failed = SDL_ConvertPixels(loaded->w, loaded->h, loaded->format->format, loaded->pixels, loaded->pitch,
        SDL_PIXELFORMAT_ARGB8888, pixels.colours.data(), pixels.width * 4);
    return failed ? std::nullopt : std::optional(std::move(pixels));
}

bool savePicture(const Pixels& pixels, const std::filesystem::path& file) {
    // SDL only reads from it.
    void* colours = const_cast<std::uint32_t*>(pixels.colours.data());
    // The surface borrows the pixels, and freeing it leaves them alone.
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(
                              colours, pixels.width, pixels.height, 32, pixels.width * 4, SDL_PIXELFORMAT_ARGB8888),
        SDL_FreeSurface);
    return surface && IMG_SavePNG(surface.get(), file.c_str()) == 0;
}

// A colour of the palette by its id, whose tone follows the ground it stands on, or one given by red, green and blue.
#pragma once
#include "value/value.h"

#include <cstdint>

struct Rgb {
    std::uint8_t r = 255, g = 255, b = 255;
    bool operator==(const Rgb&) const = default;
};

class Colour {
public:
    constexpr Colour(int paletteId) : id(paletteId) {}
    constexpr Colour(int r, int g, int b) : rgb{std::uint8_t(r), std::uint8_t(g), std::uint8_t(b)} {}
    // From a table or an argument: an id or {r, g, b}. Anything else is the default text colour.
    static Colour of(const Value& colour) {
        if (!colour.isTable()) return {int(colour.integer(ink))};
        return {int(colour[1].integer()), int(colour[2].integer()), int(colour[3].integer())};
    }

    static constexpr int ink = 2;    // the palette's default for texts
    int id = 0;                      // 0: `rgb` counts
    Rgb rgb;
    bool operator==(const Colour&) const = default;
};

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
    // What those of the palette are for; skin/palette.json tells more.
    enum Use : int {
        onPicture = 1,
        ink,
        heading,
        quiet,
        warning,
        firstGold,
        body,
        faint,
        closed,
        sideTitle,
        lacking,
        row,
        thirdIndigo,
        caption,
        thirdPlum,
        input,
        own,
        reached,
        value,
        outline,
        card1,
        card2,
        card3,
        card4,
        card5,
        card6,
        silver,
        grain,
        soldiers,
        gold,
        power,
        favour,
        notice,
        alliance,
        crossServer,
        foe,
        friendly,
        rising,
        falling,
        date,
        privilege,
        prize
    };

    constexpr Colour(Use use) : id(use) {}
    constexpr Colour(int r, int g, int b) : rgb{std::uint8_t(r), std::uint8_t(g), std::uint8_t(b)} {}
    // From a table or an argument: an id or {r, g, b}. Anything else is the default text colour.
    static Colour of(const Value& colour) {
        if (!colour.isTable()) return Use(colour.integer(ink));
        return {int(colour[1].integer()), int(colour[2].integer()), int(colour[3].integer())};
    }

    int id = 0;    // of the palette; 0: `rgb` counts
    Rgb rgb;
    bool operator==(const Colour&) const = default;
};

// The colours of the skin. Each has a tone for light grounds and one for dark ones, so that it reads everywhere.
#pragma once
#include "engine/display/Colour.h"
#include "engine/display/Ground.h"
#include "engine/registry.h"

#include <map>
#include <optional>

struct TextColours {
    Rgb fill;
    std::optional<Rgb> outline;
};

class Palette {
public:
    Palette();

    Rgb on(Ground ground, Colour colour) const;    // of a line or a surface
    // A text gets an outline where it is asked for, on pictures, and where it would not read without one.
    TextColours ofText(Ground ground, Colour colour, const std::optional<Colour>& outline) const;

private:
    struct Tones {
        Rgb light, dark;    // what they stand on
    };
    const Tones& tones(int id) const;

    std::map<int, Tones> colours;
    struct GroundColours {
        Rgb face;
        std::optional<Rgb> ink;    // of every text on it
    };
    std::map<Ground, GroundColours> grounds;
};

inline const Palette& palette() { return process<Palette>(); }

Ground groundNamed(const std::string& name);
// What is not the skin's counts by its brightness, 0 to 1.
float brightness(Rgb colour);
Ground groundOfBrightness(float brightness);

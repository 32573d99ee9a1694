// The lines of a text and where each letter stands, in points from the text's upper left corner. Needs no window.
#pragma once
#include "engine/display/Font.h"
#include "engine/display/Text.h"

struct TextLayout {
    TextLayout(const std::string& text, const TextStyle& style);

    struct Letter {
        Font* font;
        std::uint32_t glyph;
        float x, y;    // from the line's beginning
        int line;
    };
    std::vector<Letter> letters;
    std::vector<float> lines;    // the height on which each stands
    Size size;
    bool breaksWord = false;    // as it is wider than a line
};

inline constexpr float capitalHeight = 0.714f;    // in parts of a text's size

// A text as pictures of its letters in white, which can then be drawn in any colour.
#pragma once
#include "engine/display/Painter.h"
#include "engine/display/TextLayout.h"

class Label {
public:
    struct Sharpness {
        float scale;           // of the window, pixels to a point
        float enlarged = 1;    // by the text's groups
        float outline = 0;     // points
    };

    Label(const TextLayout& layout, float size, const Sharpness& sharpness);
    bool serves(const Sharpness& wanted) const;    // else another one has to be made

    // `toContent` leads from the text's upper left corner.
    void drawOutline(Painter& painter, const Transform& toContent, Ink ink) const;
    void draw(Painter& painter, const Transform& toContent, Ink ink) const;
    // From the top of each line's capitals down to their foot.
    void drawGradient(Painter& painter, const Transform& toContent, Ink top, Ink bottom) const;

private:
    // Some lines. Their outlines lie in the lower half of the texture, if there are any.
    struct Band {
        int firstLine, endLine;
        Bounds box;    // in pixels
        std::shared_ptr<const Texture> texture;
    };
    void addBand(const TextLayout& layout, int firstLine, int endLine);
    void drawRows(Painter& painter, const Transform& toContent, const Band& band, Bounds rows, Ink top, Ink bottom,
        bool isOutline = false) const;

    const Sharpness sharpness;
    const float size;    // of the letters, in pixels
    std::vector<float> lines;
    std::vector<Band> bands;
};

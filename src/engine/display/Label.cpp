/*
 * A laid-out text is rasterised once, at one sharpness, and then drawn from textures in whatever
 * ink is asked for. The constructor splits the lines into bands that fit a texture, and addBand
 * puts the letters of each in place. The draw methods go through drawRows, which turns rows of
 * pixels back into points. Ask serves() before drawing, as it also tells when a texture is no
 * longer current; it needs a layout of at least one line.
 */
#include "engine/display/Label.h"

#include "engine/display/CardPixels.h"
#include "engine/display/Texture.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr int longest = 4096;    // side of a texture that every phone can take
// How far letters reach from their line, marks above marks included, in parts of their size.
constexpr float above = 1.3f, below = 0.5f, beside = 0.3f;

void put(const Font::Bitmap& letter, int left, int top, Pixels& pixels, int firstRow, int endRow) {
    // Both loops are cut to the bitmap and to the rows from firstRow to endRow, so a tall letter
    // cannot spill into the other half of the texture.
    for (int row = std::max(0, firstRow - top); row < std::min(letter.height, endRow - top); row++)
        for (int column = std::max(0, -left); column < std::min(letter.width, pixels.width - left); column++) {
            std::uint32_t& colour = pixels.at(left + column, top + row);
            const std::uint32_t coverage = letter.coverage[std::size_t(row) * std::size_t(letter.width) + column];
            // Coverage fills the top byte and the rest is equal, so the larger number is the
            // denser pixel.
            colour = std::max(colour, coverage << 24 | 0xffffff);    // letters may touch
        }
}
}

Label::Label(const TextLayout& layout, float textSize, const Sharpness& wanted)
    : sharpness(wanted), size(textSize * wanted.scale * wanted.enlarged), lines(layout.lines) {
    const int count = int(lines.size());
    const float lineHeight = layout.size.height / float(count) * wanted.scale * wanted.enlarged;
    // Half the longest side, as an outline doubles the height, less two lines for what reaches out
    // above and below: at 60 pixels a line, 2048 / 60 gives 34, so a band takes 32.
    const int inBand = std::max(1, int(longest / 2 / lineHeight) - 2);
    for (int line = 0; line < count; line += inBand) addBand(layout, line, std::min(count, line + inBand));
}

void Label::addBand(const TextLayout& layout, int firstLine, int endLine) {
    const float scale = sharpness.scale * sharpness.enlarged, outline = sharpness.outline * scale;
    const float side = std::ceil(beside * size + outline);
    // The right edge is capped so that the width, left margin included, is at most 4096.
    const Bounds box{-side, std::floor(lines[firstLine] * scale - above * size - outline),
        std::min(std::ceil(layout.size.width * scale) + side, longest - side),
        std::ceil(lines[endLine - 1] * scale + below * size + outline)};
    const int width = int(box.width()), height = int(box.height());
    Pixels pixels = blankPixels(width, outline > 0 ? 2 * height : height);
    for (const auto& [font, glyph, x, y, line] : layout.letters) {
        if (line < firstLine || line >= endLine) continue;
        // The whole part places the bitmap and the rest goes to the font: at 10.3 the column is 10
        // and the font gets 0.3.
        const float column = std::floor(x * scale);
        const int left = int(column - box.xMin);
        // All letters of a line stand on the same row of pixels.
        const int top = int(std::lround(lines[line] * scale) + std::lround(y * scale) - std::lround(box.yMin));
        for (const float reach : {0.f, outline}) {
            const Font::Bitmap& letter = font->bitmap({glyph, size, reach, x * scale - column});
            const int firstRow = reach > 0 ? height : 0;
            put(letter, left + letter.left, firstRow + top + letter.top, pixels, firstRow, firstRow + height);
            if (outline == 0) break;
        }
    }
    bands.push_back({firstLine, endLine, box, std::make_shared<Texture>(CardPixels(std::move(pixels)))});
}

bool Label::serves(const Sharpness& wanted) const {
    // Letters made for a greater enlargement still serve a smaller one, and an outline may go
    // unused, but the scale has to match.
    const auto& [scale, enlarged, outline] = sharpness;
    return scale == wanted.scale && enlarged >= wanted.enlarged && (wanted.outline == 0 || wanted.outline == outline) &&
           bands.front().texture->isCurrent();
}

void Label::drawRows(Painter& painter, const Transform& toContent, const Band& band, Bounds rows, Ink top, Ink bottom,
    bool isOutline) const {
    const float point = 1 / (sharpness.scale * sharpness.enlarged), height = band.box.height();
    // With an outline, rows 50 to 100 of a box 200 high lie at 0.125 to 0.25 of the texture for
    // the fill and at 0.625 to 0.75 for the outline.
    const float halves = sharpness.outline > 0 ? 0.5f : 1, begin = isOutline ? 0.5f : 0;
    const Bounds part{0, begin + halves * (rows.yMin - band.box.yMin) / height, 1,
        begin + halves * (rows.yMax - band.box.yMin) / height};
    painter.fill(boundsThrough({point, 0, 0, point, 0, 0}, rows), {band.texture, part}, toContent, top, bottom);
}

void Label::drawOutline(Painter& painter, const Transform& toContent, Ink ink) const {
    for (const Band& band : bands) drawRows(painter, toContent, band, band.box, ink, ink, true);
}

void Label::draw(Painter& painter, const Transform& toContent, Ink ink) const {
    for (const Band& band : bands) drawRows(painter, toContent, band, band.box, ink, ink);
}

void Label::drawGradient(Painter& painter, const Transform& toContent, Ink top, Ink bottom) const {
    const float scale = sharpness.scale * sharpness.enlarged;
    for (const Band& band : bands)
        for (int line = band.firstLine; line < band.endLine; line++) {
            const float foot = lines[line] * scale, head = foot - capitalHeight * size;
            // A line's rows end this far below its foot and the next line's begin there, so that
            // neighbours in a band share no row.
            const auto endOf = [&](int one) { return lines[one] * scale + 0.3f * size; };
            Bounds rows = band.box;
            if (line > band.firstLine) rows.yMin = endOf(line - 1);
            if (line + 1 < band.endLine) rows.yMax = endOf(line);
            drawRows(painter, toContent, band, {rows.xMin, rows.yMin, rows.xMax, head}, top, top);
            drawRows(painter, toContent, band, {rows.xMin, head, rows.xMax, foot}, top, bottom);
            drawRows(painter, toContent, band, {rows.xMin, foot, rows.xMax, rows.yMax}, bottom, bottom);
        }
}

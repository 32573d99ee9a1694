/*
 * Decodes and uploads a picture on demand and derives recoloured copies from it. region() fills
 * one slot per halving through upload(), and pixels() fills a single cache through read(). A
 * recoloured picture takes the kept pixels of its original, sends them through a colour matrix and
 * uploads the result, so it holds its original for as long as it lives.
 */
#include "engine/display/Picture.h"

#include "engine/display/CardPixels.h"
#include "engine/display/Palette.h"
#include "engine/display/Texture.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {
// The rows of a colour matrix, in parts of 1024.
using Matrix = std::array<std::array<int, 3>, 3>;
constexpr std::array<float, 3> weight{0.299f, 0.587f, 0.114f};    // of red, green and blue in the brightness

Matrix matrixOf(const Recolouring& change) {
    // Hue turns a colour around the grey axis; saturation draws it towards that axis.
    const float angle = float(change.hue) * std::numbers::pi_v<float> / 180;
    const float cosine = std::cos(angle), sine = std::sin(angle) / std::numbers::sqrt3_v<float>;
    Matrix matrix;
    for (int to = 0; to < 3; to++)
        for (int from = 0; from < 3; from++) {
            // At 120 degrees the cosine is -0.5 and the scaled sine 0.5: the diagonal becomes 0,
            // and red goes wholly to green, green to blue and blue to red.
            const float turned = (1 - cosine) / 3 + (to == from ? cosine : (from - to + 3) % 3 == 1 ? -sine : sine);
            const float part = turned * change.saturation + weight[from] * (1 - change.saturation);
            matrix[to][from] = int(std::lround(part * change.brightness * 1024));
        }
    return matrix;
}

std::uint32_t through(const Matrix& matrix, std::uint32_t colour) {
    const std::array from{int(colour >> 16 & 255), int(colour >> 8 & 255), int(colour & 255)};
    // The alpha starts in the lowest byte, and the three shifts below carry it back to the top
    // unchanged.
    std::uint32_t changed = colour >> 24;
    for (const auto& row : matrix) {
        const int sum = row[0] * from[0] + row[1] * from[1] + row[2] * from[2];
        // A turned hue or a high brightness can leave the range of a byte at either end.
        changed = changed << 8 | std::uint32_t(std::clamp(sum >> 10, 0, 255));
    }
    return changed;
}

void clearDarkParts(Pixels& pixels) {
    if (std::ranges::any_of(pixels.colours, [](std::uint32_t colour) { return colour >> 24 != 255; })) return;
    // Only the alpha is set, so the colour turns black: a brightness of 0.5 gives 0x7F000000.
    for (std::uint32_t& colour : pixels.colours)
        colour = std::uint32_t(
                     brightness({std::uint8_t(colour >> 16), std::uint8_t(colour >> 8), std::uint8_t(colour)}) * 255)
                 << 24;
}

class RecolouredPicture : public Picture {
public:
    // The shape is copied before the pointer is moved, as a base is initialised ahead of the
    // members.
    RecolouredPicture(PicturePtr from, const Recolouring& by)
        : Picture(PictureShape(*from)), original(std::move(from)), change(by) {}

protected:
    Pixels read() const override {
        Pixels changed = original->pixels();
        if (change.isMask) clearDarkParts(changed);
        const Matrix matrix = matrixOf(change);
        for (std::uint32_t& colour : changed.colours) colour = through(matrix, colour);
        return changed;
    }

    Region upload(int halvings) const override {
        // With read() instead of pixels(), the changed colours are not kept in memory after the
        // upload.
        return {std::make_shared<Texture>(CardPixels(halved(read(), halvings)))};
    }

private:
    const PicturePtr original;
    const Recolouring change;
};
}

bool Picture::isUploaded(int halvings) const {
    const auto& texture = uploaded[std::size_t(halvings)].texture;
    return texture && texture->isCurrent();
}

const Region& Picture::region(int halvings) const {
    Region& known = uploaded[std::size_t(halvings)];
    // A slot is filled anew once its texture is no longer current; halvings must lie from 0 to
    // mostHalvings.
    if (!isUploaded(halvings)) known = upload(halvings);
    return known;
}

const Pixels& Picture::pixels() const {
    if (!kept) kept = read();
    return *kept;
}

PicturePtr recoloured(PicturePtr picture, const Recolouring& change) {
    return std::make_shared<RecolouredPicture>(std::move(picture), change);
}

Ground groundOf(const Pixels& pixels, const Bounds& part) {
    float sum = 0;
    int seen = 0, all = 0;
    // Only the middle half each way counts: a part from 0 to 100 is looked at from 25 to 74.
    const int right = int(part.xMin + part.width() * 0.75f), bottom = int(part.yMin + part.height() * 0.75f);
    for (int y = int(part.yMin + part.height() / 4); y < bottom; y++)
        for (int x = int(part.xMin + part.width() / 4); x < right; x++, all++) {
            const std::uint32_t colour = pixels.at(x, y);
            if (colour >> 24 < 128) continue;
            sum += brightness({std::uint8_t(colour >> 16), std::uint8_t(colour >> 8), std::uint8_t(colour)});
            seen++;
        }
    // Mostly clear pixels count in all but not in seen, so more than half must be opaque enough.
    // An empty part gives 0 > 0 and never reaches the division.
    return seen * 2 > all ? groundOfBrightness(sum / float(seen)) : Ground::none;
}

/*
 * Finds the opaque box of a picture, then multiplies its colours by their alpha in place.
 */
#include "engine/display/CardPixels.h"

#include "engine/display/opaqueBox.h"

namespace {
std::uint32_t multipliedByAlpha(std::uint32_t colour) {
    const std::uint32_t alpha = colour >> 24;
    // Adding 127 rounds to the nearest: 201 at alpha 128 gives 101, not 100.
    const auto part = [&](int shift) { return ((colour >> shift & 255) * alpha + 127) / 255 << shift; };
    return alpha << 24 | part(16) | part(8) | part(0);
}
}

CardPixels::CardPixels(Pixels pixels) : multiplied(std::move(pixels)), opaqueBox(::opaqueBox(multiplied)) {
    for (std::uint32_t& colour : multiplied.colours) colour = multipliedByAlpha(colour);
}

/*
 * The group's children are drawn into a texture of the mask's size, the mask is applied there, and
 * the result is filled into the outer painter as one picture. The texture is kept along with the
 * drawing it came from, so an unchanged group costs no new one.
 */
#include "engine/display/MaskedGroup.h"

#include "engine/display/Painter.h"
#include "engine/display/Pictures.h"
#include "engine/display/Texture.h"

#include <cmath>
#include <numbers>

MaskedGroup::MaskedGroup(PictureName name) { setMask(std::move(name)); }

void MaskedGroup::setMask(PictureName name) {
    mask = pictures().find(name);
    if (mask) mask = pictures().recoloured(mask, {.isMask = true});
}

Transform MaskedGroup::fromMask() const {
    const float angle = maskRotation * std::numbers::pi_v<float> / 180;
    const float cosine = std::cos(angle), sine = std::sin(angle);
    // The picture's middle is moved to the origin first, so it turns and scales about its middle,
    // which lands on maskX, maskY. The mask must not be null here.
    return Transform{cosine * maskScaleX, sine * maskScaleX, -sine * maskScaleY, cosine * maskScaleY, maskX, maskY} *
           Transform{1, 0, 0, 1, -mask->size.width / 2, -mask->size.height / 2};
}

void MaskedGroup::draw(Painter& painter, const Transform& toContent, float shownAlpha) const {
    if (!mask) return Group::draw(painter, toContent, shownAlpha);
    const Transform out = fromMask();
    const Bounds box{0, 0, mask->size.width, mask->size.height};
    if (!out.canInvert() || !painter.sees(box, toContent * out)) return;
    const float scale = painter.scale() * enlargement(toContent);
    const Size pixels{
        std::ceil(box.xMax * std::abs(maskScaleX) * scale), std::ceil(box.yMax * std::abs(maskScaleY) * scale)};
    const Transform toPixels = Transform{pixels.width / box.xMax, 0, 0, pixels.height / box.yMax, 0, 0} * out.inverse();
    Drawing inner;
    Painter aside(inner, toPixels, pixels, &painter, toContent);
    // The children get full alpha because the fill below applies shownAlpha to the whole;
    // otherwise overlapping children would show through each other.
    Group::draw(aside, {}, 1);
    if (inner.batches.empty()) return;
    // Added before the comparison, so that a change of mask also makes a new texture.
    aside.mask(mask->region());
    if (!drawn || !drawn->isCurrent() || inner != drawing) {
        drawn = std::make_shared<Texture>(int(pixels.width), int(pixels.height), inner);
        drawing = std::move(inner);
    }
    painter.fill(box, {drawn}, toContent * out, inkOf({}, shownAlpha, blendMode == Blend::add));
    painter.addGroundsOf(aside);
}

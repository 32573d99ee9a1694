/*
 * Keeps a text with its style and makes from them, when first needed, a layout with the place of
 * each letter and a label that draws it. The size needs the layout alone. Colours are chosen anew
 * at each drawing, from the ground under the text, so they are kept in neither.
 */
#include "engine/display/Text.h"

#include "engine/display/Label.h"
#include "engine/display/Palette.h"

Text::Text(std::string text, TextStyle style) : shown(std::move(text)), look(style) {}

Text::~Text() = default;

void Text::setText(std::string text) {
    if (text == shown) return;
    shown = std::move(text);
    forget();
}

void Text::setStyle(TextStyle style) {
    // The new style is compared with the old colours put in, so a change of colours alone keeps
    // the layout and the label. Another size, width or outline width drops both.
    TextStyle inOldColours = style;
    inOldColours.colour = look.colour;
    inOldColours.bottomColour = look.bottomColour;
    inOldColours.outline = look.outline;
    if (inOldColours != look) forget();
    look = style;
}

void Text::forget() {
    layout.reset();
    label.reset();
}

const TextLayout& Text::lines() const {
    if (!layout) layout = std::make_unique<TextLayout>(shown, look);
    return *layout;
}

Size Text::size() const { return lines().size; }

void Text::draw(Painter& painter, const Transform& toContent, float shownAlpha) const {
    if (lines().letters.empty()) return;
    const Bounds box = localBounds();
    const float reach = look.size + look.outlineWidth;    // of its letters, beyond the box
    if (!painter.sees({box.xMin - reach, box.yMin - reach, box.xMax + reach, box.yMax + reach}, toContent)) return;
    const Transform fromCorner =
        painter.onPixel(toContent, {box.xMin, box.yMin}) * Transform{1, 0, 0, 1, box.xMin, box.yMin};
    const Ground ground = painter.groundUnder(box, toContent);
    const TextColours colours = palette().ofText(ground, look.colour, look.outline);
    const Label::Sharpness wanted{painter.scale(), enlargement(toContent), colours.outline ? look.outlineWidth : 0};
    // Another scale, enlargement or outline may need a new label, but the letters keep their
    // places, so the layout is used again.
    if (!label || !label->serves(wanted)) label = std::make_unique<Label>(lines(), look.size, wanted);
    const auto ink = [&](Rgb colour) { return inkOf(colour, shownAlpha, blendMode == Blend::add); };
    if (colours.outline) label->drawOutline(painter, fromCorner, ink(*colours.outline));
    if (!look.bottomColour) return label->draw(painter, fromCorner, ink(colours.fill));
    // Only the fill of this is used, as the outline is drawn already.
    const TextColours bottom = palette().ofText(ground, *look.bottomColour, look.outline);
    label->drawGradient(painter, fromCorner, ink(colours.fill), ink(bottom.fill));
}

/*
 * Colours come from the skin's table and are chosen by the ground they stand on. A Colour with an
 * id is looked up as a pair of tones, while one with id 0 is used as its own rgb. ofText first
 * tries to do without an outline and otherwise picks one that stands out from the fill.
 */
#include "engine/display/Palette.h"

#include "engine/jsonFile.h"
#include "log/log.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr float leastContrast = 3;

Rgb rgbOf(const Value& list) {
    const Colour given(int(list[1].integer()), int(list[2].integer()), int(list[3].integer()));
    return given.rgb;
}

// As the eye weighs it, without the screen's curve.
float light(Rgb colour) {
    const auto part = [](std::uint8_t value) { return std::pow(float(value) / 255, 2.2f); };
    return 0.2126f * part(colour.r) + 0.7152f * part(colour.g) + 0.0722f * part(colour.b);
}

float contrast(Rgb a, Rgb b) {
    // The list form of minmax returns values; with two plain arguments it would return references
    // to temporaries. The ratio runs from 1 for equal colours to 1.05 / 0.05 = 21 for black on
    // white.
    const auto [dark, bright] = std::minmax({light(a), light(b)});
    return (bright + 0.05f) / (dark + 0.05f);
}
}

Ground groundNamed(const std::string& name) {
    static const std::map<std::string, Ground> names{{"paper", Ground::paper}, {"lacquer", Ground::lacquer},
        {"gold", Ground::gold}, {"red", Ground::red}, {"picture", Ground::picture}};
    const auto found = names.find(name);
    return found == names.end() ? Ground::none : found->second;
}

float brightness(Rgb colour) {
    return (0.299f * float(colour.r) + 0.587f * float(colour.g) + 0.114f * float(colour.b)) / 255;
}

Ground groundOfBrightness(float brightness) {
    // Both limits themselves count as picture, as does all between them.
    return brightness > 0.5f ? Ground::paper : brightness < 0.15f ? Ground::lacquer : Ground::picture;
}

Palette::Palette() {
    const Value table = readJson(Folder::resources, "skin/palette.json");
    if (!table) report("the palette is missing");
    for (const auto& [id, colour] : table["colours"].fields())
        colours[int(id.integer())] = {rgbOf(colour["paper"]), rgbOf(colour["lacquer"])};
    for (const auto& [name, ground] : table["grounds"].fields()) {
        // Names that are not known end up under Ground::none, whose texts ofText outlines in any
        // case.
        GroundColours& known = grounds[groundNamed(name.text())];
        known.face = rgbOf(ground["face"]);
        if (ground["ink"]) known.ink = rgbOf(ground["ink"]);
    }
}

const Palette::Tones& Palette::tones(int id) const {
    static const Tones blackOnWhite{{0, 0, 0}, {255, 255, 255}};
    // An unknown id takes the tones of ink, and black and white if the table lacks that too.
    for (const int known : {id, int(Colour::ink)})
        if (const auto found = colours.find(known); found != colours.end()) return found->second;
    return blackOnWhite;
}

Rgb Palette::on(Ground ground, Colour colour) const {
    if (colour.id == 0) return colour.rgb;
    return ground == Ground::paper || ground == Ground::gold ? tones(colour.id).light : tones(colour.id).dark;
}

TextColours Palette::ofText(Ground ground, Colour colour, const std::optional<Colour>& asked) const {
    const bool isOutlined = asked || ground == Ground::picture || ground == Ground::none;
    const auto known = grounds.find(ground);
    if (!isOutlined && known != grounds.end()) {
        const auto& [face, ink] = known->second;
        if (colour.id != 0) return {ink.value_or(on(ground, colour)), {}};
        // A colour of its own that is too close to the face falls through and gets an outline.
        if (contrast(colour.rgb, face) >= leastContrast) return {colour.rgb, {}};
    }
    // Outlined text takes the tone for dark grounds, whatever it stands on.
    const Rgb fill = colour.id == 0 ? colour.rgb : tones(colour.id).dark;
    if (asked && asked->id == 0) return {fill, asked->rgb};
    const Tones& outline = tones(asked ? asked->id : Colour::outline);
    // The light tone is tried first; the dark one is taken without a test.
    return {fill, contrast(fill, outline.light) >= leastContrast ? outline.light : outline.dark};
}

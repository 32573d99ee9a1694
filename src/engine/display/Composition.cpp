/*
 * Lays parts of the skin over one another to make one picture. The name gives the cut and the
 * parts, and plan() turns them into plain numbers and names, so that compose() can work without
 * the object. read() composes at once, while reader() hands out a function that does the same
 * later from its own copies. Small results go to the atlas with the skin's other small pictures,
 * larger ones to a texture of their own.
 */
#include "engine/display/Composition.h"

#include "engine/Window.h"
#include "engine/display/Atlas.h"
#include "engine/display/CardPixels.h"
#include "engine/display/Pictures.h"
#include "engine/display/Texture.h"

#include <charconv>
#include <mutex>

namespace {
std::uint32_t channel(std::uint32_t colour, int shift) { return colour >> shift & 255; }

std::uint32_t over(std::uint32_t below, std::uint32_t above, std::uint32_t tint) {
    const std::uint32_t alpha = above >> 24;
    if (alpha == 255) {    // most are, and need no division by what is only known here
        if (tint == 0xffffff) return above;
        return 0xff000000 | channel(above, 16) * channel(tint, 16) / 255 << 16 |
               channel(above, 8) * channel(tint, 8) / 255 << 8 | channel(above, 0) * channel(tint, 0) / 255;
    }
    // What is left of the ground shines through: alpha 128 over an opaque ground leaves 127, and a
    // channel of 200 over 100 becomes 150. The sum is not 0, because lay() skips clear pixels.
    const std::uint32_t left = (below >> 24) * (255 - alpha) / 255, sum = alpha + left;
    std::uint32_t colour = sum << 24;
    for (const int shift : {16, 8, 0}) {
        const std::uint32_t tinted = channel(above, shift) * channel(tint, shift) / 255;
        colour |= (tinted * alpha + channel(below, shift) * left) / sum << shift;
    }
    return colour;
}

// Lays a part on what is there already. Its left upper corner may lie outside.
void lay(Pixels& ground, const Pixels& part, int left, int top, std::uint32_t tint, bool isCutByGround) {
    // Both ends are cut to the ground: a part 10 wide at -3 shows its columns 3 to 9 at 0 to 6.
    const int right = std::min(ground.width, left + part.width), bottom = std::min(ground.height, top + part.height);
    for (int y = std::max(0, top); y < bottom; y++)
        for (int x = std::max(0, left); x < right; x++) {
            const std::uint32_t above = part.at(x - left, y - top);
            std::uint32_t& below = ground.at(x, y);
            if (above >> 24 == 0 || (isCutByGround && below >> 24 == 0)) continue;
            const std::uint32_t alpha = below >> 24;
            below = over(below, above, tint);
            // The ground keeps its own alpha, so a soft edge stays soft under whatever is laid on
            // it.
            if (isCutByGround) below = (below & 0xffffff) | alpha << 24;
        }
}

std::shared_ptr<const Pixels> sharedPixels(std::optional<Pixels> pixels) {
    return pixels ? std::make_shared<const Pixels>(std::move(*pixels)) : nullptr;
}

// Heads share their parts, so these are read once, on whichever thread needs them first.
class SmallParts {
public:
    std::shared_ptr<const Pixels> find(const std::string& name) {
        // Held while the file is read, so a second thread that wants the same part waits for it
        // instead of reading it again.
        const std::lock_guard lock(guard);
        const auto [at, isNew] = known.try_emplace(name);
        // A part that could not be read is kept as null and not tried again.
        if (isNew) at->second = sharedPixels(readSkin(name, 1));
        return at->second;
    }

private:
    std::mutex guard;
    std::map<std::string, std::shared_ptr<const Pixels>> known;
};

struct OfHeads {
    const std::shared_ptr<SmallParts> parts = std::make_shared<SmallParts>();    // which a reading thread may outlive
};
}

std::vector<Composition::Part> Composition::partsOf(const std::string& list) {
    std::vector<Part> parts;
    // "a#C24A38+b" gives a with the tint C24A38 and b with white. Without another plus sign, the
    // end is that of the list, and the step beyond it ends the loop.
    for (std::size_t start = 0; start < list.size();) {
        const std::size_t end = std::min(list.find('+', start), list.size());
        const std::string part = list.substr(start, end - start);
        const std::size_t colour = std::min(part.find('#'), part.size());
        parts.push_back({part.substr(0, colour)});
        // Where no hexadecimal digit follows, from_chars leaves the tint white.
        if (colour < part.size())
            std::from_chars(part.data() + colour + 1, part.data() + part.size(), parts.back().tint, 16);
        start = end + 1;
    }
    return parts;
}

PicturePtr Composition::make(const std::string& name) {
    const std::size_t end = name.find(':');
    const Value cut = pictures().skin()["compositions"][name.substr(0, end)];
    return cut ? std::make_shared<Composition>(cut, name.substr(end + 1)) : nullptr;
}

// The width that is seen has to be at least 1, since zoomAndHalvings() divides by it.
Composition::Composition(const Value& cut, const std::string& list)
    : LatePicture(
          {.size = {float(cut["size"][1].number()), float(cut["size"][2].number())}, .ground = Ground::picture}),
      seen{int(cut["seen"][1].integer()), int(cut["seen"][2].integer()), cut["seen"][3].within(1, 1000),
          cut["seen"][4].within(1, 1000)},
      hasGround(cut["hasGround"] == true), parts(partsOf(list)) {
    inked = {0, 0, size.width, size.height};
}

// A head is drawn at half the size of its parts, so the small files have all the pixels that a sharp screen shows.
std::pair<int, int> Composition::zoomAndHalvings() const {
    // Screen pixels for one pixel of the small files. For 50 points that show 100 pixels, a scale
    // of 2 gives 1 and the small files as they are; 3 gives 1.5 and the double ones; 1 gives 0.5
    // and one halving.
    const float needed = float(window().pictureScale()) * size.width / float(seen.width);
    const int zoom = needed > 1 ? 2 : 1;
    return {zoom, needed * 2 <= float(zoom) ? 1 : 0};
}

Composition::Plan Composition::plan() const {
    const auto [zoom, halvings] = zoomAndHalvings();
    Plan plan{.width = seen.width * zoom,
        .height = seen.height * zoom,
        .zoom = zoom,
        .halvings = halvings,
        .isCutByFirst = hasGround,
        .parts = {}};
    for (const Part& part : parts) {
        const Value place = pictures().skin()["pictures"][part.name]["at"];
        // Counted from the corner of the cut: a part at 30 with the cut starting at 10 lies at 20,
        // or at 40 with double files.
        plan.parts.push_back({part.name, (int(place[1].integer()) - seen.left) * zoom,
            (int(place[2].integer()) - seen.top) * zoom, part.tint});
    }
    return plan;
}

Pixels Composition::compose(const Plan& plan, const Find& find) {
    Pixels whole = blankPixels(plan.width, plan.height);
    for (const Plan::Laid& part : plan.parts)
        if (const auto pixels = find(part.name, plan.zoom))
            lay(whole, *pixels, part.left, part.top, part.tint, plan.isCutByFirst && &part != &plan.parts.front());
    return halved(std::move(whole), plan.halvings);
}

Composition::Find Composition::finder() const {
    // Large figures are read anew each time and not kept, and so are the double files of heads.
    if (size.width > largestKept) return [](const auto& name, int zoom) { return sharedPixels(readSkin(name, zoom)); };
    return [parts = process<OfHeads>().parts](const auto& name, int zoom) {
        return zoom > 1 ? sharedPixels(readSkin(name, zoom)) : parts->find(name);
    };
}

Pixels Composition::read() const {
    return compose(plan(), [find = finder()](const std::string& name, int zoom) {
        const auto part = find(name, zoom);
        return part ? part : sharedPixels(skinPixels(name, zoom));    // which tells that it is damaged
    });
}

std::function<std::optional<Pixels>()> Composition::reader() const {
    // The plan is made when reader() is called, not when the function runs, as it needs the window
    // and the skin. With the finder copied too, nothing refers to this object.
    return [plan = plan(), find = finder()]() -> std::optional<Pixels> {
        bool isWhole = true;
        Pixels made = compose(plan, [&](const std::string& name, int zoom) {
            const auto part = find(name, zoom);
            // One missing part spoils the result: nothing is returned rather than a figure without
            // its hat. read() instead falls back on skinPixels() for such a part.
            isWhole = isWhole && part;
            return part;
        });
        return isWhole ? std::optional(std::move(made)) : std::nullopt;
    };
}

float Composition::pixelsAcross() const {
    const auto [zoom, halvings] = zoomAndHalvings();
    // Has to agree with what compose() makes: 100 pixels seen give 200 from double files, or 50
    // after a halving.
    return float(seen.width * zoom) / float(1 << halvings);
}

Region Composition::place(const CardPixels& pixels) const {
    if (size.width <= largestKept) return atlas().add(pixels);
    return {std::make_shared<Texture>(pixels)};
}

#include "ui/legibility.h"

#include "classes/barrage/Barrages.h"
#include "engine/display/Image.h"
#include "engine/display/TextLayout.h"
#include "scene/page/words.h"
#include "topLayer.h"
#include "ui/widgets/ProgressBar.h"
#include "ui/widgets/Toast.h"

#include <span>

namespace {
constexpr Bounds screen{0, 0, contentWidth, contentHeight};

// What is drawn, from the lowest. Texts have the box of their letters, without the air around them.
struct Drawn {
    Bounds box, window;    // what lies outside its window is not shown
    const Text* text;      // none: it is something else
    bool isPanel, isGround;
};

Bounds boxOfLetters(const Text& text) {
    constexpr float narrowLetter = 0.45f, belowLine = 0.08f;
    const TextLayout layout(text.text(), text.style());
    const float size = text.style().size;
    const Bounds around = text.localBounds();
    Bounds box;
    for (const TextLayout::Letter& letter : layout.letters) {
        const float x = around.xMin + letter.x, foot = around.yMin + layout.lines[std::size_t(letter.line)];
        box.add({x, foot - capitalHeight * size});
        box.add({std::min(x + narrowLetter * size, around.xMax), foot + belowLine * size});
    }
    return box;
}

// Toasts and flying words lie above everything, and go by themselves.
bool passesBy(const DisplayObject& object) {
    constexpr float faint = 0.3f;
    return object.alpha < faint || dynamic_cast<const Toast*>(&object) || dynamic_cast<const Barrages*>(&object);
}

void draw(const DisplayPtr& object, const Bounds& window, std::vector<Drawn>& drawn) {
    if (!object->isVisible || passesBy(*object)) return;
    if (const auto* group = dynamic_cast<const Group*>(object.get())) {
        const bool isWindow = dynamic_cast<const Container*>(group);
        const Bounds visible = isWindow ? window.sharedWith(group->contentBounds()) : window;
        for (const DisplayPtr& child : group->children()) draw(child, visible, drawn);
        return;
    }
    const auto* text = dynamic_cast<const Text*>(object.get());
    const bool isImage = dynamic_cast<const Image*>(object.get()), isPanel = dynamic_cast<const Panel*>(object.get());
    const Bounds box = text ? boundsThrough(text->toContent(), boxOfLetters(*text)) : object->contentBounds();
    if (isImage && object->alpha == 1 && box.covers(screen)) drawn.clear();    // it hides all that lies below
    const bool isGround = (isImage || isPanel) && !around<ProgressBar>(*object);
    if (!box.isEmpty()) drawn.push_back({box, window, text, isPanel, isGround});
}

// What a list has scrolled away does not count.
Bounds seenOf(const Drawn& one) { return one.box.sharedWith(one.window); }

bool overlaps(const Bounds& a, const Bounds& b) {
    constexpr float touching = 2;
    const Bounds shared = a.sharedWith(b);
    return shared.xMax - shared.xMin > touching && shared.yMax - shared.yMin > touching;
}

// The panel below a text, none if it stands on a picture.
const Drawn* groundOf(const Drawn& text, const std::vector<Drawn>& drawn) {
    for (const Drawn* below = &text; below-- != drawn.data();)
        if (below->isGround && below->box.height() >= text.text->style().size &&
            seenOf(*below).contains(text.box.middle()))
            return below->isPanel ? below : nullptr;
    return nullptr;
}
}

std::vector<Illegible> illegibleTexts() {
    constexpr Bounds everywhere{-1e6f, -1e6f, 1e6f, 1e6f};
    std::vector<Drawn> drawn;
    for (const DisplayPtr& layer : topLayers()) draw(layer, everywhere, drawn);

    std::vector<Illegible> found;
    for (const Drawn& one : drawn) {
        if (!one.text || !one.window.covers(one.box) || !screen.contains(one.box.middle())) continue;
        const std::span above(&one + 1, drawn.data() + drawn.size());
        if (std::ranges::any_of(above, [&](const Drawn& lid) { return lid.isPanel && seenOf(lid).covers(one.box); }))
            continue;
        const auto say = [&](const std::string& fault) { found.push_back({one.text->text(), fault}); };
        if (one.text->text().ends_with("…")) say("is cut");
        if (one.text->text() == page::common("UNKNOWN_ITEM")) say("stands for a thing without a name");
        if (TextLayout(one.text->text(), one.text->style()).breaksWord) say("has a broken word");
        if (!screen.covers(one.box)) say("leaves the screen");
        if (const Drawn* ground = groundOf(one, drawn); ground && !ground->box.covers(one.box))
            say("leaves its ground");
        for (const Drawn& other : above)
            if (other.text && other.window.covers(other.box) && overlaps(one.box, other.box))
                say("runs into \"" + other.text->text() + "\"");
    }
    return found;
}

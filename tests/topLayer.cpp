/*
 * Finds and reaches what a player can touch on the live stage. topLayers() puts the root's
 * children above the scenes and drops what lies beneath the uppermost covering layer; search() and
 * Place look only at what is left. tapInSight() scrolls its text into the window, taps it and lets
 * settle() run the frames that follow.
 */
#include "topLayer.h"

#include "engine/Loop.h"
#include "engine/display/shapes.h"
#include "scene/SceneManager.h"
#include "scene/activity/ActivityTab.h"
#include "ui/Finger.h"
#include "ui/widgets/ScrollView.h"

#include <algorithm>
#include <cmath>

void settle() {
    for (int frame = 0; frame < 5; frame++) loop().advance(70);
}

bool coversAll(const DisplayPtr& layer) {
    std::vector<std::shared_ptr<Rect>> rects;
    collect(layer, rects);
    // One wide rect is enough; its height is not asked.
    return std::ranges::any_of(rects, [](const auto& rect) { return rect->width() >= contentWidth; });
}

std::vector<DisplayPtr> topLayers() {
    std::vector<DisplayPtr> layers = stage().scenes()->children();
    layers.insert(layers.end(), stage().root()->children().begin(), stage().root()->children().end());
    auto lowest = layers.end();
    // Walks down from the top and stops at the first layer that covers. If none does, it ends at
    // the lowest, and every layer counts as reachable.
    while (lowest != layers.begin() && !coversAll(*--lowest)) {}
    return {lowest, layers.end()};
}

bool scroll(ScrollView& list, float by) {
    const float before = list.contentY();
    const DisplayPtr first = list.content()->children().empty() ? nullptr : list.content()->children().front();
    const float firstY = first ? first->contentBounds().yMin : 0;
    list.scrollTo(before + by);
    // A list may redraw its lines while contentY stays the same, so a first line that was removed
    // or has moved counts as scrolling too.
    return list.contentY() != before || (first && (first->isRemoved() || first->contentBounds().yMin != firstY));
}

bool search(const std::function<bool()>& isFound) {
    constexpr float step = 200;
    constexpr int mostSteps = 2000;
    if (isFound()) return true;
    for (const auto& list : onTop<ScrollView>()) {
        // Scrolling by a positive step goes up. The bound ends the loop for a list that reports
        // movement at every step.
        for (int i = 0; i < mostSteps && scroll(*list, step); i++) {}
        // Asks before each step, so the place where the list comes to rest is looked at as well.
        for (int i = 0; i < mostSteps; i++)
            if (isFound()) return true;
            else if (!scroll(*list, -step)) break;
    }
    return false;
}

std::string reading(const std::vector<std::shared_ptr<Text>>& texts) {
    std::string all;
    for (const auto& text : texts) all += text->text() + " ";
    return all;
}

void bringIntoSight(const DisplayObject& object) {
    auto* list = around<ScrollView>(object);
    if (!list) return;
    constexpr float margin = 8;
    const Bounds window = list->children().front()->contentBounds();
    for (float off = 1; off != 0;) {
        // Measured anew each time, since scrolling may move the object by less than was asked.
        // With a window from 100 to 500 and a middle at 620, off is 492 - 620 = -128.
        const float y = object.contentBounds().middle().y;
        off = std::clamp(y, window.yMin + margin, window.yMax - margin) - y;
        if (std::abs(off) < 1 || !scroll(*list, off)) break;
    }
}

void tapInSight(const Text& text) {
    bringIntoSight(text);
    tap(text);
    settle();
}

bool isAtPalace() {
    // Small things above the scene, which cover nothing, do not count.
    return sceneManager().current() == "scene.placeMap.placeMapScene" && stage().scenes()->children().size() == 1 &&
           std::ranges::none_of(stage().root()->children(), coversAll);
}

bool isTabMarked(const std::string& name) {
    return std::ranges::any_of(onTop<ActivityTab>(), [&name](const std::shared_ptr<ActivityTab>& tab) {
        return !tab->dot->children().empty() && textsIn(*tab).front()->text() == name;
    });
}

namespace {
std::string tabsOnTop() {
    std::string names;
    for (const auto& tab : onTop<ActivityTab>()) names += reading(textsIn(*tab));
    return names;
}
}

// Takes the lowest reachable layer, so there must be one on the stage.
Place::Place() : layer(topLayers().front()), tabs(tabsOnTop()) {}

// Without tabs only the layer itself counts, or any two places without tabs would be taken for the
// same.
bool Place::isOnTop() const { return topLayers().front() == layer || (!tabs.empty() && tabsOnTop() == tabs); }

// What a player can reach on the screen now: the topmost layer that covers it, and what lies above that.
#pragma once
#include "engine/display/Text.h"
#include "ui/shown.h"

#include <functional>
#include <string>
#include <vector>

class ScrollView;

void settle();    // few long frames: replies come, boxes open and close, pages redraw, and the next tap is no double one
void bringIntoSight(const DisplayObject& object);
void tapInSight(const Text& text);
bool isAtPalace();                            // and nothing lies over it
bool isTabMarked(const std::string& name);    // by a red dot

std::vector<DisplayPtr> topLayers();
bool coversAll(const DisplayPtr& layer);
bool scroll(ScrollView& list, float by);              // gives whether other lines may have come
bool search(const std::function<bool()>& isFound);    // scrolls every list from its top to its end, until then
std::string reading(const std::vector<std::shared_ptr<Text>>& texts);

template <class Kind> std::vector<std::shared_ptr<Kind>> onTop() {
    std::vector<std::shared_ptr<Kind>> found;
    for (const DisplayPtr& layer : topLayers()) collect(layer, found);
    return found;
}

template <class Kind> Kind* around(const DisplayObject& object) {
    for (Group* group = object.parent(); group; group = group->parent())
        if (auto* found = dynamic_cast<Kind*>(group)) return found;
    return nullptr;
}

// A page or a box that the player looks at. A page that another one has replaced comes back as a new one, with its tabs.
class Place {
public:
    Place();
    bool isOnTop() const;

private:
    DisplayPtr layer;
    std::string tabs;
};

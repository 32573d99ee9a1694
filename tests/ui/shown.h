// What stands on the screen, by its kind: the lowest first, and nothing that is hidden.
#pragma once
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "ui/Finger.h"

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

// Pushes an object before its children, which keeps the lowest first. A hidden group ends the walk
// there, so its children are left out even when their own isVisible is true.
template <class Kind> void collect(const DisplayPtr& object, std::vector<std::shared_ptr<Kind>>& found) {
    if (!object->isVisible) return;
    if (auto one = std::dynamic_pointer_cast<Kind>(object)) found.push_back(one);
    // A match is searched too, so a Group within a Group is also found.
    if (const auto* group = dynamic_cast<const Group*>(object.get()))
        for (const DisplayPtr& child : group->children()) collect(child, found);
}

template <class Kind> std::vector<std::shared_ptr<Kind>> shown(const GroupPtr& inside = stage().whole()) {
    std::vector<std::shared_ptr<Kind>> found;
    collect<Kind>(inside, found);
    return found;
}

// The name may lack its beginning.
inline std::vector<std::shared_ptr<Image>> shownImages(
    const std::string& file, const GroupPtr& inside = stage().whole()) {
    auto images = shown<Image>(inside);
    // The ending need not begin at a folder: "a.png" also finds "ba.png".
    std::erase_if(images, [&](const auto& image) { return !image->picture().file.ends_with(file); });
    return images;
}

// Compares whole texts, so a word within a longer one does not count.
inline long timesShown(const std::string& text) { return std::ranges::count(shownTexts(), text); }
inline bool isShown(const std::string& text) { return timesShown(text) > 0; }

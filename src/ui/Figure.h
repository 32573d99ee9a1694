// People, as the skin draws them.
#pragma once
#include "engine/display/Group.h"
#include "ui/Face.h"

// In full size, facing right. Its place is its middle.
class Figure : public Group {
public:
    explicit Figure(const Face& face);

    void showSpine() {}    // comes alive, once there are animations of people
    void removeSpine() {}
};
using FigurePtr = std::shared_ptr<Figure>;

GroupPtr portrait(const Face& face, float side = 96, bool hasFrame = true);
// With a name below, on the frame of its rarity.
GroupPtr personCard(const Face& face, const std::string& name, const Value& rarity = {}, const std::string& badge = {});

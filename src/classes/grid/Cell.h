// One cell of the board: what it draws, and what a tap on it opens. What it has started lives in its groups.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/display/Image.h"
#include "value/value.h"

class Sprite;

namespace grid {
inline constexpr float groundLift = 14;    // by which the cells lie above the places that the tables give

struct Cell {
    std::int64_t type = 0;    // a `GRID_TYPE`; an unknown one is blank
    Value themeId;
    Value mapCfgData = {};    // of a cell of the loop its row of the map,
    Value awardInfo = {};     // of one on a secret path its row of awards
    Point ground, offset;     // the decoration's from the ground
    float xScale = 1;         // -1 mirrors the decoration
    Group &scrollview, &viewGroup;

    GroupPtr init() const;                 // the ground
    GroupPtr showDecorate() const;         // null for the types that have none
    GroupPtr showExtraDecorate() const;    // null but for a building

    Point decorationPoint() const { return {ground.x + offset.x, ground.y + offset.y}; }
    Value kind() const;    // its `AffairType`, else 1
    std::string pathOf(const std::string& name, const char* imageKind) const;
};

Value ofTheme(const char* table, const Value& themeId);    // that of theme 1 where the theme has none

// The picture lights up under the finger; `tapped` runs once the touch has ended.
std::shared_ptr<Image> addTouchLight(Group& parent, const std::string& path, Callback<> tapped);
void hearWhileShown(DisplayObject& shown, const std::string& event, std::function<void(const Value&)> run);
// Where the animation's art is absent, the skin's picture stands in. One that plays once removes itself.
enum class Plays { once, always };
std::shared_ptr<Sprite> addEffect(Group& parent, const char* animation, const char* standIn, Plays plays,
    DisplayObject::Blend blend = DisplayObject::Blend::normal);
}

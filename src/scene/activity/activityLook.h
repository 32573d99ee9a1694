// What the screens of the time-limited and of the ranked activities draw alike.
#pragma once
#include "ui/widgets/textFlow.h"
#include "value/value.h"

namespace activityLook {
inline constexpr TextStyle heading{.size = 28, .colour = Colour::heading, .face = TextStyle::title};

Value texts();
float metric(const char* name, int entry = 0);    // of the language; `entry`: of one that is a list

// By `ActivityType`
std::string nameOf(const Value& activityType);
std::string rankingNameOf(const Value& activityType);    // some types rank something else than they count
// A framed cut of the type's scene. Its place is its upper left corner.
GroupPtr addPicture(Group& parent, const Value& activityType, const Bounds& box);

// Where a line stands: which point of it is at the place (0 its left end, 1 its right), and how wide it may be.
struct Spot {
    float x, y, anchorX = 0, room = 0;
};
std::shared_ptr<Text> addLine(Group& parent, const Spot& spot, const std::string& text, const TextStyle& style = {});
// It stays one line: the letters shrink, and at last the longest piece loses its end.
GroupPtr addPieces(Group& parent, const Spot& spot, std::vector<InlinePiece> pieces, TextStyle style = {});
}

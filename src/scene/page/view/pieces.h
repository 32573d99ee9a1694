// The small things of which pages and their boxes are drawn.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/display/Text.h"
#include "scene/page/Row.h"

namespace page {
// No more than so many letters and lines of a text, with "…" for the rest.
std::string clipped(const std::string& text, std::size_t mostLetters, int mostLines = 1);

// Keeps to its room, on one line or on as many as fit into the height. `anchorX` of it stands at the point.
std::shared_ptr<Text> addFitted(
    Group& parent, Point at, float room, const std::string& text, TextStyle style = {}, float anchorX = 0);
std::shared_ptr<Text> addFitted(
    Group& parent, Point at, Size room, const std::string& text, TextStyle style = {}, float anchorX = 0);
// From its upper left corner.
std::shared_ptr<Text> addWrapped(Group& parent, Point at, float room, const std::string& text, TextStyle style = {});

// These stand with their middle at the point.
enum class ItemTap { tellsOfIt, passes };
void addIcon(Group& parent, Point at, float side, const Icon& icon, ItemTap tap = ItemTap::tellsOfIt);
void addButton(Group& parent, Point at, float width, const Action& action, Callback<> pressed);
float heightOf(const Action& action);    // with its cost

// Texts that are equal for things that look alike.
std::string lookOf(const Icon& icon);
std::string lookOf(const Action& action);
template <class... Parts> std::string lookOfAll(const Parts&... parts) { return ((Value(parts).json() + ',') + ...); }
}

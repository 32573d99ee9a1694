// The plain controls that the tools are made of. Places are middles, but a text's is its left edge.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Text.h"
#include "engine/display/TextField.h"

namespace console {
inline constexpr Bounds room{40, 40, 930, 600};    // for what a tab of the console shows

std::shared_ptr<Text> addText(Group& parent, Point at, const std::string& text, float width = 0);
GroupPtr addButton(Group& parent, Point at, const std::string& label, Callback<> pressed, float width = 150);
std::shared_ptr<TextField> addField(Group& parent, Point at, float width, const std::string& label);
std::shared_ptr<TextField> addNumberField(Group& parent, Point at, float width, const std::string& label);
void emptyAt(TextField::Event event, TextField& field);    // whoever touches it begins anew
std::int64_t valueOf(const TextField& field);              // 1 unless its text reads as a number
void swallowTouches(DisplayObject& object);
}

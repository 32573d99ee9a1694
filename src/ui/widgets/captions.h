#pragma once
// Words at a place of a screen, which is their middle.
#include "engine/display/Group.h"
#include "engine/display/Text.h"

std::shared_ptr<Text> addText(Group& parent, Point at, const std::string& text, const TextStyle& style = {});
GroupPtr addRibbon(Group& parent, Point at, const std::string& title);

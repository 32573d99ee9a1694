// Boxes to write in.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/TextField.h"

// A text field over an object of the same parent that shows its ground.
std::shared_ptr<TextField> createCommonInputBox(
    Group& parent, const DisplayObject& imgChat, const TextFieldStyle& style = {});

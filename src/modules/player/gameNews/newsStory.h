// The story of a news as its dialog shows it.
#pragma once
#include "value/value.h"

#include <string>

// Steps {role, content, selection, bg}. Where the player has a choice there are two contents for the two options, and
// the options stand in either order.
Value newsStory(const Value& reply, bool isSecondOptionFirst);

std::string getBgImgPath(const Value& backgroundId);

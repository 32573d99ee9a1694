// The view before which a minister is shown.
#pragma once
#include "value/value.h"

#include <string>

std::string backgroundPicture(const Value& backgroundId);
std::string groundOf(const Value& ministerId);    // as the player has chosen it

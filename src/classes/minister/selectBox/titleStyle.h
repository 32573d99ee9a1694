// How a picker's title is written, so that it fits in every language.
#pragma once
#include "engine/display/Text.h"

TextStyle titleStyle(const std::string& title);

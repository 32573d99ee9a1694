// The frame of a screen without a scene of its own: a title, a way back, and room below.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"

#include <string>

class FullScreen : public Group {
public:
    static constexpr Bounds room{24, 88, 1112, 616};    // for what the screen shows

    // Without `back` it closes by itself.
    explicit FullScreen(const std::string& title, Callback<> back = {});
};

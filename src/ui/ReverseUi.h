// The mirrored layout of languages that are read from right to left.
#pragma once
#include "engine/display/Group.h"
#include "engine/registry.h"

#include <string>

class ReverseUi {
public:
    // Whether that frame is shown mirrored back, since it carries writing.
    bool checkIgnoreImg(const std::string& frameName, const std::string& packName) const;
    void reverseUI(Group& group);    // nothing visible in the normal layout
};
inline ReverseUi& reverseUI() { return module<ReverseUi>(); }

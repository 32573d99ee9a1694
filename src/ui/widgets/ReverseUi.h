// The mirrored layout of languages that are read from right to left. None of the client's languages is.
#pragma once
#include "engine/display/Group.h"
#include "engine/registry.h"

#include <string>

class ReverseUi {
public:
    // Whether that frame would be mirrored back, as it carries writing.
    bool checkIgnoreImg(const std::string& /*frameName*/, const std::string& /*packName*/) const { return false; }
    void reverseUI(Group& /*group*/) {}
};
inline ReverseUi& reverseUI() { return module<ReverseUi>(); }

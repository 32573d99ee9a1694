// Images that are frames of packed sheets.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/Image.h"
#include "engine/registry.h"

using ImagePtr = std::shared_ptr<Image>;

// The language's redirection replaces both, so keep no copy of them.
struct PackImg {
    PackImg();
    std::function<ImagePtr(const GroupPtr& parent, const std::string& packName, const std::string& frameName)> create;
    std::function<void(Image& image, const std::string& packName, const std::string& frameName)> updatePackImg;
};
inline PackImg& packImg() { return module<PackImg>(); }

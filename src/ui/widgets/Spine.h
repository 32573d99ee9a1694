// Skeletal animations.
#pragma once
#include "engine/display/Skeleton.h"
#include "engine/registry.h"

#include <optional>
#include <string>

using SpineAnimation = Skeleton;

struct SpineFiles {
    std::string jsonName, atlasFile;
    std::string preFilePath = {}, preJsonFilePath = {};    // before the atlas and before the skeleton
};

struct SpineResult {
    std::shared_ptr<SpineAnimation> animation;
    int status;    // 0: files are missing
};

// The language's redirection replaces `create`, so keep no copy of it.
struct SpineMaker {
    SpineMaker();
    std::function<SpineResult(SpineFiles)> create;
    std::optional<std::string> spine1ReadFile(const std::string& path) const;    // an atlas
};
inline SpineMaker& spine() { return module<SpineMaker>(); }

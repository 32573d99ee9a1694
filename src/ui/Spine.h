// Skeletal animations.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/registry.h"

#include <string>

class SpineAnimation : public Group {
public:
    void setAnimation(int track, const std::string& name, bool isLoop);
    void addOnCompleteListener(Callback<> listener);
    void play();
    void removeAnimation() { removeSelf(); }
};

struct SpineFiles {
    std::string jsonName, atlasFile;
    std::string preFilePath = {}, preJsonFilePath = {};    // before the atlas and before the skeleton
};

struct SpineResult {
    std::shared_ptr<SpineAnimation> animation;    // an empty one when files are missing
    int status;                                   // 0: files are missing
};

// The language's redirection replaces `create`, so keep no copy of it.
struct SpineMaker {
    SpineMaker();
    std::function<SpineResult(SpineFiles)> create;
    std::optional<std::string> spine1ReadFile(const std::string& path) const;    // an atlas
};
inline SpineMaker& spine() { return module<SpineMaker>(); }

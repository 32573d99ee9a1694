// Skeletal animations. The client has no art of this kind: one shows nothing and ends after its time, so that whatever
// waits for its end goes on.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/registry.h"

#include <optional>
#include <string>

class SpineAnimation : public Group {
public:
    void setAnimation(int track, const std::string& name, bool isLoop);
    void addOnCompleteListener(Callback<> listener) { listeners.push_back(std::move(listener)); }
    void play();
    void removeAnimation() { removeSelf(); }

private:
    std::vector<Callback<>> listeners;    // each time it has run through
    bool isEndless = false;
    Timer::Handle playing;
};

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

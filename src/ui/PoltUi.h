// Plays a dialogue, line by line.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"
#include "engine/registry.h"
#include "value/value.h"

#include <string>

struct Story {
    Value plotCfg;               // lines {role, content}
    Callback<> listener = {};    // at the end
    std::string haveBg = {};    // a picture behind it
    bool notRemove = false;    // stays when it has ended
    std::string tag = {};      // of its transitions
    float width = 0, contentX = 0, fontSize = 22, yOffset = 0;
};

class StoryPlayer : public Group {
public:
    explicit StoryPlayer(Story story);

    void clean() { removeSelf(); }

    bool haveRole = false;      // a figure is shown
    bool roleCanTap = false;    // and may be tapped

private:
    Story story;
};

class PoltUi {
public:
    std::shared_ptr<StoryPlayer> create(Story story);
};
inline PoltUi& poltUi() { return module<PoltUi>(); }

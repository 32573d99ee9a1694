// The tasks of the story, one after another.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class StoryTaskMod : public Module {
public:
    void updateTaskWithActionId(const Value& /*action*/, const Value& /*reply*/) { unbuilt(); }
    void saveStoryTaskTipsStatus() { unbuilt(); }    // the hint of the first task counts as seen
};

inline StoryTaskMod& storyTaskMod() { return module<StoryTaskMod>(); }

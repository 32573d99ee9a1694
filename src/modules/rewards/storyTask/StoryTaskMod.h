// The tasks of the story, one after another, and the shapes that their guide can take as they are finished.
#pragma once
#include "engine/display/geometry.h"
#include "modules/rewards/task/TaskModClass.h"

class StoryTaskMod : public TaskModClass {
public:
    Value getCurrentStoryTask() const { return tbTaskList[1]; }    // none at the end of the story
    // `afterLevelUp` runs when the box of a new level closes, or at once if there is none.
    void finishStoryTask(Point button, Callback<> afterLevelUp, Reply done);

    // The hint of the first task, which each role sees once
    bool getShowStoryTaskTipsFlag() const;
    void saveStoryTaskTipsStatus();

    struct Appearance {
        Value shape, stage;
    };
    Appearance getAiShapeStage() const { return chosen; }
    void updateAiShapeStage(const Value& shape, const Value& stage);    // none leaves it as it is
    Value getlockStage(const Value& shapeId) const;                     // the highest that is open; none while none is
    Value getShapeStageList(const Value& shapeId) const;
    Value getShapeStageList(const Value& shapeId, const Value& stageId) const;    // the one row, or an empty list
    void chooseAiShape(const Value& shapeId, Reply done);
    void chooseAiStage(const Value& stageId, Reply done);

private:
    void init() override;

    Appearance chosen;
};

inline StoryTaskMod& storyTaskMod() { return module<StoryTaskMod>(); }

// The collections of the fishing maps. For each kind of element a map has a chain of steps, each of which asks for so
// many caught there; a map whose chains are all met gives an award of its own.
#pragma once

#include "modules/games/fishGames/Subject.h"

class FishTaskMod : public fishGames::Subject {
public:
    enum class Status { underWay, claimable, done };
    struct ShownStep {
        Value row;
        Status status;
    };

    // {MapId, MapType, Name, tasks} for each map; a task is {MapId, ElementType, ElementId, Count: caught, sort}.
    Value getFishGamesMapTaskData() const;
    static Value getFishGamesMapSubTaskCfg(const Value& mapId, const Value& elementType);
    Value getFishGamesMapTaskElementCount(const Value& mapId, const Value& elementType) const;
    ShownStep getFishGamesMapNowShowTaskCfg(const Value& task) const;
    static bool getFishGamesMapTaskStatus(const Value& task);    // whether the last step is met, claimed or not
    static int getFishGameMapTaskSubMapCompleteNum(const Value& tasks);
    Status getFishGamesMapTaskSubMapCompleteAwardStatus(const Value& map) const;
    bool getFishGamesMapTaskRed(int position = 0) const;    // of the map at that position; 0: of any

    void getFishGamesMapTask(Reply done = {}) { sendAndApply(21330, {}, std::move(done)); }
    // Without a step it claims the award of the map.
    void getFishGamesMapTaskAward(const Value& mapId, const Value& taskId, const Value& elementType, Reply done = {});

private:
    bool canClaim(const Value& map) const;
};

inline FishTaskMod& fishTaskMod() { return module<FishTaskMod>(); }

// How far the player is in the battles of the consorts and at the checkpoints beside the campaign.
#pragma once
#include "modules/Module.h"

#include <utility>

class HaremFightMod : public Module {
public:
    // The consorts' battles
    bool getHaremFightControl() const;    // they are switched on
    Value getHaremFightLevelCfg(const Value& concubineId) const;
    Value getNextLevel(const Value& concubineId) const;    // the row of the first that is not passed; none at the end
    std::pair<Value, Value> getAwardCfg(const Value& concubineId) const;    // the levels passed, and those claimed
    bool getAwardRedStatus(const Value& concubineId) const;
    bool getAllConcubineRedStatus(const Value& concubineId = {}) const;    // she is new; without an id: any is
    void clearNewConsortMarks() const;
    void savePassResult(Callback<> done = {}, Reply failed = {});    // of the battle that was fought
    void getPassAwardList(const Value& concubineId, const Value& levelId, Callback<> done = {});

    // Checkpoints
    Value getPassListOfPlay() const;    // the row of the one that each branch has reached
    Value getCheckPointCfgById(const Value& sceneId, const Value& levelId) const;
    Value getCompleteListOfplay() const;
    bool judgePassCompleted(const Value& checkpointId) const;
    bool isExitUnPassBranch() const;    // there is one
    Value getHadWatchList() const;
    Value getHavntWatchList() const;    // those passed whose story waits
    bool getCheckPointFlag() const { return checkPointFlag; }
    void setCheckPointFlag(bool flag) { checkPointFlag = flag; }
    void branchDungeonSavePassResult(Reply done = {}, Reply failed = {});
    void saveBranchWacthList(Reply done = {});

private:
    void init() override;
    Value recordsOf(const Value& concubineId) const;

    Value battles, checkpoints;
    bool checkPointFlag = true;
};

inline HaremFightMod& haremFightMod() { return module<HaremFightMod>(); }

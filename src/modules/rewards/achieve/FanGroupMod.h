// The milestones of the game's fan community: stages that the number of its fans reaches, each claimed once.
#pragma once
#include "engine/display/geometry.h"
#include "modules/Module.h"

class FanGroupMod : public Module {
public:
    bool checkFbGroupCmeGroupIsOpen() const;
    // It speaks of the reached stage alone.
    bool getFbCmeGroupRedPoint() const { return store["FbCmeGroupRed"] == Value(true); }

    // {FbCmeGroupRed}, and once they were asked for {FansCount, Index: the stage reached, ReceiveIndexList}
    Value getFbCmeGroupData() const { return store; }
    bool checkIsAlreadyTake(const Value& index) const;
    Value getAlreadyTakeMaxRecord() const;    // none before the first claim

    Value getStageDetails() const;
    Value getStageDetails(const Value& index) const;
    Value getNextAimData() const;    // an empty record after the last stage

    void getEnterFnGroupCmeData(Reply done);
    void getFbGroupCmeAward(const Value& index, Reply done, Point button, const Value& awards);    // the reply has none

private:
    void init() override;
    void setRed(bool isRed);

    Value store;
};

inline FanGroupMod& fanGroupMod() { return module<FanGroupMod>(); }

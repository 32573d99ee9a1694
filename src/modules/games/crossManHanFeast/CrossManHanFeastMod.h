// The feast game across servers.
#pragma once
#include "modules/Module.h"
#include "modules/timed/phases.h"
#include "value/unbuilt.h"

class CrossManHanFeastMod : public Module {
public:
    std::int64_t getLvLimitStatus() const { return 15; }    // unbuilt(): the level from which one may take part
    void getMainSceneData(Callback<> /*done*/) { unbuilt(); }
    void syncManHanData(const Value& /*block*/) { unbuilt(); }
    void setManhanInteractionItem(const Value& /*item*/) { unbuilt(); }

    // What the hub asks
    bool checkActivityExist() const { return unbuilt(); }
    Phase getCrossManHanBtnStage() const { return unbuilt(); }
    bool getCrossSetRedStatus() const { return unbuilt(); }
    Value getManHanFeastRoleDate() const { return unbuilt(); }

    // Rankings and their awards
    Value getManHanFeastActiveFuncData() const { return unbuilt(); }
    void getManHanFeastRankAward(int /*ranking*/, Reply done) { done(unbuilt()); }
};

inline CrossManHanFeastMod& crossManHanFeastMod() { return module<CrossManHanFeastMod>(); }

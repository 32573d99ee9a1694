// What members do day by day: build for the alliance, buy in its shop and help with each other's training.
#pragma once
#include "modules/Module.h"

class AllianceHallMod : public Module {
public:
    void buildForAlliance(const Value& buildType, const Value& itemId, Reply done);    // the item that pays, if any
    std::int64_t getBuildType() const;                                                 // 0 before the member has built
    Value getTcAllianceDonate() const;
    Value getAllianceDonate(const Value& buildType) const;

    void allianceBuyItem(
        const Value& shopId, std::int64_t count, const Value& itemType, const Value& itemId, Reply done);
    std::int64_t getBuyNum(const Value& itemId) const;
    Value getItemUnlockLv(const Value& itemId) const;    // the first level of an alliance at which it is sold

    void getAllianceHelpData(Reply done) { send(14903, {}, done); }
    void helpTraining(const Value& helpKind, Reply done) { send(14904, {{"HelpReturnType", helpKind}}, done); }
};

inline AllianceHallMod& allianceHallMod() { return module<AllianceHallMod>(); }

// The player's alliance on the board: its members, their calls for help, its buildings and what these produce.
#pragma once
#include "modules/expeditions/crossMonopoly/MonopolySubject.h"

class MonopolyAllianceMod : public MonopolySubject {
public:
    void getJoinBattleMemberList(Reply done) { send(20004, {}, done); }
    void getMemberPosCfgList(Reply done);
    void updateAlllianceBuff(Reply done = {}) { send(20043, {}, merging(done)); }

    // With a list of the player's own marked foes, those of his allies, and their traps, each with its `Type`.
    enum CallType { foe = 1, trap };
    void getAllianceHelpPort(Reply done);
    enum Report { allCalls = 1, foesOnly, trapsOnly };
    static Value getBattleAndTrapReport(int report, const Value& calls);    // a new list, the newest first

    Value getAllianceBuildLvData(const Value& buildingId = {}) const;    // without an id all of them
    void updateAllianceBuildLvData(const Value& buildingId, const Value& level);
    void getBuildDetails(const Value& buildingId, Reply done = {});

    Value getCurrentMaterialTypeProgress(const Value& materialType) const;
    void updateMaterialTypeProgress(const Value& materialType, const Value& amount);    // adds; 0 begins anew
    void updateMaterialTypeData(
        const Value& materialType, const Value& progress, const Value& total, const Value& finishTimes);
    void getProgressForMaterialProduct(Reply done = {});
    void getMaterialProductAward(const Value& materialType, Reply done = {});

private:
    Value callsIn(const Value& reply) const;
};

inline MonopolyAllianceMod& monopolyAllianceMod() { return module<MonopolyAllianceMod>(); }

// The pass of the rehearsal: stages that are reached by the active value, each with a free and a special award.
#pragma once
#include "modules/expeditions/ministerRehearse/MinisterRehearseMod.h"
#include "modules/timed/EventSubject.h"

class RehearsePassMod : public EventSubject<ministerRehearseMod> {
public:
    static constexpr int unlockId = 2;    // under which the special awards are sold

    static Value rows();
    static std::int64_t getMinisterRehearseActiveValueLevel(const Value& activeValue);
    static Value getMinisterRehearseSpecialAwardlist();    // summed, the most coveted first
    static void setUnlockRehearseSpecialAward();
    void getMinisterRehearseActiveAward(const Value& stageId, Reply done);
};

inline RehearsePassMod& rehearsePassMod() { return module<RehearsePassMod>(); }

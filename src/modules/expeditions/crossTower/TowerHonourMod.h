// Honours that climbers have won, by their number. The player pays respects to them and is rewarded for it.
#pragma once
#include "modules/timed/DailySubject.h"
#include "modules/timed/KeptForEvent.h"

class TowerHonourMod : public DailySubject {
public:
    TowerHonourMod();

    void replaceHonours(const Value& honours);
    void updateHonorAchieve(const Value& honours) { kept->honours.merge(honours); }

    bool checkSelfHonorWorShipStatus() const;    // whether one waits for the player
    Value getNotCompleteHonorAchieve() const;    // those that do, as {number, record}, the highest first
    void getWorShipAwardPort(const Value& taskType, const Value& index, Reply done = {});

private:
    struct Honours {
        Value honours = Value::table();
    };
    void init() override { kept.clear(); }
    Value lastWorshipped() const;

    KeptForEvent<Honours> kept{*this};
};

inline TowerHonourMod& towerHonourMod() { return module<TowerHonourMod>(); }

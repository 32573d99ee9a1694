// The three grounds on which the player searches. Prestige unlocks them.
#pragma once
#include "modules/expeditions/naadam/NaadamSubject.h"

class NaadamPoolMod : public NaadamSubject {
public:
    static constexpr int lastPool = 3;
    enum class Unlock { locked, possible, unlocked, current };
    static std::optional<Unlock> judgeUnlockStatus(int poolId);
    static bool canUnlock();
    static bool checkEventPoolRedPoint();
    static std::int64_t getChangePoolTime();    // when the wait after leaving the last pool ends; 0 once it has

    void unlockSearchPool(int poolId, Reply done);
    void changeSearchPool(int poolId, Reply done);

    void notePrestige() { login->prestigeBefore = role()["PrestigeValue"].integer(); }    // before a fight
    // After a fight or an award: tells of the pool that its prestige has opened.
    void firstShowEventPool(const Value& prestigeBefore = {});

private:
    void init() override { login.clear(); }

    struct Login {
        Value prestigeBefore;
    };
    KeptForEvent<Login> login{*this};
};

inline NaadamPoolMod& naadamPoolMod() { return module<NaadamPoolMod>(); }

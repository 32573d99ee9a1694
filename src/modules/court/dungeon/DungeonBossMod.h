// The levels of the campaign that a boss holds. Ministers attack him, each once and again after a recovery, until he is
// beaten.
#pragma once
#include "modules/Module.h"

class DungeonBossMod : public Module {
public:
    void requestBossData(Callback<> done = {});    // asks the server once a day for each boss
    Value getTbDungeonBoss() const { return boss; }

    void chooseAttackMinister(const Value& request);    // {ministerId}
    Value getCurFightMinister() const;                  // the chosen one, or else the first who may attack
    bool canDispatch(const Value& ministerId) const;
    bool canRecover(const Value& ministerId) const;    // whether he has attacked or not

    // Whoever joins the player after his fall waits in the reply's `newcomers`, a pointer to a `HeldBack`.
    void attackBoss(const Value& ministerId, Reply done = {});
    void recoverMinister(const Value& request, Callback<> done = {});    // {ministerId}; asks the player first

private:
    void init() override { boss = {}; }
    void takeAttack(const Value& reply, const Value& ministerId);

    Value boss, askedAt;
};

inline DungeonBossMod& dungeonBossMod() { return module<DungeonBossMod>(); }

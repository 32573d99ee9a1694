// The world boss, whom all players of the server attack: each minister once, and again after a recovery. The damage earns
// points, which are exchanged for items.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"
#include "modules/session/data/DataMod.h"

class BossMod : public Module {
public:
    // The boss as the server last told it, between `enterBoss` and the next one
    void setBossData(Key field, const Value& value);
    Value getBossData(Key field) const;
    Value getTcBoosExchangeItem() const { return dataMod().getTcData("TcBossExchangeItem"); }
    static Value getPlayerName(const Value& list);    // up to four of its entries, drawn at random

    // Who attacks: the chosen minister, or else the first who may
    Value getDispatchMinister() const;
    Value autoDspatchMinister() const;
    bool canDispatch(const Value& ministerId) const;
    bool canRecover(const Value& ministerId) const;
    bool haveCanRecoverMinister() const;
    Value getFightPower(const Value& ministerId) const;
    void changeDispatchState();    // the minister `id` has attacked

    // What the screen notes
    void setAttackMinister(const Value& ministerId) { login.chosen = ministerId; }
    Value getAttackMinister() const { return login.chosen; }
    void setCanStart(bool flag) { login.canStart = flag; }
    bool getCanStart() const { return login.canStart; }
    bool ifCanStart() const;
    Value id;
    Reply listener;    // gets each reply of a fight or a poll, until the screen takes it away

    // Requests
    void enterBoss(Reply done = {});
    void timedAskBossData();    // "boss_comes" tells of a new one: all ministers can attack him
    void fightToBoss(Reply done = {});
    void exchange(const Value& request, Reply done = {});
    void chooseAttackMinister(const Value& request, Reply done = {});    // {ministerId}
    void recoverMinister(const Value& request, Reply done = {});         // {ministerId}
    void getRankData(Reply done);

private:
    // What begins anew with every login.
    struct Login {
        Value chosen;
        bool canStart = false;
    };
    struct Kept {
        Value boss;
    };

    void init() override;
    void takeAttack(const Value& reply, const Value& attacker);

    Login login;
    KeptForRole<Kept> kept;
};

inline BossMod& bossMod() { return module<BossMod>(); }

// What the player asks of the server in the hunting grounds. The callbacks run only when it agreed.
#pragma once
#include "modules/Module.h"

class HuntRequestMod : public Module {
public:
    // With `failed` a refusal is no toast: its reason goes there, or none if no answer will come.
    void askHuntData(Reply done = {}, Callback<Value> failed = {});
    void askHuntDataQuietly(Reply done);    // nobody sees that it is asked, nor a refusal
    void enterHunt(Reply done = {});
    void getLeaderboardData(const Value& rankType, Reply done = {});
    void getLeaderboardBossKillData(Reply done = {});

    // The noon hunt
    void huntDiscovery(const Value& position, Reply done = {});
    void atkHuntMonster(const Value& ministerId, Reply done = {});
    void getSceneTaskAward(Reply done = {});

    // Ministers
    void recoverMinister(const Value& ministerId, Reply done = {});
    void huntTreatMinisters(Callback<Value> done = {});    // gets what they have learnt: {CfgId, Growth} each

    void exchangeItems(const Value& exchangeType, const Value& shopRow, const Value& count, Reply done = {});

    // The boss of the night
    void atkHuntBoss(const Value& ministerId, Reply done = {});
    void syncBossData(Reply done = {});
    void getBossRankAward(Reply done = {});    // without an award it is called with none, and nothing is asked

private:
    void takeHuntData(const Value& fields, const Reply& done, const Callback<Value>& failed);
    // Most replies bring the player's hunt. `take` runs with it in place, then the callback, then the event.
    void hunt(int action, const Value& fields, Reply take, Reply done, const char* event = nullptr);
};

inline HuntRequestMod& huntRequestMod() { return module<HuntRequestMod>(); }

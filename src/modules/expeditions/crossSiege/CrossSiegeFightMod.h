// The battle map of the cross siege, and the fights against its cities and brigands. The server decides them all.
#pragma once
#include "modules/expeditions/crossSiege/Subject.h"
#include "modules/timed/KeptForEvent.h"

namespace crossSiege {
struct MapLoad {
    bool notLoading = false, keepDamageScore = false;
    Callback<> failed = {};
};
}

class CrossSiegeFightMod : public crossSiege::Subject {
public:
    static constexpr int brigands = -1;    // in the place of a server's id

    // Cities {ServerId, HP, MaxHP, Score, CityIndex}
    Value getSiegeCityList() const { return kept().cities; }
    Value getSeigeCityInfoWithServerId(const Value& serverId) const;
    Value getSeigeCityInfoWithCityIndex(int index) const { return kept().cities[index]; }
    Value getSelfServerCityInfo() const;
    Value getSiegeCityLvWithServerId(const Value& serverId) const;
    void setCityLifeToZero(const Value& serverId) const;

    Value getTodayAtkMinisterList() const;
    Value getTodayAtkMinisterInfo() const { return getTodayAtkMinisterList()[1]; }
    Value battleAt(const Value& serverId) const;    // the fight that goes on there; else none
    Value getCrossSiegeBattleStat() const;          // the one to resume: that against the brigands while there are any
    Value getKillAwardCfg() const;

    // `done` waits for a map that has cities.
    void getCrossSiegeFightData(Reply done, crossSiege::MapLoad how = {});
    void getCrossSiegeFightCityData(const Value& serverId, Reply done);
    void getTargetCityAtkDefRank(const Value& serverId, int fightType, Reply done);
    void crossSiegeRetreat(const Value& serverId, Reply done);

    // A broken city or a fallen defender is told by an event, and `done` does not run.
    void callDefMinister(const Value& serverId, Reply done);
    void callBrigand(Reply done);
    void crossSiegeAtk(const Value& serverId, const Value& ministerId, Reply done);
    void crossSiegeAtkBrigand(const Value& ministerId, const Value& brigandId, Reply done);
    bool getCrossSiegeAtkRequsetFlag() const { return !login->attack.expired(); }

    // Mercenaries
    Value getMercenaryEventId() const;    // the one who may be hired now
    Value getCrossSiegeMercenaryCfg(const Value& id) const;
    void employMercenaryAtk(Reply done) { employ(15737, false, std::move(done)); }
    void employMercenaryAtkBrigand(Reply done) { employ(15744, true, std::move(done)); }
    bool checkShowCrossSiegeCallTipsBox() const { return getMercenaryEventId() && !login->showedCallTips; }
    void setShowCallTipsBoxFlag(bool wasShown) { login->showedCallTips = wasShown; }
    std::int64_t getCrossSiegeAOECount() const;
    void setCrossSiegeAOECount(const Value& count) const;

private:
    struct Login {
        std::weak_ptr<char> attack;    // held by the request that is under way
        bool showedCallTips = false;
    };
    void init() override { login.clear(); }
    void logout() override { login.clear(); }

    static Value targetOf(const Value& serverId);
    static void setLife(const Value& serverId, const Value& life);
    static void takeRanks(const Value& reply, bool keepDamageScore = false);
    static void takeBattle(const Value& serverId, const Value& reply);
    static bool takeBrokenTarget(const Value& serverId, const Value& reply);

    void ask(int action, Value fields, Reply answered, Callback<> lost = {});
    void call(int action, const Value& serverId, Value fields, Reply done);
    void attack(int action, const Value& serverId, Value fields, Reply done);
    void takeAttack(const Value& serverId, const Value& reply) const;
    void takeRefusedAttack(const Value& serverId, const Value& sent, const Value& reply);
    void employ(int action, bool againstBrigands, Reply done);
    void takeStrike(bool againstBrigands, const Value& reply) const;

    KeptForEvent<Login> login{*this};
};

inline CrossSiegeFightMod& crossSiegeFightMod() { return module<CrossSiegeFightMod>(); }

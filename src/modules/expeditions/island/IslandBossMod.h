// The three bosses of the island, which all its players fight together, and the awards for their fall.
#pragma once
#include "modules/expeditions/island/Subject.h"

class IslandBossMod : public island::Subject {
public:
    // By their ids, each {BossId, BossHp, BossMaxHp, KillTime, BossStatus, Damage, OldBossHp} or empty.
    Value getIslandBossData() const { return state->bosses; }
    void setIslandBossData(const Value& changes, const Value& bossId);
    // News of others' blows may overtake one another: only one that lowers the health is taken, and then `taken` runs.
    void pushUpdateBossData(const Value& update, Callback<> taken = {});

    static std::int64_t getBossCleanTime(const Value& killTime);    // seconds for which it is still listed, or -1
    static bool checkBossDataList(const Value& boss);               // whether it is listed
    static Value getBossFightCostVit(const Value& bossId);          // {RemainTime: attacks left, CostCfg, MaxAtkFlag}

    void getBossDialogData(Reply done);
    void atkIslandBoss(const Value& bossId, Reply done, Reply failed = {});
    void getBossRankList(const Value& bossId, Reply done);    // into `BossRankList` of the local record

    // The awards are saved at once. Their boxes come one at a time, and wait while the local `WaitShowAward` is set.
    void getBossAtkAward(Reply done = {}, Reply failed = {});
    bool getMyGetBossAward(const Value& bossId) const { return bool(state->awarded[bossId.integer()]); }
    void resetBossAwardInfo() { state->unshown.clear(); }
    void showBossAwardPopups();
    void forceShowAwardPopups();

private:
    struct State {
        Value bosses = Value::list({Value::table(), Value::table(), Value::table()});
        Value unshown = Value::table(), awarded = Value::table();    // by boss id
        bool isBoxOpen = false;
    };
    void init() override { state.clear(); }
    static bool isForceClosed();
    void takeBlow(const Value& bossId, const Value& reply);

    KeptForEvent<State> state{*this};
};

inline IslandBossMod& islandBossMod() { return module<IslandBossMod>(); }

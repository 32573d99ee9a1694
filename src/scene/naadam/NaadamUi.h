// The boxes of the naadam festival.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/value.h"

class NaadamUi {
public:
    void unlockLotteryBox(int pool, Callback<> closed);    // tells that a search pool can be unlocked
    void showEventPool(int pool, bool isNew = false);      // all of them; a new one is marked
    void lackPopularityPopups(Callback<> onGo, bool isForSecret = false);
    void createTreasure();

    void naadamBossDialog();
    void naadamSecretDialog();
    enum class Tally { killed = 3, escaped = 4 };
    void createBossCalPopups(const Value& tally, Tally kind);
    void createSecretSuccess(const Value& result);

    void createCrossNaadamLeaderboard(int ranking, const Value& reply);
    void createCrossNaadamBossLeaderboard(const Value& reply);
};

inline NaadamUi& naadamUi() { return module<NaadamUi>(); }

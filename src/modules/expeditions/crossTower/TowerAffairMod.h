// Playing the affairs of the tower. The server decides every outcome; `done` gets its reply when that has been taken, and
// the awards in it are saved by then. `failed` follows a refusal or a lost request, and `refresh` goes before it when
// the server says that the affair has changed meanwhile.
#pragma once
#include "modules/timed/DailySubject.h"

class TowerAffairMod : public DailySubject {
public:
    TowerAffairMod();

    // Fights. A marked one is fought by others as a help, and by its owner once more.
    enum FightType { plain = 1, helping = 4, ownMarked = 5 };
    void attackPveNpc(
        const Value& affairId, int fightType, Reply done = {}, Callback<> failed = {}, Callback<> refresh = {});
    void attackPvpPlayer(const Value& affairId, const Value& enemyIndex, int fightType, Reply done = {},
        Callback<> failed = {}, Callback<> refresh = {});
    void refreshPvpPlayer(const Value& affairId, const Value& isForward, Reply done = {});
    void markCrossTowerData(const Value& affairId, const Value& affairClass, Reply done = {}, Callback<> failed = {});
    void takeTowerFightAwardInHelpBox(
        const Value& affairId, Reply done = {}, Callback<> failed = {}, const Value& affairClass = {});

    // Chests and games
    void openCrossTowerChest(const Value& affairId, Reply done = {});
    void getTreasureAwardPort(const Value& affairId, Reply done = {});
    void fingerGuess(const Value& affairId, const Value& isForward, Reply done = {});
    void gamblingStone(const Value& affairId, Reply done = {}, Callback<> failed = {});

    // Buffs, and the traps among them
    void selectCrossTowerBuff(const Value& affairId, Reply done = {});
    void exchangeCrossTowerBuff(const Value& affairId, const Value& buffId, Reply done = {});
    void giveUptCrossTowerBuff(const Value& affairId, Reply done = {});
    void crossTowerUseVitLeaveTrap(const Value& affairId, Reply done = {});
    void helpAlliesLeaveTrap(const Value& affairId, Reply done = {}, Callback<> refresh = {});
    void getAlliesHelpToLeaveTrap(const Value& affairId, Reply done = {});

    // The boss and the secret floor behind him
    void attackPveBoss(
        const Value& affairId, int fightType, Reply done = {}, Callback<> failed = {}, Callback<> refresh = {});
    void getBossKillAwardPort(const Value& affairId, Reply done = {}, Callback<> failed = {});
    void enterBossSecretPort(const Value& affairId, Reply done = {}, Callback<> failed = {});
    void getBossSecretAwardPort(const Value& affairId, const Value& boxIndex, Reply done = {}, Callback<> failed = {});
    void exitBossSecretPort(const Value& affairId, Reply done = {}, Callback<> failed = {});

private:
    void collect(int action, Value fields, Reply done, Callback<> failed = {});          // awards, and the new state
    void step(int action, const Value& affairId, Reply done, Callback<> failed = {});    // the new state alone
    void leaveTrap(int action, const Value& affairId, const Reply& done);
    void unityHandleSelectBuffData(const Value& reply);
};

inline TowerAffairMod& towerAffairMod() { return module<TowerAffairMod>(); }

// The battles for the top ranks, and the battle that is on show: its sides and results stand in the fight record.
#pragma once
#include "modules/expeditions/crossContend/Subject.h"
#include "modules/timed/StarBonus.h"

class ContendFightMod : public crossContend::Subject {
public:
    enum Request { changeOpponent = 18132, buyStamina = 18134 };

    void getCrossContendTopRankData(Callback<> done);    // while `done` runs, the old line-up is still the last one
    void getUpdateCrossContendTopRankDeploy(const Value& ministerIds, Reply done);
    void getCrossContendTopRankBattleData(Reply done) { findOpponent(18133, false, done); }
    void getUpdateCrossContendTopRankData(Reply done) { findOpponent(changeOpponent, true, done); }    // for gold
    void getCrossContendTopRankComfrimBattleData(Reply done);    // fights the opponent on show
    // `done` gets {PlayerList, ResultList, ResultDetailsList, MinisterList, AwardList, awardScore}.
    void getTenCrossContendTopRankComfrimBattleData(Reply done);
    void getCrossContendTopRankBuyVit(Reply done, int count);

    // The line-up
    struct Renewals {
        int added = 0, changed = 0;    // the added are among the changed
    };
    static Renewals getCrossContendSyncNewMinisterList();    // by the last load
    static Value crossContendSortTopRankMinisterList();      // the ids, the strongest first
    static StarBonus getCrossContendStarMinisterAddNum(const Value& ministerId);
    static Value strengthOf(const Value& info);    // an entry of `MinisterInfoList` or `EnemyMinisterInfo`

    struct Battle {
        Value opponent;    // {EnemyMinisterIdList, EnemyMinisterInfo, EnemySrvId, NickName}
        Value ministerIds, ministers;
        Value bouts, result;        // 1 where the attacker won
        bool isDefended = false;    // the opponent attacked: the results are also noted as the player sees them
    };
    static void putOnShow(const Battle& battle);
    // What is left of both sides after a bout. `reversed` swaps the sides, but not the results.
    static Value getCrossContendBattlePower(int bout, bool reversed = false);

private:
    void findOpponent(int action, bool costsGold, Reply done);
    void fight(int action, Value fields, Reply agreed);
    void takeSpoils(const Value& reply) const;
    static void heedDayEnd(const Value& refusal);
};

inline ContendFightMod& contendFightMod() { return module<ContendFightMod>(); }

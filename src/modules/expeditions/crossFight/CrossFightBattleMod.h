// The tournament's matches: enemies, attacks, reports, vitality, and what the battle's replay reads.
#pragma once
#include "modules/expeditions/crossFight/CrossFightSubject.h"
#include "modules/timed/StarBonus.h"

class CrossFightBattleMod : public CrossFightSubject {
public:
    enum Request { changeEnemy = 20604 };

    void gotoSecondScene(Reply done);
    void gotoTeamBattleScene(Reply done);
    void editTeamBattle(const Value& lineUp, Reply done);    // of ids, as lineUps.h has them

    // An encounter: search, perhaps change or pick the enemy, attack.
    void getSearchEnemyData(Reply done);
    void changeAttackEnemy(const Value& choice, Reply done);     // {AffairId}
    void selectActtackEnemy(const Value& choice, Reply done);    // {AffairId, EnemyGradeId}
    void getAttackEnemyData(const Value& attack, Reply done);    // the same with {AtkTeamDataList, IsSave}
    Value getHandleEnemyData(const Value& byGrade = {});         // as a list, which is kept; without a map the kept one

    static constexpr int counterAttackItem = 136;
    void getReportSceneData(const Value& page, Reply done);    // {reportType, limitNum, lastId}
    void useActtackItem(const Value& reportId, Reply done);    // for a counter-attack
    Value getActtackData(const Value& revolt);                 // its target, which becomes the enemy

    // The item is named only to take its count from the reply: {num, itemType, itemId}.
    void crossFightGoldBuyVit(Reply done);
    void useItemRecoverVit(const Value& use, Reply done) { recover(20611, use, {}, done); }
    void useLimitItemRecoverVit(const Value& use, Reply done) { recover(20612, use, itemsId(), done); }
    static Value getCrossFightRecoverVit(int vitId = 1);

    // The replay
    static Value getCrossFightBattleResult(int kind, int team, const Value& reply);    // kind 1: of the team, 2: of all
    struct Member {
        bool isDefender;
        int team, slot;
    };
    Value getCrossFightBattleBloorData(bool atStart, Member member, bool withId) const;    // {full, ratio, id, left}
    std::int64_t getCrossFightBattleIndex() const { return role()["fightIndex"].integer(1); }
    std::int64_t getCrossFightRoundIndex() const { return role()["fightRound"].integer(1); }
    void updateCrossFightBattleIndex(int index) { role().set("fightIndex", index); }
    void updateCrossFightRoundIndex(int index) { role().set("fightRound", index); }

    // Buffs and talents
    void getBuffNewData(Reply done) { ask(20614, withIds(activityId), done); }
    Value getCrossFightBuff() const;    // {showType: 1 the player's, 2 the enemy's; itemId; count}
    Value getBuffCfg(const Value& buffType, const Value& buffId = {}) const;
    Value getCrossFightBuffNum() const;    // by buff type
    StarBonus getCrossFightMinisterAddNum(const Value& ministerId, const Value& among = {}) const;

private:
    void recover(int action, const Value& use, const Value& ofEvent, Reply done);
    void takeAttack(const Value& reply);
};

inline CrossFightBattleMod& crossFightBattleMod() { return module<CrossFightBattleMod>(); }

// Strife in the celadon event: reports of raids on the player and his revenge, and the battles between alliances. Of the
// lists that these requests fetch nothing is kept.
#pragma once
#include "modules/timed/DailySubject.h"

class CeladonBattleMod : public DailySubject {
public:
    CeladonBattleMod();

    // Reports, ten to a page unless they are those of a battle
    void getCrossCeladonReportRecord(int page, const Value& battleId, const Value& reportType, Reply done);
    void fixCrossCeladonReport(const Value& recordId, Reply done = {}, Reply failed = {});
    void getCrossCeladonEnemyReport(Reply done) { send(20515, {}, std::move(done)); }
    void revengeCrossCeladonEnemy(const Value& enemyRid, Reply done = {}, Reply failed = {});
    void getPlayersGardenData(const Value& roleGuid, Reply done);

    // Alliance battles
    void getCrossCeladonBattleAlliesList(Reply done) { send(20526, {}, std::move(done)); }
    void useBattleAlliesToBalltePort(
        const Value& alliesId, const Value& countryId, const Value& battleType, Reply done = {});
    void enterCrossCeladonAlliesBattlePort(Reply done, int isEnemy = 0);
    void getCrossCeladonBattleAlliesPlayerListPort(const Value& battleId, Reply done, int page, int pageSize);
    void attackBattleAiilesPlayerPort(
        const Value& battleId, const Value& rid, Reply done = {}, Callback<> refresh = {});
    void getCrossCeladonAlliesProfit(Reply done = {});
};

inline CeladonBattleMod& celadonBattleMod() { return module<CeladonBattleMod>(); }

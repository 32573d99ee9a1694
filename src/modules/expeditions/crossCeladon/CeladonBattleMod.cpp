/*
 * Requests about raids on the player and about battles between alliances. Plain queries hand the
 * reply straight to `done`. Actions that change the player's state first take what is left of the
 * items paid and the partial event data, prepare the award list where there is one, and raise
 * events for the screen. `done` comes last in each of them, so the caller finds the event already
 * brought up to date.
 */
#include "modules/expeditions/crossCeladon/CeladonBattleMod.h"

#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossCeladon/gains.h"

CeladonBattleMod::CeladonBattleMod() : DailySubject(crossCeladonMod()) {}

void CeladonBattleMod::getCrossCeladonReportRecord(
    int page, const Value& battleId, const Value& reportType, Reply done) {
    send(20513,
        {{"ReportType", reportType}, {"PageSize", battleId ? Value() : 10}, {"Page", page}, {"BattleId", battleId}},
        std::move(done));
}

void CeladonBattleMod::fixCrossCeladonReport(const Value& recordId, Reply done, Reply failed) {
    const auto fixed = [this, done](const Value& reply) {
        takeLeft(reply["RemainItemList"]);
        event.takePartial(reply);
        done(reply);
    };
    send(20514, {{"RecordId", recordId}}, fixed, std::move(failed));
}

void CeladonBattleMod::revengeCrossCeladonEnemy(const Value& enemyRid, Reply done, Reply failed) {
    // Both scores are worked into the fight's awards before `done` runs, since the caller shows
    // the list from the same reply.
    const auto fought = [this, done](const Value& reply) {
        takeLeft(reply["RemainItemList"]);
        crossCeladon::showBothScoresIn(reply, "FightAwardList");
        event.takePartial(reply);
        done(reply);
    };
    play(20516, {{"EnemyRid", enemyRid}}, fought, std::move(failed));
}

void CeladonBattleMod::getPlayersGardenData(const Value& roleGuid, Reply done) {
    send(20562, {{"OneRoleGuid", roleGuid}}, std::move(done));
}

// Declares a battle on another alliance. Unlike the fights here it does not call `takePartial`, so
// the count of battles is raised by hand: 2 becomes 3. The next entry into the view overwrites it
// with the server's `BattleCount`. The count changes before the event is raised, so that a
// listener reading it gets the new number.
void CeladonBattleMod::useBattleAlliesToBalltePort(
    const Value& alliesId, const Value& countryId, const Value& battleType, Reply done) {
    play(20527, {{"DefAlliesId", alliesId}, {"DefCountryId", countryId}, {"BattleType", battleType}},
        [this, done](const Value& reply) {
            takeLeft(reply["RemainItemList"]);
            event.activity().add("BattleCount", 1);
            eventManager().dispatchEvent("allies_battle_enter_red_isvisible");
            done(reply);
        });
}

void CeladonBattleMod::enterCrossCeladonAlliesBattlePort(Reply done, int isEnemy) {
    play(20528, {{"IsEnemy", isEnemy}}, std::move(done));
}

void CeladonBattleMod::getCrossCeladonBattleAlliesPlayerListPort(
    const Value& battleId, Reply done, int page, int pageSize) {
    play(20529, {{"BattleId", battleId}, {"Page", page}, {"PageSize", pageSize}}, std::move(done));
}

// `refresh` runs only for a refusal with `Refresh` 1, which lets the caller fetch the list of
// players again; it gets no data from the refusal. After a fight the vitality event follows
// `takePartial`, because listeners would otherwise draw the old value.
void CeladonBattleMod::attackBattleAiilesPlayerPort(
    const Value& battleId, const Value& rid, Reply done, Callback<> refresh) {
    const auto fought = [this, done](const Value& reply) {
        crossCeladon::showBothScoresIn(reply, "FightAwardList");
        event.takePartial(reply);
        eventManager().dispatchEvent("update_celadon_vit");
        done(reply);
    };
    play(20530, {{"BattleId", battleId}, {"DefRid", rid}}, fought, [refresh](const Value& refusal) {
        if (refusal["Refresh"] == 1) refresh();
    });
}

void CeladonBattleMod::getCrossCeladonAlliesProfit(Reply done) {
    send(20531, {}, [this, done](const Value& reply) {
        event.takePartial(reply);
        done(reply);
    });
}

/*
 * Runs the battles for the top ranks through the fight record, which holds the player's line-up,
 * the opponent and the last results. Finding an opponent puts him on show there, a fight adds its
 * results, and the battle scene then reads each bout with `getCrossContendBattlePower`.
 * `putOnShow` fills the same fields for battles from elsewhere, so only one battle can be on show
 * at a time. Refusals that mean the end of the day go to the top rank scene instead of being shown
 * as a reason.
 */
#include "modules/expeditions/crossContend/ContendFightMod.h"

#include "modules/expeditions/crossContend/tables.h"
#include "modules/ministers/minister/MinisterTalentMod.h"
#include "scene/crossContend/CrossContendTopRank.h"
#include "tools/firstOf.h"

using namespace crossContend;

namespace {
// The reply's fight record, with its opponent put on show.
Value withOpponent(const Value& reply) {
    const Value record = tableOr(reply["ContendFightRole"]);
    // When the reply has a fight record, this changes it in place. That is why `findOpponent` can
    // ignore the result and still route the opponent along with the reply.
    record.set("OldaffairData", record["AffairData"]);
    return record;
}

// Each minister becomes a record with one entry, in the order of the id list, as the order of the
// bouts would be lost in a single table keyed by id.
Value lineUpOf(const Value& opponent) {
    const Value ministers = Value::table();
    for (const Value& id : opponent["EnemyMinisterIdList"].items()) {
        const Value info = opponent["EnemyMinisterInfo"][id.text()];
        ministers.push(Value::record(
            {{id.text(), Value::list({info["Costume"], info["Rank"], info["DestinyWakeLv"], info["BadgeDict"]})}}));
    }
    return ministers;
}

// `PlayerList` and `MinisterList` run in parallel: the same position in both is the same opponent.
Value tenBattlesOf(const Value& reply) {
    const Value players = Value::table(), lineUps = Value::table();
    for (const Value& opponent : reply["AffairDataList"].items()) {
        players.push({{"NickName", opponent["NickName"]}, {"ServerId", opponent["EnemySrvId"]}});
        lineUps.push(lineUpOf(opponent));
    }
    return {{"PlayerList", players}, {"MinisterList", lineUps}, {"ResultList", reply["FightResultList"]},
        {"ResultDetailsList", reply["FightResultDetailsList"]}, {"AwardList", tableOr(reply["AwardList"])},
        {"awardScore", reply["AwardScore"]}};
}

struct Fighter {
    double power, health;
};

Fighter fighterOf(const Value& ids, const Value& infos, int bout) {
    const Value info = infos[ids[bout].text()];
    // `bout` is a position in the id list. A minister without `HP` counts as unhurt, with his
    // whole fight power as health.
    return {ContendFightMod::strengthOf(info).number(), firstOf({info["HP"], info["FightPower"]}).number()};
}
}

void ContendFightMod::getCrossContendTopRankData(Callback<> done) {
    if (!goesOn()) return;
    const auto loaded = [done](const Value& reply) {
        const Value record = withOpponent(reply);
        // The loaded line-up is also kept under names of its own, because `putOnShow` replaces
        // `MinisterIdList` and `MinisterInfoList` with those of a battle.
        record.set("newMinisterIdList", record["MinisterIdList"]);
        record.set("newMinisterInfoList", record["MinisterInfoList"]);
        route(reply);
        done();
        // This has to follow `done`: if the old lists were replaced earlier,
        // `getCrossContendSyncNewMinisterList` would find no difference while `done` runs.
        fightRole().set("oldMinisterIdList", fightRole()["newMinisterIdList"]);
        fightRole().set("oldMinisterInfoList", fightRole()["newMinisterInfoList"]);
    };
    sendHeeding(18130, {}, loaded, [](const Value& refusal) {
        tell("cheatGuideClean");
        showReason(refusal);
    });
}

void ContendFightMod::getUpdateCrossContendTopRankDeploy(const Value& ministerIds, Reply done) {
    ask(18131, {{"MinisterIdList", tableOr(ministerIds).json()}}, [done](const Value& reply) {
        route(reply);
        done(reply);
    });
}

void ContendFightMod::heedDayEnd(const Value& refusal) {
    if (refusal["Stat"] == 100 && refusal["Back"] == 1) crossContendTopRank().dailyCrossContendEnd();
    else showReason(refusal);
}

void ContendFightMod::findOpponent(int action, bool costsGold, Reply done) {
    const auto found = [costsGold, done](const Value& reply) {
        withOpponent(reply);
        route(reply);
        if (costsGold) takeGold(reply);
        done(reply);
    };
    sendHeeding(action, {}, found, heedDayEnd);
}

void ContendFightMod::fight(int action, Value fields, Reply agreed) {
    sendHeeding(action, fields, agreed, [](const Value& refusal) {
        heedDayEnd(refusal);
        tell("update_cross_contend_top_rank_mask_show");
    });
}

void ContendFightMod::takeSpoils(const Value& reply) const {
    if (const Value standing = reply["AllianceRankData"]) crossContendMod().takeAllianceRank(standing);
    save(reply["AwardList"]);
    route(reply);
    tell("update_cross_contend_top_rank_role_info");
}

void ContendFightMod::getCrossContendTopRankComfrimBattleData(Reply done) {
    fight(18137, {}, [this, done](const Value& reply) {
        const Value record = tableOr(reply["ContendFightRole"]);
        // Read before `takeSpoils` routes the reply, which brings the new score. From 120 to 135
        // `AddScore` is 15; if the reply has no score, the old one stands in and it is 0.
        const std::int64_t oldScore = fightRole()["CurScore"].integer();
        // The opponent is carried over from the record on show, so that the battle scene still
        // finds him after routing.
        record.set("OldaffairData", fightRole()["OldaffairData"]);
        record.set("AddScore", record["CurScore"].integer(oldScore) - oldScore);
        record.merge(picked(reply, {"FightResultList", "FightResult", "AwardList"}));
        reply.set("ContendFightRole", record);
        // Clears what an earlier battle left, above all the `my...` results of a defence, which
        // this reply doesn't replace.
        for (const char* last : {"myFightResultList", "myFightResult", "FightResultList", "FightResult", "AwardList"})
            fightRole().set(last, {});
        takeSpoils(reply);
        done(reply);
    });
}

void ContendFightMod::getTenCrossContendTopRankComfrimBattleData(Reply done) {
    fight(18138, {{"Times", 10}}, [this, done](const Value& reply) {
        takeSpoils(reply);
        done(tenBattlesOf(reply));
    });
}

void ContendFightMod::getCrossContendTopRankBuyVit(Reply done, int count) {
    if (!goesOn()) return;
    const auto bought = [done](const Value& reply) {
        crossContendMod().setCrossContendLastRecoverVitTime(
            reply["VitData"]["Remaining"], reply["VitData"]["ChargeAt"]);
        if (const Value times = reply["BuyTimes"]) fightRole().set("BuyVitTimes", times);
        for (const Value& left : reply["RemainItemList"].items()) takeGold(left);
        done(reply);
    };
    sendHeeding(buyStamina, {{"Count", count}}, bought, heedDayEnd);
}

// Compares the last two loads by minister. With 1 and 2 before, 1, 2 and 3 now, and a new power
// for 2, one is added and two are changed. A minister who is gone counts in neither.
ContendFightMod::Renewals ContendFightMod::getCrossContendSyncNewMinisterList() {
    const Value record = fightRole();
    const auto powerIn = [&](const char* infos, const Value& id) { return record[infos][id.text()]["FightPower"]; };
    Renewals renewals;
    for (const Value& id : record["newMinisterIdList"].items()) {
        const bool isAdded = !containsId(record["oldMinisterIdList"], id);
        renewals.added += isAdded;
        renewals.changed += isAdded || powerIn("oldMinisterInfoList", id) != powerIn("newMinisterInfoList", id);
    }
    return renewals;
}

Value ContendFightMod::crossContendSortTopRankMinisterList() {
    const Value infos = fightRole()["MinisterInfoList"], ids = Value::table();
    for (const auto& [id, info] : infos.fields()) {
        if (!info.isTable()) continue;
        // The id is also written into the entry itself, so the fight record changes here although
        // this only seems to read it.
        info.set("MinisterId", id.integer());
        ids.push(id.integer());
    }
    // Both keys are negated to sort downwards: with equal power the higher id comes first, 7
    // before 3.
    sortBy(ids, [&](const Value& id) { return std::pair(-infos[id]["FightPower"].integer(), -id.integer()); });
    return ids;
}

StarBonus ContendFightMod::getCrossContendStarMinisterAddNum(const Value& ministerId) {
    return StarBonus::of(ministerId, fightRole()["SelfTalentBuff"], fightRole()["TeamTalentBuff"]);
}

Value ContendFightMod::strengthOf(const Value& info) {
    return firstOf({info["MinisterFightPower"], info["FightPower"], info["MinisterCombat"]});
}

// The bouts are stored as the attacker's results. If the player was attacked, 1, 0, 1 is also
// noted as 0, 1, 0 for his own view; otherwise the own results are emptied, so that none from an
// earlier defence remain.
void ContendFightMod::putOnShow(const Battle& battle) {
    const auto inverse = [](const Value& result) { return Value(result == 1 ? 0 : 1); };
    const Value ownBouts = Value::table();
    for (const Value& bout : battle.bouts.items()) ownBouts.push(inverse(bout));
    const Value record = fightRole();
    record.set("OldaffairData", battle.opponent);
    record.set("MinisterIdList", battle.ministerIds);
    record.set("MinisterInfoList", battle.ministers);
    record.set("FightResultList", battle.bouts);
    record.set("FightResult", battle.result);
    record.set("myFightResultList", battle.isDefended ? ownBouts : Value());
    record.set("myFightResult", battle.isDefended ? inverse(battle.result) : Value());
    record.set("AwardList", Value::table());
}

Value ContendFightMod::getCrossContendBattlePower(int bout, bool reversed) {
    const Value record = fightRole(), opponent = record["OldaffairData"];
    Fighter mine = fighterOf(record["MinisterIdList"], record["MinisterInfoList"], bout);
    Fighter enemy = fighterOf(opponent["EnemyMinisterIdList"], opponent["EnemyMinisterInfo"], bout);
    // Only the fighters are swapped. The result below is still read as stored, so `reversed` has
    // to fit the side for which a 1 is a win.
    if (reversed) std::swap(mine, enemy);
    // After a win the fighter keeps his health: 300 of a power of 400 gives a scale of 0.75. After
    // a loss the enemy keeps his health less the loser's power: 500 - 300 leaves 200, which is 0.4
    // of a power of 500.
    if (record["FightResultList"][bout] == 1)
        return {{"myLeftPower", mine.health}, {"enemyLeftPower", 0}, {"scaleNum", quotient(mine.health, mine.power)}};
    const double left = enemy.health - mine.power, share = quotient(left, enemy.power);
    return {{"myLeftPower", 0}, {"enemyLeftPower1", left}, {"enemyLeftPower2", left}, {"scaleNum1", share},
        {"scaleNum2", share}};
}

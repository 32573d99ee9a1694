/*
 * Sends the boss requests and folds their replies into kept->boss before anyone is told, so
 * listeners and callbacks read the new state. enterBoss has to come first: it creates the table
 * that polls, fights and the setters need. A fight goes through takeAttack, which updates points
 * and the list of those who attacked.
 */
#include "enum/LEARDERBOARD_TYPE.h"
#include "modules/court/boss/BossMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/quietRequest.h"

#include <algorithm>

// The old boss is dropped before sending, so replies to polls or fights that arrive before this
// answer find no table and leave the state alone.
void BossMod::enterBoss(Reply done) {
    kept->boss = {};
    send(11501, {}, [=, this](const Value& reply) {
        kept->boss = Value::table();
        kept->boss.merge(reply);
        done(reply);
    });
}

// The page asks every few seconds: the player would be told of a refusal as often.
void BossMod::timedAskBossData() {
    askQuietly(life, 11502, {{"notLoading", true}}, [this](const Value& reply) {
        if (!reply || !kept->boss) return;    // `enterBoss` asks for all of it
        // The HP must be read before the merge overwrites it. A rise means a new boss: from 0 to
        // 5000 dispatches "boss_comes", from 5000 to 4200 does not.
        const std::int64_t before = kept->boss["HP"].integer();
        kept->boss.merge(reply);
        listener(reply);
        if (kept->boss["HP"].integer() > before) eventManager().dispatchEvent("boss_comes");
    });
}

void BossMod::fightToBoss(Reply done) {
    // The attacker is taken from the request as sent, because getDispatchMinister may give another
    // minister by the time the reply comes.
    send(11503, {{"MinisterId", getDispatchMinister()}}, [=, this](const Value& reply, const Value& sent) {
        // The gold belongs to the role and is updated even if no boss is kept any more.
        if (const Value gold = reply["GameGold"]) roleMod().updateResource("Golds", gold);
        if (kept->boss) takeAttack(reply, sent["MinisterId"]);
        eventManager().dispatchEvent("boss_fight");
        listener(reply);
        done(reply);
    });
}

// Merges only the fields named here, so the rest of a fight's reply, such as GameGold, stays out
// of the boss table.
void BossMod::takeAttack(const Value& reply, const Value& attacker) {
    const Value boss = kept->boss;
    boss.merge(picked(reply, {"HP", "MaxHP", "RankList", "RankPoint", "SelfRank", "Damage", "HitAward", "LastKill",
                                 "MinisterAttackTime", "AttackPoint"}));
    // Both totals grow by the points earned. A negative total counts as 0 first: -1 and 30 earned
    // make 30, while 50 and 30 make 80.
    if (const Value earned = reply["AttackPoint"])
        for (const char* points : {"Point", "CanUsePoint"})
            boss.set(points, std::max<std::int64_t>(boss[points].integer(), 0) + earned.integer());
    // The canDispatch test keeps a minister who is already listed from being added twice.
    if (attacker && canDispatch(attacker)) boss.make("AttackedMinister").push(attacker);
    // Another may have been chosen meanwhile.
    if (isSameId(boss["AttackMinister"], attacker)) boss.set("AttackMinister", 0);
}

// The request is copied, so the caller's table is not the one sent. The reply gets the ItemCfgId
// that was sent, which lets handlers of "boss_exchange" know what was bought.
void BossMod::exchange(const Value& request, Reply done) {
    send(11505, request.copy(), [=, this](const Value& reply, const Value& sent) {
        if (const Value item = reply["Item"]) itemMod().receive(Value::list({item}));
        if (const Value left = reply["RemainPoint"]) setBossData("CanUsePoint", left);
        if (const Value times = reply["ExchangeTime"]) setBossData("ExchangeTime", times);
        reply.set("ItemCfgId", sent["ItemCfgId"]);
        eventManager().dispatchEvent("boss_exchange", reply);
        done(reply);
    });
}

// The choice is stored from the reply, not from the request, so without an AttackMinister in the
// reply the earlier choice stands.
void BossMod::chooseAttackMinister(const Value& request, Reply done) {
    send(11506, {{"MinisterId", request["ministerId"]}}, [=, this](const Value& reply) {
        if (const Value chosen = reply["AttackMinister"]) setBossData("AttackMinister", chosen);
        done(reply);
    });
}

// The reply's AttackedMinister replaces the whole list; canDispatch then allows whoever is no
// longer in it.
void BossMod::recoverMinister(const Value& request, Reply done) {
    send(11507, {{"MinisterId", request["ministerId"]}}, [=, this](const Value& reply) {
        if (const Value attacked = reply["AttackedMinister"]) setBossData("AttackedMinister", attacked);
        done(reply);
    });
}

void BossMod::getRankData(Reply done) { send(11601, {{"Type", LEARDERBOARD_TYPE::CORPSEPOINT}}, done); }

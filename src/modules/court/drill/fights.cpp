/*
 * Carries a drill fight from its confirmation to its end: other opponents, buffs, morale, single
 * fights and all fights at once. Replies become changes of the minister, the drill status and the
 * battle record, and the order matters, since some steps read what later ones overwrite.
 * Confirming locks the attacker, and a fight reply with `IsFinish` 1 releases him unless he is
 * SAFE. The caller's callback runs after the stores are up to date.
 */
#include "enum/DRILL_STATUS.h"
#include "enum/MINISTER_STATUS.h"
#include "modules/court/drill/DrillMod.h"
#include "modules/court/drill/DrillRequestMod.h"
#include "modules/court/drill/replies.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/session/music/MusicMod.h"

using namespace drill;

namespace {
std::int64_t exploitBonus(const Value& reply) {
    constexpr int exploit = 4;    // the kind of entry; the last one counts
    std::int64_t bonus = 0;
    // Entries are not summed: {4, 10} followed by {4, 25} gives 25, and a list without this kind
    // gives 0.
    for (Value entry : reply["NPCAwardList"].items())
        if (entry[1] == exploit) bonus = entry[2].integer();
    return bonus;
}

// The reply tells new totals, not increments, and a total that is missing leaves the minister's as
// it is. The exploit from the NPC awards is not part of its total and goes on top: 500 with a
// bonus of 20 is passed on as 520.
void takePoints(const Value& ministerId, const Value& reply) {
    if (const Value points = reply["GrowPoint"]) ministerMod().updateMinisterGrowPoint(ministerId, points);
    if (const Value exploit = reply["Exploit"])
        ministerMod().updateMinisterExploit(ministerId, exploit.integer() + exploitBonus(reply));
    if (const Value points = reply["SkillPoint"]) ministerMod().updateMinisterSkillPoint(ministerId, points);
}

// A minister whose status is SAFE keeps it; the release is for the others.
void release(const Value& ministerId) {
    if (ministerMod().getMinisterInfo(ministerId)["Status"] != MINISTER_STATUS::SAFE)
        ministerMod().releaseMinisterDrillStatus(ministerId);
}

// A total that the reply does not tell has not grown.
std::int64_t gain(const Value& total, const Value& before) { return total ? total.integer() - before.integer() : 0; }

// Works out the differences for display by comparing the reply's totals with the minister's
// present ones. It has to run while the minister and the battle record still hold the state from
// before the fight.
void addGains(const Value& ministerId, const Value& reply) {
    const Value minister = ministerMod().getMinisterInfo(ministerId), growth = Value::table();
    for (int type = 1; type <= 4; ++type) growth.push(gain(reply["GrowPoint"][type], minister["GrowPoint"][type]));
    const std::int64_t exploit = gain(reply["Exploit"], minister["Exploit"]);
    // With an exploit of 450 before, 500 in the reply and a bonus of 20, `addExploit` is 50 + 20 =
    // 70. If the reply tells no exploit it is 0, whatever the bonus, which matches takePoints.
    reply.merge({{"oldMinisterNum", drillMod().getBattleRecordInfo("DefMinisterCurrentNum").integer()}, {"addScore", 0},
        {"addSkill", gain(reply["SkillPoint"], minister["SkillPoint"])},
        {"addExploit", reply["Exploit"] ? exploit + exploitBonus(reply) : 0}, {"addGrowPoint", growth}});
}

// There are two ways to win. Either the reply has NPC awards and `AtkWin` is 1, or the drill
// points grew against an enemy whose head id is above 0 or exactly -7. With a head of -3, growing
// points alone are not enough.
bool isVictory(const Value& reply) {
    constexpr int likePlayer = -7;    // unlike the other heads that are not above 0
    if (reply["NPCAwardList"] && reply["AtkWin"] == 1) return true;
    const std::int64_t head = drillMod().getEnemyHeadId().integer();
    return reply["DrllPointIncrease"].number() > 0 && (head > 0 || head == likePlayer);
}
}

void DrillRequestMod::drillConfirmFight(Reply done, const Value& useTrialEdict) {
    send(11702, {{"UseDrillTrialEdict", useTrialEdict}}, [=](const Value& reply) {
        drillMod().setDrillFightStat(DRILL_STATUS::ATTACKING);
        // The battle is stored before beginFight, which asks drillMod for the attacker to lock.
        takeBattle(reply);
        beginFight();
        takeItem(trialEdict, reply);
        done(reply);
        eventManager().dispatchEvent("drill_confirm_fight");
    });
}

void DrillRequestMod::updateFightMinister(Callback<> done) {
    send(changeOpponent, {}, [=, this](const Value& reply) {
        if (const Value time = reply["FreeRefreshTime"]) drillMod().setDrillStatusValue("FreeRefreshTime", time);
        takeGold(reply);
        // What a screen already knew of the opponent goes in first, so that the reply has the last
        // word.
        drillMod().updateEnemyInfo(drillData);
        drillMod().updateEnemyInfo(reply);
        drillMod().updateBattleRecord(reply["DrillBattleRecord"]);
        eventManager().dispatchEvent("drill_info_update");
        done();
    });
}

void DrillRequestMod::updateEnemySelectMinisterList(Callback<> done) {
    send(changeLineUp, {}, [=](const Value& reply) {
        // The enemies are replaced only if the reply brings some; otherwise the present line-up
        // stays.
        if (const Value enemies = reply["DefSelectMinisterList"])
            drillMod().setBattleRecordValue("DefSelectMinisterList", enemies);
        takeGold(reply);
        done();
    });
}

void DrillRequestMod::buyFightBuff(int position, Reply done) {
    send(11706, {{"BuffIndex", position}}, [=](const Value& reply) {
        // The type is kept for later, since it is added to the reply for the callback and the
        // listeners of the event.
        const Value type = drillMod().markBuffBought(position);
        for (const char* field : {"AtkBuff", "AtkHP"})
            if (const Value value = reply[field]) drillMod().setBattleRecordValue(field, value);
        takeGold(reply);
        if (const Value morale = reply["Morale"]) drillMod().setDrillStatusValue("Morale", morale);
        reply.set("BuffType", type);
        done(reply);
        eventManager().dispatchEvent("drill_buy_buff", reply);
    });
}

void DrillRequestMod::drillFight(int enemyPosition, Reply done) {
    // Read when the request is sent, so the server gets the number of enemies that the player had
    // before him.
    const Value total = drillMod().getBattleRecordInfo("DefMinisterCurrentNum");
    send(11707, {{"DefMinisterIndex", enemyPosition}, {"TotalDefMinisters", total}}, [=](const Value& reply) {
        // Attacker and enemy are looked up before takeBattle, which brings the next battle record.
        // Afterwards the position could point at another enemy, and the attacker might no longer
        // be found.
        const Value attacker = drillMod().getAttackerId();
        const Value enemy = drillMod().getBattleRecordInfo("DefSelectMinisterList")[enemyPosition];
        if (const Value drawn = reply["DrawReward"]) drillMod().saveDrillAward(attacker, drawn);
        takePoints(attacker, reply);
        drillMod().takeFightResult(reply);
        if (reply["IsFinish"] == 1) release(attacker);
        takeBattle(reply);
        // Added for the callback and the event, which run when the stored line-up has already
        // moved on.
        reply.set("SelectEnemy", enemy);
        done(reply);
        eventManager().dispatchEvent("drill_fight", reply);
        for (int sound : {2, 17}) musicMod().play("drill", sound);
    });
}

void DrillRequestMod::onekeyDrillFight(const Value& buyBuffs, Reply done) {
    send(11724, {{"BuffBuy", buyBuffs}}, [=](const Value& reply) {
        const Value attacker = drillMod().getAttackerId();
        // Has to come before takePoints, which passes the new totals on to the minister. After it,
        // the comparison would find no growth.
        addGains(attacker, reply);
        takePoints(attacker, reply);
        drillMod().takeFightResult(reply);
        if (reply["IsFinish"] == 1) {
            // The name is taken before takeBattle stores the state after the fight.
            reply.set("ministerName", drillMod().getAttackerName());
            release(attacker);
        }
        takeBattle(reply);
        done(reply);
        // Judged after takeBattle, so the enemy's head id is the one that drillMod holds once the
        // reply is stored.
        eventManager().dispatchEvent(isVictory(reply) ? "drill_onekey_win_fight" : "drill_defeate_fight", reply);
    });
}

void DrillRequestMod::buyMorale(Reply done) {
    send(refillMorale, {}, [done](const Value& reply) {
        takeGold(reply);
        if (const Value morale = reply["Morale"]) drillMod().setDrillStatusValue("Morale", morale);
        done(reply);
    });
}

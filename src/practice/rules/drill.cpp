/*
 * Runs the drill ground, where one minister fights his way through a list of enemies. The rules
 * share the Drill block, and its DrillStat steers them: from 0 `bringNext` goes to STAND_BY once
 * the rest is over, `begin` goes on to ATTACKING, and only then does `fight` work, until the
 * enemies or the health run out. `endBattle` goes back to 0, or to STAND_BY if `beginBattle` had
 * put a waiting opponent into Aside. A won battle pays gold and points, and the points count in
 * the ranking that also supplies the next opponent.
 */
#include "enum/DRILL_STATUS.h"
#include "enum/ITEMTYPE.h"
#include "enum/LEARDERBOARD_TYPE.h"
#include "modules/court/drill/DrillMod.h"
#include "modules/ministers/minister/MinisterTalentMod.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/ministers.h"
#include "practice/people.h"
#include "practice/scores.h"
#include "practice/standings.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>

namespace {
Value ground(const Court& court) { return court.block("Drill"); }

Value boardOf(const Court& court) { return court.state("Rankings")[LEARDERBOARD_TYPE::DRILLGROUND]; }
Value rankingOf(const Court& court) {
    return practiceStandings::among(court, boardOf(court)["Rivals"], boardOf(court)["Score"].integer());
}

// Whoever stands in the ranking is met in turn.
Value nextOpponent(const Court& court) {
    const Value rivals = boardOf(court)["Rivals"];
    // The position of the current opponent is also the step to the next, because lists count from
    // 1. With 3 rivals, position 2 gives 2 % 3 + 1 = 3, and position 3 gives 3 % 3 + 1 = 1, so the
    // round starts over.
    const int before = positionOf(rivals, {{"NickName", ground(court)["DefRoleName"]}});
    const Value next = rivals[before % rivals.size() + 1], name = next["NickName"];
    return {{"DefRoleName", name}, {"DefScore", next["Score"]}, {"DefAllianceName", next["AllianceName"]},
        {"DefDrillRank", positionOf(rankingOf(court)["RankList"], {{"NickName", name}})},
        {"DefHeadId", practicePeople::faceOf(court, name)}};
}

Value withNextOpponent(const Court& court, const Value& reply) {
    if (reply["Stat"].integer() != 0) return reply;
    const Value next = nextOpponent(court);
    for (const Value& record : {reply, ground(court)}) record.merge(next);
    return reply;
}

// What belongs to an opponent who waits.
Value opponentOf(const Value& drill) {
    return picked(
        drill, {"DefRoleName", "DefScore", "DefHeadId", "DefDrillRank", "DefAllianceName", "DrillBattleRecord"});
}

// In turn, as far as they are strong enough and not in seclusion.
Value nextMinister(const Court& court, const Value& last) {
    const Value ministers = court.block("TbMinister"), places = ground(court)["Seclusions"];
    const int before = positionOf(ministers, {{"Id", last}});
    // The search starts behind the last fighter and comes to him at the end. With 4 ministers and
    // the last at position 4, it tries 1, 2, 3 and then 4. Without ministers the loop doesn't run,
    // so nothing is divided by 0.
    for (int ahead = 0; ahead < ministers.size(); ahead++) {
        const Value minister = ministers[(before + ahead) % ministers.size() + 1], id = minister["Id"];
        if (drillMod().checkMinisterDrill(id) && !findRecord(places, {{"MinisterId", id}})) return minister;
    }
    return {};
}

constexpr int veteran = 2, vanguard = 3;    // talents that serve here
bool hasTalent(const Value& ministerId, int talent) {
    return ministerTalentMod().checkMinisterTalentAlreadyActivated(ministerId, talent);
}

// None is the minister of whom the practice files tell.
Value battleOf(const Court& court, const Value& minister) {
    constexpr int headStart = 200;
    // A copy, because fights lower AtkHP and remove enemies, and the next battle has to start from
    // the full record.
    const Value battle = court.state("DrillBattle").copy(), fighter = battle["AtkMinister"];
    if (minister) {
        fighter.set(1, minister["Id"]);
        fighter.set(2, minister["Lv"]);
    }
    if (hasTalent(fighter[1], vanguard)) battle.add("AtkHP", headStart);
    return battle;
}

// A minute after a battle the next minister is ready, and has found an opponent.
void bringNext(const Court& court) {
    // The next minister follows from the fighter in the old battle record, so he has to be found
    // before the merge below replaces it. If the rest lasts until second 1060, a call at 1059
    // still returns and one at 1060 goes on.
    const Value drill = ground(court), next = nextMinister(court, drill["DrillBattleRecord"]["AtkMinister"][1]);
    if (drill["DrillStat"] != 0 || !next || dateToSec(drill["RestsUntil"]) > Court::now()) return;
    drill.merge(nextOpponent(court));
    drill.merge({{"DrillStat", DRILL_STATUS::STAND_BY}, {"DrillBattleRecord", battleOf(court, next)}});
}

const PracticeRule enter(11701, [](Court& court, const Value& fields) {
    bringNext(court);
    return fixedReplies::booked(court, 11701, fields);
});

// What is told of an outlaw who is stronger than others: his ministers, and what he is worth.
Value outlawOf(const Court& court) {
    const Value row = findRecord(court.tables()["TcDrillNPC"], {{"Name", ground(court)["DefRoleName"]}});
    return court.state("DrillOutlaws")[row["Id"]];
}

// The reply is fixed but for its battle, which begins anew. An opponent who waits steps aside until it is over.
template <int action> Value beginBattle(Court& court, const Value& fields) {
    if (ground(court)["DrillStat"] == DRILL_STATUS::ATTACKING) return Court::refusal("Finish your fight first.");
    // Copied before the booking, while the block still holds the opponent who waits. If none does,
    // the empty value replaces whatever Aside held.
    const Value aside =
        ground(court)["DrillStat"] == DRILL_STATUS::STAND_BY ? opponentOf(ground(court)).copy() : Value();
    const Value reply = fixedReplies::booked(court, action, fields),
                battle = battleOf(court, practiceMinisters::find(court, fields["MinisterId"]));
    if (reply["Stat"].integer() != 0) return reply;
    ground(court).set("Aside", aside);
    // The reply and the block are given one and the same battle. The outlaw rule below adds
    // enemies through the reply's record alone, while `fight` reads them from the block, so the
    // two have to stay one record.
    for (const Value& record : {reply, ground(court)}) record.set("DrillBattleRecord", battle);
    return reply;
}
const PracticeRule ofPlayer(11713, beginBattle<11713>);
const PracticeRule ofOutlaw(11715, [](Court& court, const Value& fields) {
    const Value reply = beginBattle<11715>(court, fields), battle = reply["DrillBattleRecord"];
    // Copied, as `fight` removes beaten enemies from the battle's list and would otherwise use up
    // the outlaw's own.
    if (battle) battle.merge(picked(outlawOf(court), {"DefSelectMinisterList"}).copy());
    return reply;
});
const PracticeRule byToken(11712,
    [](Court& court, const Value& fields) { return withNextOpponent(court, beginBattle<11712>(court, fields)); });

const PracticeRule otherOpponent(11703, [](Court& court, const Value& fields) {
    return withNextOpponent(court, fixedReplies::booked(court, 11703, fields));
});

// Those who step back may be called again later.
const PracticeRule otherEnemies(11704, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 11704, fields), reserves = court.state("DrillReserves"),
                enemies = ground(court)["DrillBattleRecord"]["DefSelectMinisterList"];
    if (reply["Stat"].integer() != 0) return reply;
    // An enemy joins the reserves before the first of them is called, so there is always one to
    // call. Enemies A, B and reserves C, D become enemies C, D and reserves A, B. With C alone in
    // reserve, A comes back in B's place.
    for (int position = 1; position <= enemies.size(); ++position) {
        reserves.push(enemies[position]);
        enemies.set(position, reserves[1]);
        reserves.remove(1);
    }
    reply.set("DefSelectMinisterList", enemies);
    return reply;
});

// A trial edict heals the minister before his first fight.
const PracticeRule begin(11702, [](Court& court, const Value& fields) -> Value {
    constexpr int edict = 58, healing = 400;
    bringNext(court);    // for the mark, which asks without a visit
    if (ground(court)["DrillStat"] != DRILL_STATUS::STAND_BY) return Court::refusal("No opponent stands there.");
    const Value reply = Value::table();
    if (fields["UseDrillTrialEdict"] == 1) {
        const auto left = court.take(ITEMTYPE::SPECIAL_ITEM, edict, 1);
        if (!left) return Court::refusal("You don't have enough for this.");
        ground(court)["DrillBattleRecord"].add("AtkHP", healing);
        reply.set("RemainCount", *left);
    }
    ground(court).set("DrillStat", DRILL_STATUS::ATTACKING);
    reply.merge(picked(ground(court), {"DrillStatus", "DrillBattleRecord"}));
    return reply;
});

const PracticeRule buyMorale(11716, [](Court& court, const Value& fields) -> Value {
    const Value limit = findRecord(court.tables()["ConfigEnvSet"], {{"EnvKey", "TodayDrillMaxMorale"}})["EnvValue"];
    if (ground(court)["DrillStatus"]["Morale"].integer() >= limit.integer())
        return Court::refusal("Your morale can't rise any more.");
    return fixedReplies::booked(court, 11716, fields);
});

Value buyBoost(const Court& court, const Value& position) {
    const Value battle = ground(court)["DrillBattleRecord"], status = ground(court)["DrillStatus"];
    const Value offer = battle["AtkSelectBuff"][position];
    const std::int64_t price = offer[3].integer();
    // offer[1] turns 1 when the offer is bought, and `fight` sets it back, so it can be bought
    // once before each fight. With morale 30, a price of 20 in offer[3] leaves 10, and offer[5]
    // goes to AtkHP.
    if (offer[1] != 0 || price > status["Morale"].integer()) return Court::refusal("You don't have enough morale.");
    offer.set(1, 1);
    return {{"AtkHP", battle.add("AtkHP", offer[5].integer())}, {"Morale", status.add("Morale", -price)}};
}
const PracticeRule boost(11706, [](Court& court, const Value& fields) { return buyBoost(court, fields["BuffIndex"]); });

// What a minister has learned for the drill ground, beyond the levels that everybody has.
std::int64_t skillOf(const Court& court, const Value& id) {
    std::int64_t levels = 0;
    for (const Value& level : practiceMinisters::find(court, id)["DrillSkill"].items()) levels += level.integer() - 1;
    return levels;
}

void endBattle(const Court& court) {
    const int pause = hasTalent(ground(court)["DrillBattleRecord"]["AtkMinister"][1], veteran) ? 30 : 60;
    const Value aside = ground(court)["Aside"];
    ground(court).set("RestsUntil", secToDate(Court::now() + pause));
    ground(court).merge(tableOr(aside));
    // With nobody aside the finished battle record stays, and `bringNext` reads from it whose turn
    // is next. An opponent from aside stands by at once, whatever RestsUntil says. The pause is
    // worked out above because his record replaces that of the minister who has just fought.
    ground(court).merge({{"DrillStat", aside ? DRILL_STATUS::STAND_BY : 0}});
    ground(court).set("Aside", {});
}

// An enemy takes ten of health for each of his levels, but less from a skilled minister. Each one beaten earns merit.
Value fight(const Court& court, const Value& position) {
    // The outlaw is looked up by the opponent's name, which `endBattle` may change before the
    // prize is paid, so he has to be fetched here.
    const Value battle = ground(court)["DrillBattleRecord"], enemies = battle["DefSelectMinisterList"],
                outlaw = outlawOf(court);
    if (ground(court)["DrillStat"] != DRILL_STATUS::ATTACKING || !enemies[position])
        return Court::refusal("No enemy stands there.");
    // Level 12 against a skill of 15 hurts 120 - 15 = 105. Level 1 against 14 would give -4, which
    // is held at 0 so that no fight heals. Health has to stay above 0: with 105 left, the first of
    // these is a defeat, with 106 a win.
    const std::int64_t hurt = 10 * enemies[position][2].integer() - skillOf(court, battle["AtkMinister"][1]);
    const bool isWon = battle.add("AtkHP", -std::max<std::int64_t>(hurt, 0)).integer() > 0;
    if (isWon) enemies.remove(position.within(1, enemies.size()));
    battle.set("DefMinisterCurrentNum", enemies.size());
    for (const Value& offer : battle["AtkSelectBuff"].items()) offer.set(1, 0);

    const bool isOver = !isWon || enemies.size() == 0;
    // Picked before `endBattle`, which may put another opponent's record into the block.
    const Value reply = picked(ground(court), {"DrillStatus", "DrillBattleRecord"});
    reply.merge({{"AtkWin", int(isWon)}, {"IsFinish", int(isOver)}});
    constexpr int merit = 5;
    if (const Value minister = practiceMinisters::find(court, battle["AtkMinister"][1]); isWon && minister)
        reply.set("Exploit", minister.add("Exploit", merit));
    if (isOver) endBattle(court);
    if (isOver && isWon) {
        constexpr int award = 3, drillRanking = 24;    // the kind of entry; that of the activity
        const std::int64_t points = outlaw["Points"].integer(6), prize = outlaw["Gold"].integer(15);
        const Value gold = court.give(Value::list({Value::list({ITEMTYPE::GAME_GOLD, 0, prize})}))[1];
        reply.merge({{"DrllPointIncrease", points}, {"NPCAwardList", Value::list({Value::list({award, gold})})}});
        practiceScores::addToBoard(court, LEARDERBOARD_TYPE::DRILLGROUND, points);
        // Set after the points have been added, as `rankingOf` works with the score of the moment.
        ground(court).set("DrillRank", rankingOf(court)["Rank"]);
        reply.merge(picked(ground(court), {"DrillRank"}));
        practiceScores::addToRanking(court, drillRanking, points);
    }
    return reply;
}

const PracticeRule fightOne(
    11707, [](Court& court, const Value& fields) { return fight(court, fields["DefMinisterIndex"]); });

// The first boost is bought before each fight, as long as there is morale for it.
const PracticeRule fightAll(11724, [](Court& court, const Value& fields) {
    Value reply;
    do {
        if (fields["BuffBuy"] == 1) buyBoost(court, 1);
        // Position 1 is enough, since a beaten enemy leaves the list and the next moves up. A
        // defeat ends the battle, so three enemies take three rounds at most. A boost that was
        // refused doesn't stop the fight.
        reply = fight(court, 1);
    } while (reply["IsFinish"] == 0);
    return reply;
});
}

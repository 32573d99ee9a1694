/*
 * Answers what several daily events ask alike, about teams, fights, passes and goals, with an
 * Event naming the block of the account and the server tables to use. Teams are kept as places in
 * the list that strongest makes, and membersOf turns them into ministers for fight and
 * noteTalents. A claim is first noted in the player's record by claimRows or reachedSteps, then
 * givenFor gives the gathered awards, or refuses if there are none. After a lost fight,
 * payForDefeat takes the stamina and passes the damage on to the guards through wound.
 */
#include "practice/dailyEvents.h"

#include "modules/timed/Achievements.h"
#include "practice/attacks.h"
#include "practice/ministers.h"
#include "practice/vitality.h"
#include "value/lists.h"

namespace practiceDaily {
namespace {
Value givenFor(Court& court, const Value& awards, const Value& fields, const Value& reply) {
    if (awards.size() == 0) return Court::refusal("There is nothing to claim.");
    reply.set("AwardList", court.give(awards, fields["ActivityId"]));
    return reply;
}
}

Value strongest(const Court& court, const Event& event) {
    const Value roster = joined({court.block("TbMinister")}), top = Value::table();
    // The highest power comes first, and equal powers go by the lower Id, so that the order is
    // settled. With powers 500 (Id 7), 900 (Id 3) and 500 (Id 2) and a topCount of 2, the list is
    // Id 3, then Id 2.
    sortBy(roster, [](const Value& one) { return std::pair(-one["FightPower"].integer(), one["Id"].integer()); });
    for (int place = 1; place <= event.topCount && roster[place]; place++)
        top.push({{"MinisterId", roster[place]["Id"]}, {"FightPower", roster[place]["FightPower"]}});
    return top;
}

namespace {
Value membersOf(const Court& court, const Event& event, Key team) {
    const Value top = strongest(court, event), ids = Value::table();
    // The record holds places, not Ids: with Ids 3 and 2 on top, the team {2, 1} is Ids 2 and 3. A
    // place beyond the list is left out, so there may be fewer Ids than places.
    for (const Value& place : court.block(event.ownRecord)[team].items())
        if (const Value one = top[place]) ids.push(one["MinisterId"]);
    return ids;
}
}

Value noteTalents(const Court& court, const Event& event) {
    const Value own = court.block(event.ownRecord), noted = Value::record({});
    for (const auto& [team, prefix] : event.talents) {
        const Value ids = membersOf(court, event, team);
        for (const auto& [name, multipliers] : practiceMinisters::starTalents(ids, event.activityType).fields())
            noted.set(prefix + name.text(), multipliers);
    }
    own.merge(noted);
    return noted;
}

Value fight(const Court& court, const Event& event, Key team, std::int64_t foe, double bonus) {
    using namespace practiceAttack;
    const Value ids = membersOf(court, event, team), standing = Value::table(), damage = Value::table(),
                fighters = Value::table();
    const Strengths own = strengthened(powersOf(court, ids), ids, event.activityType, bonus);
    const Battle result = battle(own, foe);
    std::int64_t before = 0;
    // At least 1, as a team without strength would divide by zero.
    const double all = double(std::max<std::int64_t>(sum(own), 1));
    // Shares are differences of running totals, so that rounding each of them cannot change their
    // sum. Strengths 30 and 10 against a loss of 100 give 75 - 0 and 100 - 75, so 75 and 25.
    const auto dealtBy = [&](std::int64_t strength) {
        return saturated(double(result.foeLost) * double(strength) / all);
    };
    for (std::size_t at = 0; at < own.size(); at++) {
        standing.push(int(result.left[at] > 0));
        damage.push(dealtBy(before + own[at]) - dealtBy(before));
        // `own` counts from 0 and `ids` from 1, and both must keep the same order.
        fighters.push({{"MinisterId", ids[int(at) + 1]}, {"FightPower", own[at]}});
        before += own[at];
    }
    return {{"FightResult", int(result.isWon)}, {"FightResultList", standing}, {"TotalDamage", damage},
        {"AtkMinisterInfo", fighters}};
}

std::int64_t damageOf(const Value& fight) {
    std::int64_t all = 0;
    for (const Value& part : fight["TotalDamage"].items()) all += part.integer();
    return all;
}

std::int64_t healthOfGuards(const Value& content) {
    const Value kinds = content["NpcRankList"], guards = content["NpcInfo"];    // without kinds each has his own entry
    std::int64_t health = 0;
    if (!kinds)
        for (const Value& guard : guards.items()) health += guard["HP"].integer();
    // A kind counts as often as it is listed: kinds 1, 1 and 2, with HP 100 for kind 1 and 200 for
    // kind 2, make 400.
    for (const Value& kind : kinds.items()) health += guards[kind]["HP"].integer();
    return health;
}

void wound(const Value& content, std::int64_t damage) {
    // Each entry loses the same share of its HP, which also comes out right for a kind that is
    // listed twice. If two guards share an entry of 100 and a third has 200, damage of 100 is a
    // quarter of 400: the entries fall to 75 and 150, and the sum to 300.
    const double lost = double(damage) / double(std::max<std::int64_t>(healthOfGuards(content), 1));
    for (const Value& guard : content["NpcInfo"].items()) guard.add("HP", -saturated(guard["HP"].number() * lost));
}

bool payForDefeat(const Value& own, const Value& content, const Value& battle) {
    const bool isPaid = practiceVitality::spend(own);
    if (isPaid) wound(content, damageOf(battle));
    else battle.set("TotalDamage", Value::list({0, 0, 0, 0, 0}));
    return isPaid;
}

Value claimRows(const Value& own, const Pass& pass, const Value& stageId) {
    Value awards = Value::table();
    const auto claim = [&](const Value& row, const char* claimed, const char* track) {
        // Each track has its own list of claims, so a row whose free awards are gone can still pay
        // the special ones after a later unlock.
        if (containsId(own[claimed], row["StageId"])) return;
        own.make(claimed).push(row["StageId"]);
        awards = joined({awards, row[track]});
    };
    for (const Value& row : pass.rows.items()) {
        // An unlock equal to everyRowUnlock opens each row, whatever the value. Otherwise a value
        // of 30 reaches thresholds 10 and 20, but not 40.
        const bool isReached = pass.unlock == pass.everyRowUnlock || pass.value >= row[pass.threshold].integer();
        if (!isReached || (stageId && stageId != row["StageId"])) continue;
        claim(row, pass.freeClaims, "FreeAwardList");
        if (pass.unlock.integer() != 0) claim(row, pass.specialClaims, "SpecialAwardList");
    }
    return awards;
}

Value claimPass(Court& court, const Event& event, const Value& fields) {
    const Value own = court.block(event.ownRecord);
    const Pass pass{court.serverTables()[event.passTable], own[event.passValue].integer(), own["RechargeUnlockType"],
        event.everyRowUnlock};
    // The claims must be noted before `picked` reads the status lists, as the reply tells them
    // with the new rows.
    const Value awards = claimRows(own, pass, fields["StageId"]);
    return givenFor(court, awards, fields, picked(own, {"ActiveFreeAwardStatus", "ActiveSpecialAwardStatus"}));
}

Value tellProgress(Court& court, const Event& event) {
    const auto listOf = [own = court.block(event.ownRecord)](const char* counter) {
        return Value::list({Value{{"TaskType", 1}, {"AchieveData", own[counter]}}});
    };
    return {{"PersonalAchieveList", listOf("VitUseCount")}, {"AlliesAchieveList", listOf("AlliesScore")}};
}

Value reachedSteps(const Value& row, const Value& progress, const Value& claimed, const Value& index) {
    const Achievements achievements{{}, progress, claimed};
    Value awards = Value::table();
    // Each round raises the claimed count, which is also the place of the award, so steps are paid
    // in order. With 1 claimed and 3 reached, no index pays steps 2 and 3; index 2 pays step 2 and
    // stops, as 3 would be next; index 3 pays nothing.
    while (achievements.stateOf(row) == StepState::claimable &&
           (!index || index == achievements.claimedOf(row["TaskType"]) + 1))
        awards = joined({awards, row["AwardList"][claimed.add(row["TaskType"].text(), 1)]});
    return awards;
}

Value claimSteps(Court& court, const Event& event, const Value& fields) {
    const bool isOwn = fields["AchieveType"] == 1;
    const Value own = court.block(event.ownRecord),
                claimed = own.make(isOwn ? "PersonAchieveStatus" : "AlliesAchieveStatus");
    const Value row = findRecord(
        court.serverTables()[event.achievementTable], {{"TaskClass", isOwn ? event.ownClass : event.alliedClass}});
    // Read through tellProgress, so that steps are claimed by the same numbers the player is told.
    const Value progress = tellProgress(court, event)[isOwn ? "PersonalAchieveList" : "AlliesAchieveList"];
    const Value awards = reachedSteps(row, progress, claimed, fields["Index"]);
    return givenFor(court, awards, fields,
        {{"PersonalAchieveStatus", own["PersonAchieveStatus"]}, {"AlliesAchieveStatus", own["AlliesAchieveStatus"]}});
}

Value deploy(Court& court, const Event& event, const Value& fields) {
    const Value proposal = Value::parse(fields["MinisterList"].text()), teams = Value::table();
    int at = 0;
    for (const char* team : event.teams) teams.set(team, proposal[++at]);
    // The teams must be in the record first, because noteTalents reads them from there.
    court.block(event.ownRecord).merge(teams);
    teams.merge(noteTalents(court, event));
    return teams;
}
}

// The battles of the city siege and what they bring. Every attack hits, and brigands come when the first city has fallen. As
// the siege may be over after one battle, its chests count for all days.
#include "enum/CROSS_SIEGE_STATUS.h"
#include "modules/expeditions/crossSiege/periods.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/rules/siege.h"
#include "practice/standings.h"
#include "tools/lists.h"
#include "tools/time.h"

#include <algorithm>

using namespace practiceSiege;

namespace {
constexpr int targetBroken = 15;

// None while a battle is fought.
Value whyNoBattle(const Court& court) {
    // The award period has its own answer, so it is asked before the kind of period. A null result
    // means that the caller may go on.
    const Value period = siege(court)["ActivityPeriod"];
    if (period == CROSS_SIEGE_STATUS::AWARD) return Court::refusal("This event has ended.");
    const bool isOn = crossSiege::periodOf(period).kind == crossSiege::Period::battle;
    return isOn ? Value() : Court::refusal("No battle is being fought now.");
}

// The awards of the rankings wait from now on.
const PracticeEnd lastDay("siegeDamage", [](const Court& court) {
    const Value scene = court.block("SiegeScene"), waits = scene.make("AwardStatus");
    siege(court).set("ActivityPeriod", CROSS_SIEGE_STATUS::AWARD);
    // The score award waits for everyone, while those for damage and donations wait only if the
    // player has earned some.
    waits.merge({{"ScoreStatus", 1}, {"DamageStatus", int(scene["DamageScore"].integer() > 0)},
        {"DonateStatus", int(scene["DonateScore"].integer() > 0)}});
});

// What the player has taken from each city.
Value struck(const Court& court) { return court.state("SiegeStrikes"); }

const PracticeRule rankFighters(15735, [](Court& court, const Value& fields) {
    constexpr int attackers = 1;
    const Value reply = fixedReplies::booked(court, 15735, fields);
    // The player's own damage to this city is placed among the attackers only; other lists stay as
    // booked.
    if (fields["FightType"] == attackers)
        reply.merge(
            practiceStandings::among(court, reply["RankList"], struck(court)[fields["DefServerId"].text()].integer()));
    return reply;
});

// It counts for the player's server, too, whose score the battlefield shows.
void countDamage(const Court& court, std::int64_t damage, const Value& reply) {
    // The addition gives back the new total. It must come before the rank, which is told from the
    // damage.
    reply.set("RoleScore", court.block("SiegeScene").add("DamageScore", damage));
    reply.set("RoleRank", practiceStandings::tell(court, "siegeDamage")["Rank"]);
    findById(court.block("SiegeMap")["Citys"], "ServerId", ownServer).add("Score", damage);
    goOn(court);
}

// Tells the harm, which is no more than the wall has left.
std::int64_t strike(const Court& court, const Value& city, const Value& power, const Value& reply) {
    // A power of 1500 against 400 left does 400, so the wall stops at 0 and the score does not
    // count the excess.
    const std::int64_t damage = std::min(power.integer(), city["HP"].integer());
    city.add("HP", -damage);
    struck(court).add(city["ServerId"].text(), damage);
    // Only the first city to fall opens the chest and brings the brigands. Later ones find the
    // chest broken and do not reset them.
    if (const Value map = court.block("SiegeMap"); city["HP"] == 0 && map["BreakChest"] == 0)
        map.merge({{"BreakChest", 1},
            {"BrigandCityInfo", {{"CreateTime", secToDate(Court::now())}, {"HP", 500}, {"MaxHP", 500}}}});
    countDamage(court, damage, reply);
    return damage;
}

const PracticeRule attack(15733, [](Court& court, const Value& fields) -> Value {
    const Value map = court.block("SiegeMap"), city = findById(map["Citys"], "ServerId", fields["DefServerId"]);
    // The checks that change nothing come first, so that a refused attack costs the minister no
    // stamina.
    if (const Value refusal = whyNoBattle(court)) return refusal;
    if (city["HP"].integer() == 0) return {{"Stat", targetBroken}};
    if (!isSameId(map["CrossSiegeBattleStat"]["DefServerId"], city["ServerId"]))
        return Court::refusal("Call a defender first.");
    // Takes one point, and no minister comes back when there is none to take.
    const Value attacker = changeVitality(court, fields["MinisterId"], -1);
    if (!attacker) return Court::refusal("This minister has no stamina left.");
    const Value reply = fixedReplies::booked(court, 15733, fields);
    strike(court, city, attacker["FightPower"], reply);
    // Noted after each attack of a minister and removed again by hiring.
    map["CrossSiegeBattleStat"].set("MercenaryEvent", Value::list({1}));
    // Filled in after the blow, so the city shows what its wall has left.
    reply.merge({{"AtkMinister", attacker}, {"DefCity", city}, {"CrossSiegeBattleStat", map["CrossSiegeBattleStat"]}});
    return reply;
});

const PracticeRule attackBrigands(15743, [](Court& court, const Value& fields) -> Value {
    const std::int64_t strength = strengthOfBrigands(court);
    if (const Value refusal = whyNoBattle(court)) return refusal;
    // Beaten brigands are answered with a status, like a fallen city, and no stamina is spent.
    if (strength == 0) return {{"Stat", targetBroken}};
    const Value attacker = changeVitality(court, fields["MinisterId"], -1);
    if (!attacker) return Court::refusal("This minister has no stamina left.");
    const Value reply = fixedReplies::booked(court, 15743, fields);
    // Their whole strength counts as damage at one blow. It goes to the scores directly and not
    // through a strike, as no city loses any wall by it.
    countDamage(court, strength, reply);
    reply.set("AtkMinister", attacker);
    return reply;
});

const PracticeRule hireAgainstBrigands(15744, [](Court& court, const Value& fields) -> Value {
    const std::int64_t strength = strengthOfBrigands(court);
    if (const Value refusal = whyNoBattle(court)) return refusal;
    const Value reply = fixedReplies::booked(court, 15744, fields);
    // A status in the booked reply means that the hiring did not go through, so no damage counts.
    if (!reply["Stat"]) countDamage(court, strength, reply);
    return reply;
});

const PracticeRule buyVitality(15736, [](Court& court, const Value& fields) -> Value {
    if (const Value refusal = whyNoBattle(court)) return refusal;
    const Value reply = fixedReplies::booked(court, 15736, fields);
    // Leaves before the stamina is given, for the same reason.
    if (reply["Stat"]) return reply;
    reply.set("AtkMinister", changeVitality(court, fields["MinisterId"], 1));
    goOn(court);
    return reply;
});

const PracticeRule hire(15737, [](Court& court, const Value& fields) -> Value {
    constexpr int power = 1500;
    if (const Value refusal = whyNoBattle(court)) return refusal;
    if (!hasTarget(court)) return Court::refusal("This city has fallen.");
    const Value map = court.block("SiegeMap"), reply = fixedReplies::booked(court, 15737, fields);
    if (reply["Stat"]) return reply;
    // Hits each standing city but the player's own, up to 1500 apiece. Every strike writes score
    // and rank into the same reply, so the last one leaves the totals.
    for (const Value& city : map["Citys"].items()) {
        if (city["ServerId"] == ownServer || city["HP"] == 0) continue;
        reply.make("Damages").set(city["ServerId"], strike(court, city, power, reply));
    }
    // Made if absent, since hiring does not need a defender to have been called.
    map.make("CrossSiegeBattleStat").remove("MercenaryEvent");
    reply.merge({{"DefCitys", map["Citys"]}, {"CrossSiegeBattleStat", map["CrossSiegeBattleStat"]}});
    return reply;
});

// By the place of their server, those who have stayed away earn less.
const PracticeRule claimAward(15750, [](Court& court, const Value& fields) {
    // Must be added before the reply is booked, which receives the number of ministers with the
    // fields.
    fields.set("MinistersSent", entries(court).size());
    return fixedReplies::booked(court, 15750, fields);
});
}

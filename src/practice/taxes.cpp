/*
 * Tells how many tax rounds are left and levies one of them. The rounds lie in the state
 * "Taxation", one counter for each resource, and both rules read them through countersOf(), which
 * first adds what time has brought back. A levy takes a round from its counter and adds the yield
 * to "TbResources", as far as the store has room.
 */
#include "modules/timed/regeneration.h"
#include "practice/PracticeRule.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>

namespace {
// A round brings as much as the realm has of an attribute.
struct Levy {
    // `resource` is the request's "Type", the key of the counter and the field in "TbResources" at
    // once, so the three must stay the same word. `capacity` is a column of "TcExchequer", whose
    // row is the level of `store`.
    const char *resource, *attribute, *store, *capacity;
};
constexpr Levy levies[]{{"Silvers", "Business", "Treasury", "TreasuryCapacity"},
    {"Grains", "Agricultural", "Granary", "GranaryCapacity"}, {"Soldiers", "Political", "Barrack", "BarrackCapacity"}};

std::int64_t periodOf(const Court& court) {
    return findRecord(court.tables()["ConfigEnvSet"], {{"EnvKey", "TaxationCooldown"}})["EnvValue"].integer();
}

Value countersOf(const Court& court) {
    const Value counters = court.state("Taxation");
    // The counters are brought up to date in place: one round for each period, up to MaxRounds.
    for (const Value& counter : counters.items())
        regenerate(counter, {.full = counter["MaxRounds"].integer(), .period = periodOf(court), .gain = 1});
    return counters;
}

std::int64_t yieldOf(const Court& court, const Levy& levy) {
    const Value level = court.block("Exchequer")[levy.store]["Level"];
    // With a capacity of 5000, 4800 in store and an attribute of 300, the yield is 200. A stock
    // above its capacity makes this negative, which levyRound refuses.
    const std::int64_t room = court.tables()["TcExchequer"][level][levy.capacity].integer() -
                              court.block("TbResources")[levy.resource].integer();
    return std::min(room, court.block("TbIndicators")[levy.attribute].integer());
}

const PracticeRule tellRounds(11201, [](Court& court, const Value&) -> Value {
    return {{"DragonThrone", {{"Taxation", countersOf(court)}}}};
});

const PracticeRule levyRound(11202, [](Court& court, const Value& fields) -> Value {
    const Levy* levy = std::ranges::find_if(levies, [&](const Levy& one) { return fields["Type"] == one.resource; });
    if (levy == std::end(levies)) return Court::refusal("There is no such levy.");
    const Value counter = countersOf(court)[levy->resource], held = court.block("TbResources");
    const bool eatsGrain = fields["Type"] == "Soldiers";
    const std::int64_t yield = yieldOf(court, *levy);
    // A soldier costs one grain. With a yield of 300 and 120 grains, 120 soldiers come and the
    // grain is used up.
    const std::int64_t gain = eatsGrain ? std::min(yield, held["Grains"].integer()) : yield;
    // The refusal comes before any change, so a full store costs no round.
    if (counter["Remaining"].integer() <= 0 || gain <= 0) return Court::refusal("Nothing can be levied now.");

    counter.add("Remaining", -1);
    // A recharge that is already running keeps its time; a new one would put off the next round
    // with every levy.
    if (!counter["ChargeAt"]) counter.set("ChargeAt", secToDate(Court::now() + periodOf(court)));
    const Value reply = picked(counter, {"Remaining", "ChargeAt"});
    reply.set("Amount", held.add(levy->resource, gain));
    if (eatsGrain) reply.set("Grains", held.add("Grains", -gain));
    return reply;
});
}

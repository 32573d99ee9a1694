/*
 * Brings in silver, grain and soldiers by rounds that come back with time, and answers memorials,
 * whose rounds refill in the same way. The handlers reach the levy's counters through countersOf,
 * which refills them first, so that what is read or taken is up to date. One table describes the
 * three levies, and levyOnce does each round for the single, repeated and joint levies alike.
 * Tokens or a payment can bring rounds back early, and a store raised by a level changes the room
 * that yieldOf finds.
 */
#include "enum/ITEMTYPE.h"
#include "modules/timed/regeneration.h"
#include "practice/PracticeRule.h"
#include "practice/day.h"
#include "practice/fixedReply.h"
#include "practice/ministers.h"
#include "practice/scores.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>
#include <string_view>

namespace {
// A round brings as much as the realm has of an attribute.
struct Levy {
    // The resource is the key both of what the realm holds and of its round counter, and the name
    // that requests send.
    const char *resource, *part, *attribute, *store, *capacity;    // `part`: its name in the levy of all
    practiceScores::Deed deed;
};
// The order matters twice: takeLoss finds a levy by its position, and levyAll gathers grain before
// the soldiers who eat it.
constexpr Levy levies[]{{.resource = "Silvers",
                            .part = "silvers",
                            .attribute = "Business",
                            .store = "Treasury",
                            .capacity = "TreasuryCapacity",
                            .deed = practiceScores::silverLevied},
    {.resource = "Grains",
        .part = "grains",
        .attribute = "Agricultural",
        .store = "Granary",
        .capacity = "GranaryCapacity",
        .deed = practiceScores::grainLevied},
    {.resource = "Soldiers",
        .part = "soldiers",
        .attribute = "Political",
        .store = "Barrack",
        .capacity = "BarrackCapacity",
        .deed = practiceScores::soldiersLevied}};

// In seconds, as it is added to the clock in takeRound.
std::int64_t periodOf(const Court& court) {
    return findRecord(court.tables()["ConfigEnvSet"], {{"EnvKey", "TaxationCooldown"}})["EnvValue"].integer();
}

Value refilled(const Court& court, const Value& counter) {
    regenerate(counter, {.full = counter["MaxRounds"].integer(), .period = periodOf(court), .gain = 1});
    return counter;
}

// Expects a refilled counter with a round left. A charge that already runs keeps its date: with a
// period of 3600, rounds taken at 12:00 and 12:30 both leave ChargeAt at 13:00.
void takeRound(const Court& court, const Value& counter) {
    counter.add("Remaining", -1);
    if (!counter["ChargeAt"]) counter.set("ChargeAt", secToDate(Court::now() + periodOf(court)));
}

Value countersOf(const Court& court) {
    const Value counters = court.state("Taxation");
    for (const Value& counter : counters.items()) refilled(court, counter);
    return counters;
}

// The attribute, cut to the room left in the store. With a capacity of 1000, 900 held and an
// attribute of 250 it is 100; a store at or above its capacity gives zero or less, which levyOnce
// turns down.
std::int64_t yieldOf(const Court& court, const Levy& levy) {
    const Value level = court.block("Exchequer")[levy.store]["Level"];
    const std::int64_t room = court.tables()["TcExchequer"][level][levy.capacity].integer() -
                              court.block("TbResources")[levy.resource].integer();
    return std::min(room, court.block("TbIndicators")[levy.attribute].integer());
}

const PracticeRule tellRounds(11201, [](Court& court, const Value&) -> Value {
    return {{"DragonThrone", {{"Taxation", countersOf(court)}, {"Memorial", refilled(court, court.state("Memorial"))},
                                 {"AllianceTrain", court.block("AllianceTrain")}}}};
});

// Once every round of something can be taken, the login and the syncs call for the levy.
const PracticeHourglass callForLevy([](const Court& court) {
    bool isFull = false;
    for (const Value& counter : countersOf(court).items()) isFull |= counter["Remaining"] == counter["MaxRounds"];
    // Set to false as well, so that the call ends once no counter is full.
    court.account().set("DragonThroneRedDot", isFull);
});

// False if nothing can be levied now.
bool levyOnce(const Court& court, const Levy& levy) {
    const Value counter = countersOf(court)[levy.resource], held = court.block("TbResources");
    const bool eatsGrain = std::string_view(levy.resource) == "Soldiers";
    const std::int64_t yield = yieldOf(court, levy);
    // Each soldier costs one grain, so the grain held is a second limit. A yield of 300 with 120
    // grains brings 120 soldiers and leaves no grain.
    const std::int64_t gain = eatsGrain ? std::min(yield, held["Grains"].integer()) : yield;
    // Tested before anything changes, so a false result leaves counter and stores as they were. It
    // also ends the loops of the callers, since each success uses up a round.
    if (counter["Remaining"].integer() <= 0 || gain <= 0) return false;
    takeRound(court, counter);
    held.add(levy.resource, gain);
    if (eatsGrain) held.add("Grains", -gain);
    practiceScores::count(court, levy.deed, gain);
    return true;
}

// Points into the constant table, so it stays valid; null for a name that is not there.
const Levy* levyNamed(const Value& resource) {
    const Levy* levy = std::ranges::find_if(levies, [&](const Levy& one) { return resource == one.resource; });
    return levy == std::end(levies) ? nullptr : levy;
}

// One round, or all that are ready.
Value levyOf(const Court& court, const Value& resource, bool allRounds) {
    const Levy* levy = levyNamed(resource);
    if (!levy) return Court::refusal("There is no such levy.");
    int rounds = 0;
    while ((rounds == 0 || allRounds) && levyOnce(court, *levy)) ++rounds;
    if (rounds == 0) return Court::refusal("Nothing can be levied now.");
    // The counter is read again after the loop, so the reply tells the rounds that are left.
    const Value reply = picked(countersOf(court)[levy->resource], {"Remaining", "ChargeAt"}),
                held = court.block("TbResources");
    // Amount is the whole stock after the levy, not what was gained.
    reply.merge({{"CollectType", resource}, {"TaxationTimes", rounds}, {"Amount", held[levy->resource]}});
    if (resource == "Soldiers") reply.set("Grains", held["Grains"]);
    return reply;
}

const PracticeRule levyRound(
    11202, [](Court& court, const Value& fields) { return levyOf(court, fields["Type"], false); });
const PracticeRule levyRounds(
    11203, [](Court& court, const Value& fields) { return levyOf(court, fields["Type"], true); });

// A token brings a round. No more are taken than there are rounds to come.
const PracticeRule speedUp(11205, [](Court& court, const Value& fields) -> Value {
    constexpr int token = 6;
    const Levy* levy = levyNamed(fields["Type"]);
    if (!levy) return Court::refusal("There is no such levy.");
    const Value counter = countersOf(court)[levy->resource];
    // Asking for 10 with 3 of 5 rounds ready uses only 2 tokens. A count of zero or less ends in
    // the refusal below, before any token is taken.
    const std::int64_t missing = counter["MaxRounds"].integer() - counter["Remaining"].integer(),
                       used = std::min(missing, fields["ItemNum"].integer());
    if (used <= 0) return Court::refusal("All rounds are ready.");
    const auto left = court.take(ITEMTYPE::SPECIAL_ITEM, token, used);
    if (!left) return Court::refusal("You don't have enough for this.");
    counter.add("Remaining", used);
    // With all rounds back no charge may go on: takeRound starts a new one only where ChargeAt is
    // empty. If some are still missing, the running charge keeps its date.
    if (used == missing) counter.set("ChargeAt", {});
    const Value reply = picked(counter, {"Remaining", "ChargeAt"});
    reply.set("ItemLeftCount", *left);
    return reply;
});

const PracticeRule levyAll(11204, [](Court& court, const Value&) {
    const Value reply = Value::table(), held = court.block("TbResources");
    for (const Levy& levy : levies) {
        int rounds = 0;
        while (levyOnce(court, levy)) ++rounds;
        // A levy without a round gets no part in the reply, and the second loop passes over it for
        // that reason.
        if (rounds == 0) continue;
        reply.set(levy.part, picked(countersOf(court)[levy.resource], {"Remaining", "ChargeAt"}));
        reply[levy.part].set("TaxationTimes", rounds);
    }
    // Only after all the levies, because the soldiers lower the stock of grain after the grain
    // part has been written.
    for (const Levy& levy : levies)
        if (const Value part = reply[levy.part]) part.set("Amount", held[levy.resource]);
    reply.set("Grains", held["Grains"]);    // soldiers ate of it
    return reply;
});

const PracticeRule hasten(11206, [](Court& court, const Value&) -> Value {
    const auto left = court.pay(11206);
    if (!left) return Court::refusal("You don't have enough for this.");
    // Nothing was changed before the payment went through.
    const Value reply = {{"Golds", *left}}, counters = countersOf(court);
    for (const Levy& levy : levies) {
        const Value counter = counters[levy.resource];
        counter.set("Remaining", counter["MaxRounds"]);
        // Full counters have nothing to wait for, and an old date left here would keep takeRound
        // from starting a fresh charge.
        counter.set("ChargeAt", {});
        reply.set(levy.resource, picked(counter, {"Remaining", "MaxRounds"}));
    }
    return reply;
});

// What the realm does not have it cannot lose.
void takeLoss(const Court& court, const Value& memorial) {
    constexpr int firstLoss = 8;    // that of silver; grain and soldiers follow
    // Types 8, 9 and 10 become positions 0, 1 and 2 in the table of levies; other types cost
    // nothing.
    const std::int64_t type = memorial["Type"].integer() - firstLoss;
    if (type < 0 || type >= std::ssize(levies)) return;
    const Value held = court.block("TbResources");
    // Cut to the stock, so it cannot fall below zero: a loss of 500 with 120 held takes 120.
    const std::int64_t loss = std::min(memorial["Value"].integer(), held[levies[type].resource].integer());
    held.add(levies[type].resource, -loss);
    // The memorial goes out with the reply, so it must name what was really taken, or no value if
    // that was nothing.
    memorial.set("Value", loss > 0 ? Value(loss) : Value());
}

const PracticeRule seal(11207, [](Court& court, const Value& fields) -> Value {
    const Value counter = refilled(court, court.state("Memorial"));
    if (counter["Remaining"].integer() <= 0) return Court::refusal("No memorial waits.");
    const Value reply = fixedReplies::booked(court, 11207, fields);
    // Without a memorial in the answer no round is used up.
    if (!reply["Memorial"]) return reply;
    takeLoss(court, reply["Memorial"]);
    if (!practiceMinisters::find(court, reply["Memorial"]["MinisterId"]))    // not at this court yet
        reply["Memorial"].set("MinisterId", court.block("TbMinister")[1]["Id"]);
    takeRound(court, counter);
    // Kept with the counter, so that the state of the memorials, which tellRounds sends, names the
    // same minister as the reply.
    counter.set("MinisterId", reply["Memorial"]["MinisterId"]);
    reply.set("Charging", picked(counter, {"Remaining", "ChargeAt"}));
    return reply;
});

const PracticeRule raiseStore(11208, [](Court& court, const Value& fields) -> Value {
    constexpr int buildToken = 1;
    const Value store = court.block("Exchequer")[fields["Type"]];
    // The row of the level to come holds the price: going from 4 to 5 costs what row 5 says. Above
    // the highest level there is no row, and the raise is refused.
    const Value next = court.tables()["TcExchequer"][store["Level"].integer() + 1];
    if (!store || !next) return Court::refusal("This store cannot be raised.");
    // Anything but 1 pays with gold.
    const bool byItem = fields["ByItem"] == 1;
    const auto left = byItem ? court.take(ITEMTYPE::SPECIAL_ITEM, buildToken, next["TokenCost"].integer())
                             : court.take(ITEMTYPE::GAME_GOLD, 0, next["GoldCost"].integer());
    if (!left) return Court::refusal("You don't have enough for this.");
    // The level rises only after the price is taken, and the key of the remainder tells which
    // means was used.
    return {{"Level", store.add("Level", 1)}, {byItem ? "BuildToken" : "Golds", *left}};
});
}

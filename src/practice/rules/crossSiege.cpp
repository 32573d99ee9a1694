// The periods don't keep the player waiting: the deployment begins with his sign-up, the first battle a minute after he
// has deployed for the third day, and the siege ends five minutes after the last city of another server has fallen.
// Otherwise they follow the clock. Every attack hits, and brigands come when the first city has fallen. As the siege may be
// over after one battle, its chests count for all days.
#include "enum/CROSS_SIEGE_STATUS.h"
#include "modules/expeditions/crossSiege/periods.h"
#include "practice/PracticeRule.h"
#include "practice/clock.h"
#include "practice/day.h"
#include "practice/fixedReply.h"
#include "practice/standings.h"
#include "tools/lists.h"
#include "tools/time.h"

#include <algorithm>

using namespace CROSS_SIEGE_STATUS;

namespace {
constexpr int squadPlaces = 6, fullVitality = 3, secondsForOne = 3600, ownServer = 1;
constexpr int targetBroken = 15;

Value siege(const Court& court) { return court.block("CrossSiegeActivityData"); }
Value cache(const Court& court) { return siege(court).make("SiegeCacheData"); }
Value entries(const Court& court) { return cache(court).make("MinisterDataListCache"); }

Value standing(const Court& court) {
    const Value scene = court.block("SiegeScene");
    scene.merge(picked(cache(court), {"PowerRank"}));
    const Value told = picked(siege(court), {"ActivityPeriod", "CrossSiegeActivity"});
    told.merge({{"SceneData", scene}, {"MinisterDataList", entries(court)}});
    return told;
}

bool hasTarget(const Court& court) {
    bool stands = false;
    for (const Value& city : court.block("SiegeMap")["Citys"].items())
        stands = stands || (city["ServerId"] != ownServer && city["HP"].integer() > 0);
    return stands;
}

// One blow beats them.
std::int64_t strengthOfBrigands(const Court& court) {
    return court.block("SiegeMap")["BrigandCityInfo"]["HP"].integer();
}

// Their vitality lights the entrance before the player has seen the battlefield, as long as there is a foe.
void tellAttackers(const Court& court) {
    const crossSiege::Period& period = crossSiege::periodOf(siege(court)["ActivityPeriod"]);
    if (period.kind != crossSiege::Period::battle) return;
    const bool hasFoe = hasTarget(court) || strengthOfBrigands(court) > 0;
    cache(court).set("VitList",
        hasFoe ? filtered(entries(court), {{"RoundId", period.stage}, {"FightType", 1}}).copy() : Value::table());
}

// Up to the last battle, after which the awards are made out.
const PracticeHourglass nextPeriod([](const Court& court) {
    const Value block = court.account()["CrossSiegeActivityData"], times = block["CrossSiegeActivity"];
    if (!times) return;
    std::int64_t period = block["ActivityPeriod"].integer();
    while (
        period >= APPLY && period < THIRD_BATTLE && dateToSec(times[crossSiege::periodOf(period).end]) <= Court::now())
        period++;
    if (block["ActivityPeriod"] == period) return;
    block.set("ActivityPeriod", period);
    tellAttackers(court);
    practiceClock::tellAtOnce(court);
});

// None if the minister is not in the siege, or has too little.
Value changeVitality(const Court& court, const Value& ministerId, int by) {
    const Value entry = findById(entries(court), "MinisterId", ministerId);
    const std::int64_t base =
        std::max(dateToSec(entry["VitBaseTime"]), Court::now() - fullVitality * secondsForOne) - by * secondsForOne;
    if (!entry || base > Court::now()) return {};
    entry.merge({{"VitBaseTime", secToDate(base)}, {"Vit", (Court::now() - base) / secondsForOne}});
    tellAttackers(court);
    return entry;
}

bool isOver(const Court& court) { return siege(court)["ActivityPeriod"] == AWARD; }

// The awards of the rankings wait from now on.
const PracticeEnd lastDay("siegeDamage", [](const Court& court) {
    const Value scene = court.block("SiegeScene"), waits = scene.make("AwardStatus");
    siege(court).set("ActivityPeriod", AWARD);
    waits.merge({{"ScoreStatus", 1}, {"DamageStatus", int(scene["DamageScore"].integer() > 0)},
        {"DonateStatus", int(scene["DonateScore"].integer() > 0)}});
});

// What the player has taken from each city.
Value struck(const Court& court) { return court.state("SiegeStrikes"); }

const PracticeRule rankFighters(15735, [](Court& court, const Value& fields) {
    constexpr int attackers = 1;
    const Value reply = fixedReplies::booked(court, 15735, fields);
    if (fields["FightType"] == attackers)
        reply.merge(
            practiceStandings::among(court, reply["RankList"], struck(court)[fields["DefServerId"].text()].integer()));
    return reply;
});

// The fall of the last wall brings the last minutes, in which the brigands can still be fought.
void endSoon(const Court& court) {
    practiceClock::begin(siege(court)["CrossSiegeActivity"], "ThirdBattleEndTime", practiceClock::lastMinutes);
    practiceClock::tellAtOnce(court);
}

// It counts for the player's server, too, whose score the battlefield shows.
void countDamage(const Court& court, std::int64_t damage, const Value& reply) {
    reply.set("RoleScore", court.block("SiegeScene").add("DamageScore", damage));
    reply.set("RoleRank", practiceStandings::tell(court, "siegeDamage")["Rank"]);
    findById(court.block("SiegeMap")["Citys"], "ServerId", ownServer).add("Score", damage);
    tellAttackers(court);
    if (!hasTarget(court)) endSoon(court);
}

// Tells the harm, which is no more than the wall has left.
std::int64_t strike(const Court& court, const Value& city, const Value& power, const Value& reply) {
    const std::int64_t damage = std::min(power.integer(), city["HP"].integer());
    city.add("HP", -damage);
    struck(court).add(city["ServerId"].text(), damage);
    if (const Value map = court.block("SiegeMap"); city["HP"] == 0 && map["BreakChest"] == 0)
        map.merge({{"BreakChest", 1},
            {"BrigandCityInfo", {{"CreateTime", secToDate(Court::now())}, {"HP", 500}, {"MaxHP", 500}}}});
    countDamage(court, damage, reply);
    return damage;
}

const PracticeRule tellScene(15701, [](Court& court, const Value&) {
    const Value reply = court.fixedReply(15701);
    reply.merge(standing(court));
    return reply;
});

const PracticeRule signUp(15702, [](Court& court, const Value&) {
    const Value roster = joined({court.block("TbMinister")});
    sortBy(roster, [](const Value& minister) { return -minister["FightPower"].integer(); });
    entries(court).clear();
    std::int64_t power = 0;
    for (int place = 0; place < std::min(squadPlaces, roster.size()); place++) {
        power += roster[place + 1]["FightPower"].integer();
        entries(court).push({{"MinisterId", roster[place + 1]["Id"]}, {"FightPower", roster[place + 1]["FightPower"]},
            {"IsDefaultDeploy", 1}, {"RoundId", place / 2 + 1}, {"FightType", place % 2 + 1}, {"Vit", fullVitality}});
    }
    court.block("SiegeScene").set("Power", power);
    practiceStandings::update(court);
    siege(court).set("ActivityPeriod", DEPLOY);
    return standing(court);
});

// Those whom the player has not placed go where nobody stands.
void fillEmptyDays(const Court& court) {
    const auto on = [&](const Value& day) { return filtered(entries(court), {{"RoundId", day}}); };
    for (const int day : {1, 2, 3}) {
        if (on(day).size() > 0) continue;
        const Value spare = filter(entries(court),
            [&](const Value& entry) { return entry["IsDefaultDeploy"] == 1 && on(entry["RoundId"]).size() > 1; });
        if (spare[1]) spare[1].merge({{"RoundId", day}, {"FightType", 1}});
    }
}

// For each day the player has chosen somebody, as far as his ministers reach.
bool areAllDaysDeployed(const Court& court) {
    constexpr int battleDays = 3;
    int deployed = 0;
    for (int day = 1; day <= battleDays; day++)
        deployed += filtered(entries(court), {{"RoundId", day}, {"IsDefaultDeploy", 0}}).size() > 0;
    return deployed >= std::min(battleDays, entries(court).size());
}

const PracticeRule deploy(15704, [](Court& court, const Value& fields) {
    for (const Value& entry : filtered(entries(court), {{"RoundId", fields["RoundId"]}}).items())
        entry.set("IsDefaultDeploy", 1);
    for (const auto& [type, list] : Value::list({"AttackIdList", "DefendIdList"}).fields())
        for (const auto& [seat, id] : Value::parse(fields[list].text()).fields())
            if (const Value entry = findById(entries(court), "MinisterId", id))
                entry.merge(
                    {{"IsDefaultDeploy", 0}, {"RoundId", fields["RoundId"]}, {"FightType", type}, {"FightSeat", seat}});
    fillEmptyDays(court);
    if (siege(court)["ActivityPeriod"] == DEPLOY && areAllDaysDeployed(court)) {
        const Value onFirst = filtered(entries(court), {{"RoundId", 1}}), all = entries(court);
        if (!findRecord(onFirst, {{"FightType", 1}}))    // somebody has to attack
            (onFirst[1] ? onFirst : all)[1].merge({{"RoundId", 1}, {"FightType", 1}});
        practiceClock::begin(siege(court)["CrossSiegeActivity"], "FirstBattleStartTime");
    }
    return standing(court);
});

const PracticeRule updateMinisters(15705, [](Court& court, const Value&) {
    for (const Value& entry : entries(court).items())
        entry.merge(picked(findById(court.block("TbMinister"), "Id", entry["MinisterId"]), {"FightPower"}));
    return standing(court);
});

const PracticeRule attack(15733, [](Court& court, const Value& fields) -> Value {
    const Value map = court.block("SiegeMap"), city = findById(map["Citys"], "ServerId", fields["DefServerId"]);
    if (isOver(court)) return Court::refusal("This event has ended.");
    if (city["HP"].integer() == 0) return {{"Stat", targetBroken}};
    if (!isSameId(map["CrossSiegeBattleStat"]["DefServerId"], city["ServerId"]))
        return Court::refusal("Call a defender first.");
    const Value attacker = changeVitality(court, fields["MinisterId"], -1);
    if (!attacker) return Court::refusal("This minister has no stamina left.");
    const Value reply = fixedReplies::booked(court, 15733, fields);
    strike(court, city, attacker["FightPower"], reply);
    map["CrossSiegeBattleStat"].set("MercenaryEvent", Value::list({1}));
    reply.merge({{"AtkMinister", attacker}, {"DefCity", city}, {"CrossSiegeBattleStat", map["CrossSiegeBattleStat"]}});
    return reply;
});

const PracticeRule attackBrigands(15743, [](Court& court, const Value& fields) -> Value {
    const std::int64_t strength = strengthOfBrigands(court);
    if (isOver(court)) return Court::refusal("This event has ended.");
    if (strength == 0) return {{"Stat", targetBroken}};
    const Value attacker = changeVitality(court, fields["MinisterId"], -1);
    if (!attacker) return Court::refusal("This minister has no stamina left.");
    const Value reply = fixedReplies::booked(court, 15743, fields);
    countDamage(court, strength, reply);
    reply.set("AtkMinister", attacker);
    return reply;
});

const PracticeRule hireAgainstBrigands(15744, [](Court& court, const Value& fields) -> Value {
    const std::int64_t strength = strengthOfBrigands(court);
    if (isOver(court)) return Court::refusal("This event has ended.");
    const Value reply = fixedReplies::booked(court, 15744, fields);
    if (!reply["Stat"]) countDamage(court, strength, reply);
    return reply;
});

const PracticeRule buyVitality(15736, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 15736, fields);
    if (!reply["Stat"]) reply.set("AtkMinister", changeVitality(court, fields["MinisterId"], 1));
    return reply;
});

const PracticeRule hire(15737, [](Court& court, const Value& fields) -> Value {
    constexpr int power = 1500;
    if (isOver(court)) return Court::refusal("This event has ended.");
    if (!hasTarget(court)) return Court::refusal("This city has fallen.");
    const Value map = court.block("SiegeMap"), reply = fixedReplies::booked(court, 15737, fields);
    if (reply["Stat"]) return reply;
    for (const Value& city : map["Citys"].items()) {
        if (city["ServerId"] == ownServer || city["HP"] == 0) continue;
        reply.make("Damages").set(city["ServerId"], strike(court, city, power, reply));
    }
    map.make("CrossSiegeBattleStat").remove("MercenaryEvent");
    reply.merge({{"DefCitys", map["Citys"]}, {"CrossSiegeBattleStat", map["CrossSiegeBattleStat"]}});
    return reply;
});

const PracticeRule build(15752, [](Court& court, const Value& fields) -> Value {
    constexpr int experienceOfLevel = 50, guardsOfLevel = 5;
    const Value reply = fixedReplies::booked(court, 15752, fields), city = court.block("SiegeCity");
    if (reply["Stat"]) return reply;
    while (city["Exp"].integer() >= city["CityLv"].integer() * experienceOfLevel) {
        city.add("CityLv", 1);
        city.add("GuardNum", guardsOfLevel);
    }
    reply.merge(picked(city, {"CityLv", "GuardNum"}));
    return reply;
});

// By the place of their server, those who have stayed away earn less.
const PracticeRule claimAward(15750, [](Court& court, const Value& fields) {
    fields.set("MinistersSent", entries(court).size());
    return fixedReplies::booked(court, 15750, fields);
});
}

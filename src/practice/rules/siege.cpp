// The periods of the city siege don't keep the player waiting. The deployment begins with his sign-up, and the first battle
// a minute after he has deployed. A battle ends once the attackers of its day have no stamina left, and a truce lasts a
// minute, with time to build. When nobody is left for any day, or the last city of another server has fallen, the siege ends
// in five minutes. For whoever has not signed up the periods follow the clock.
#include "practice/rules/siege.h"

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
#include <optional>

using namespace CROSS_SIEGE_STATUS;
using namespace practiceSiege;
using crossSiege::Period, crossSiege::periodOf;

namespace {
constexpr int battleDays = 3, squadPlaces = 6, fullVitality = 3, secondsForOne = 3600;

Value cache(const Court& court) { return siege(court).make("SiegeCacheData"); }
Value buildsOfDay(const Court& court) { return cache(court).make("RoleBuild").make("BuildData"); }

Value standing(const Court& court) {
    const Value scene = court.block("SiegeScene");
    scene.merge(picked(cache(court), {"PowerRank"}));
    const Value told = picked(siege(court), {"ActivityPeriod", "CrossSiegeActivity"});
    told.merge({{"SceneData", scene}, {"MinisterDataList", entries(court)}, {"BuildData", buildsOfDay(court)}});
    return told;
}

std::int64_t lastWithoutVitality(const Value& entry) {
    return std::max(dateToSec(entry["VitBaseTime"]), Court::now() - fullVitality * secondsForOne);
}

Value attackersOn(const Court& court, int day) {
    return filtered(entries(court), {{"RoundId", day}, {"FightType", 1}});
}

// From this day on; none if nobody is left.
std::optional<int> dayOfNextAttack(const Court& court, int day) {
    const auto canAttack = [](const Value& entry) {
        return lastWithoutVitality(entry) + secondsForOne <= Court::now();
    };
    for (; day <= battleDays; day++)
        if (filter(attackersOn(court, day), canAttack).size() > 0) return day;
    return {};
}

// Their vitality lights the entrance before the player has seen the battlefield, as long as there is a foe.
void tellAttackers(const Court& court, int day) {
    const bool hasFoe = hasTarget(court) || strengthOfBrigands(court) > 0;
    cache(court).set("VitList", hasFoe ? attackersOn(court, day).copy() : Value::table());
}

// Those whom the player has not placed attack on the days on which nobody else does.
void fillEmptyDays(const Court& court) {
    const auto isSpare = [&](const Value& entry) {
        const bool attacksAlone =
            entry["FightType"] == 1 && attackersOn(court, int(entry["RoundId"].integer())).size() == 1;
        return entry["IsDefaultDeploy"] == 1 && !attacksAlone;
    };
    for (int day = 1; day <= battleDays; day++) {
        if (attackersOn(court, day).size() > 0) continue;
        const Value spare = filter(entries(court), isSpare), isThere = findRecord(spare, {{"RoundId", day}});
        if (spare[1]) (isThere ? isThere : spare[1]).merge({{"RoundId", day}, {"FightType", 1}});
    }
}

// However soon a day of the siege comes, it has its own builds and battles.
void beginPeriod(const Court& court, std::int64_t number) {
    siege(court).set("ActivityPeriod", number);
    if (number == FIRST_PREPARE) fillEmptyDays(court);
    if (periodOf(number).kind == Period::review) {
        for (const auto& [type, builds] : buildsOfDay(court).copy().fields()) buildsOfDay(court).set(type, 0);
        court.block("SiegeMap").set("CrossSiegeBattleStat", Value::table());
    }
    goOn(court);
    practiceClock::tellAtOnce(court);
}

// Up to the last battle, after which the awards are made out.
const PracticeHourglass nextPeriod([](const Court& court) {
    const Value block = court.account()["CrossSiegeActivityData"], times = block["CrossSiegeActivity"];
    const auto hasEnded = [times](std::int64_t period) {
        return period >= APPLY && period < THIRD_BATTLE && dateToSec(times[periodOf(period).end]) <= Court::now();
    };
    while (times && hasEnded(block["ActivityPeriod"].integer()))
        beginPeriod(court, block["ActivityPeriod"].integer() + 1);
});

const PracticeRule tellScene(15701, [](Court& court, const Value&) {
    const Value reply = court.fixedReply(15701);
    reply.merge(standing(court));
    return reply;
});

// Two of them hold out for about three days, whether the player is weak or strong. What others have taken stays taken.
void raiseWalls(const Court& court, std::int64_t power) {
    for (const Value& city : court.block("SiegeMap")["Citys"].items()) {
        if (city["ServerId"] == ownServer) continue;
        const std::int64_t taken = city["MaxHP"].integer() - city["HP"].integer(), left = power - power / 4;
        city.merge({{"HP", left}, {"MaxHP", left + taken}});
    }
}

const PracticeRule signUp(15702, [](Court& court, const Value&) -> Value {
    if (siege(court)["ActivityPeriod"] != APPLY) return Court::refusal("The sign-up is not open.");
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
    raiseWalls(court, power);
    practiceStandings::update(court);
    siege(court).set("ActivityPeriod", DEPLOY);
    return standing(court);
});

// The player has chosen somebody for each day, or placed all his ministers on fewer.
bool areAllDaysDeployed(const Court& court) {
    int deployed = 0;
    for (int day = 1; day <= battleDays; day++)
        deployed += filtered(entries(court), {{"RoundId", day}, {"IsDefaultDeploy", 0}}).size() > 0;
    return deployed == battleDays || filtered(entries(court), {{"IsDefaultDeploy", 1}}).size() == 0;
}

const PracticeRule deploy(15704, [](Court& court, const Value& fields) -> Value {
    if (siege(court)["ActivityPeriod"] != DEPLOY) return Court::refusal("The deployment is over.");
    for (const Value& entry : filtered(entries(court), {{"RoundId", fields["RoundId"]}}).items())
        entry.set("IsDefaultDeploy", 1);
    for (const auto& [type, list] : Value::list({"AttackIdList", "DefendIdList"}).fields())
        for (const auto& [seat, id] : Value::parse(fields[list].text()).fields())
            if (const Value entry = findById(entries(court), "MinisterId", id))
                entry.merge(
                    {{"IsDefaultDeploy", 0}, {"RoundId", fields["RoundId"]}, {"FightType", type}, {"FightSeat", seat}});
    if (areAllDaysDeployed(court)) practiceClock::begin(siege(court)["CrossSiegeActivity"], "FirstBattleStartTime");
    return standing(court);
});

const PracticeRule updateMinisters(15705, [](Court& court, const Value&) {
    for (const Value& entry : entries(court).items())
        entry.merge(picked(findById(court.block("TbMinister"), "Id", entry["MinisterId"]), {"FightPower"}));
    return standing(court);
});

const PracticeRule build(15752, [](Court& court, const Value& fields) -> Value {
    constexpr int experienceOfLevel = 50, guardsOfLevel = 5;
    const Value type = fields["BuildType"], row = findById(court.tables()["TcCrossSiegeBuild"], "Id", type);
    const Period::Kind period = periodOf(siege(court)["ActivityPeriod"]).kind;
    if (period != Period::deployment && period != Period::review)
        return Court::refusal("The city is built up during the deployment and between the battles.");
    if (buildsOfDay(court)[type].integer() >= row["DailyLimit"].integer())
        return Court::refusal("The limit is reached.");
    const Value reply = fixedReplies::booked(court, 15752, fields), city = court.block("SiegeCity");
    if (reply["Stat"]) return reply;
    while (city["Exp"].integer() >= city["CityLv"].integer() * experienceOfLevel) {
        city.add("CityLv", 1);
        city.add("GuardNum", guardsOfLevel);
    }
    reply.merge(picked(city, {"CityLv", "GuardNum"}));
    return reply;
});
}

Value practiceSiege::entries(const Court& court) { return cache(court).make("MinisterDataListCache"); }

bool practiceSiege::hasTarget(const Court& court) {
    bool stands = false;
    for (const Value& city : court.block("SiegeMap")["Citys"].items())
        stands = stands || (city["ServerId"] != ownServer && city["HP"].integer() > 0);
    return stands;
}

// One blow beats them.
std::int64_t practiceSiege::strengthOfBrigands(const Court& court) {
    return court.block("SiegeMap")["BrigandCityInfo"]["HP"].integer();
}

Value practiceSiege::changeVitality(const Court& court, const Value& ministerId, int by) {
    const Value entry = findById(entries(court), "MinisterId", ministerId);
    const std::int64_t base = lastWithoutVitality(entry) - by * secondsForOne;
    if (!entry || base > Court::now()) return {};
    entry.merge({{"VitBaseTime", secToDate(base)}, {"Vit", (Court::now() - base) / secondsForOne}});
    return entry;
}

void practiceSiege::goOn(const Court& court) {
    constexpr const char* starts[] = {"FirstBattleStartTime", "SecondBattleStartTime", "ThirdBattleStartTime"};
    const Value times = siege(court)["CrossSiegeActivity"];
    const Period& period = periodOf(siege(court)["ActivityPeriod"]);
    const bool isBattle = period.kind == Period::battle;
    if (isBattle) tellAttackers(court, period.stage);
    else if (period.kind != Period::waiting && period.kind != Period::review) return;
    if (entries(court).size() == 0) return;
    const auto next = dayOfNextAttack(court, period.stage);
    if (!next || !hasTarget(court)) practiceClock::begin(times, "ThirdBattleEndTime", practiceClock::lastMinutes);
    else if (!isBattle) practiceClock::begin(times, starts[*next - 1]);
    else if (next != period.stage) practiceClock::begin(times, period.end, 0);
    else return;
    practiceClock::tellAtOnce(court);
}

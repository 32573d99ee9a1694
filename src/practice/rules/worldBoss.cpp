/*
 * Runs a boss with shared hit points that ministers strike for points, and lets those points be
 * exchanged for items. Every rule that reads or changes the fight gets its record through the same
 * function, which first brings in a new boss if one is due. A blow lowers the hit points, marks
 * the minister as used and feeds both the player's points and the leaderboards.
 */
#include "enum/LEARDERBOARD_TYPE.h"
#include "practice/PracticeRule.h"
#include "practice/attacks.h"
#include "practice/scores.h"
#include "tools/time.h"

namespace {
// Each evening at eight a new one comes, and all ministers are fresh.
Value boss(const Court& court) {
    constexpr std::int64_t arrival = 20 * 60 * 60;
    const Value record = court.state("WorldBoss"), last = record["Arrival"];
    // Counts arrivals, with the day changing at eight: on day 100 it is still 99 at 19:59 and 100
    // from 20:00. A record without an Arrival only gets its number and keeps its hit points.
    const std::int64_t latest = (Court::now() - arrival) / oneDay;
    if (last && last.integer() < latest)
        record.merge({{"HP", record["MaxHP"]}, {"AttackMinister", 0}, {"AttackedMinister", Value::table()},
            {"MinisterAttackTime", Value::table()}});
    record.set("Arrival", latest);
    return record;
}

const PracticeRule enter(11501, [](Court& court, const Value&) -> Value {
    // The list is added to a copy, so it does not enter the record.
    const Value reply = boss(court).copy(), ministers = reply.make("MinisterList");
    for (const Value& one : court.block("TbMinister").items())
        ministers.push(Value::list({one["Id"], one["FightPower"]}));
    sortBy(ministers, [](const Value& pair) { return -pair[2].integer(); });
    return reply;
});

const PracticeRule poll(11502, [](Court& court, const Value&) { return picked(boss(court), {"HP"}); });

const PracticeRule attack(11503, [](Court& court, const Value& fields) -> Value {
    constexpr int damagePerPoint = 10;
    const Value record = boss(court), minister = fields["MinisterId"];
    const std::int64_t damage = practiceAttack::strike(court, minister, record, "HP", record["AttackedMinister"]);
    if (damage == 0) return practiceAttack::tired();
    record["MinisterAttackTime"].add(minister.text(), 1);
    // Whole points only: 1234 damage brings 123, and less than 10 brings none. Point keeps the
    // sum, while an exchange lowers CanUsePoint alone.
    for (const char* points : {"Point", "CanUsePoint"}) record.add(points, damage / damagePerPoint);
    practiceScores::addToBoard(court, LEARDERBOARD_TYPE::CORPSEPOINT, damage / damagePerPoint);
    if (record["HP"] == 0) practiceScores::addToBoard(court, LEARDERBOARD_TYPE::CORPSEKILL, 1);
    const Value reply = picked(record, {"HP", "MinisterAttackTime"});
    reply.merge({{"Damage", damage}, {"AttackPoint", damage / damagePerPoint}});
    return reply;
});

const PracticeRule exchange(11505, [](Court& court, const Value& fields) -> Value {
    const Value row = findRecord(court.tables()["TcBossExchangeItem"], {{"Id", fields["ItemCfgId"]}});
    const std::int64_t price = row["NeedPoint"].integer();
    // A price equal to the points left is still accepted.
    if (!row || price > boss(court)["CanUsePoint"].integer()) return Court::refusal("Insufficient points");
    return {{"Item", court.give(Value::list({picked(row, {"ItemType", "ItemId", "Count"})}))[1]},
        {"RemainPoint", boss(court).add("CanUsePoint", -price)}};
});

// Only echoes the choice; the record does not change.
const PracticeRule choose(11506, [](Court&, const Value& fields) {
    return Value{{"AttackMinister", fields["MinisterId"]}};
});

const PracticeRule recover(11507, [](Court& court, const Value& fields) {
    practiceAttack::release(boss(court)["AttackedMinister"], fields["MinisterId"]);
    return picked(boss(court), {"AttackedMinister"});
});
}

/*
 * Leads the player along a chain of dungeon points, fighting armies with soldiers and warlords
 * with ministers. "Progress" holds the last point passed, and `currentPoint` derives from it the
 * one point that can be attacked. A lost battle leaves its surviving enemies in "EnemyArmyNum" for
 * the next attempt. Battles and the warlord's defeat both end in `pass`, which moves "Progress" on
 * and pays for a finished level. The awards along the road are claimed separately, by comparing
 * their rows with "Progress".
 */
#include "enum/ITEMTYPE.h"
#include "enum/LEARDERBOARD_TYPE.h"
#include "modules/court/dungeon/DungeonFightMod.h"
#include "modules/court/dungeon/PointId.h"
#include "practice/PracticeRule.h"
#include "practice/attacks.h"
#include "practice/scores.h"
#include "value/lists.h"

namespace {
Value pointRow(const Court& court, const Value& id) {
    return findRecord(court.tables()["TcDungeonPoint"], {{"Id", id}});
}

Value nextPoint(const Court& court, const Value& point) { return pointRow(court, point["NextPointId"]); }
Value currentPoint(const Court& court) {
    // Before the first victory "Progress" is 0 and names no point, so the road starts at the first
    // row.
    const Value passed = court.block("TbRoleDungeon")["Progress"];
    return passed == 0 ? court.tables()["TcDungeonPoint"][1] : nextPoint(court, pointRow(court, passed));
}

Value levelOf(const Court& court, const Value& point) {
    const PointId at = PointId::of(point["Id"]);
    return findRecord(court.tables()["TcDungeonLevel"], {{"SceneId", at.scene}, {"LevelId", at.level}});
}

// False for a warlord's point, and for the missing point after the last one, so the loops below
// stop at both. `attackWarlord` has to tell the two apart itself.
bool hasArmy(const Value& point) { return point["ArmyNum"].integer() > 0; }

std::int64_t enemiesAt(const Court& court, const Value& point) {
    const std::int64_t wounded = court.block("TbRoleDungeon")["EnemyArmyNum"].integer();
    // The survivors count for the current point alone. Points further on, which `sweep` looks at
    // in advance, have their full army, and 0 means that nobody has been beaten yet.
    return wounded > 0 && point["Id"] == currentPoint(court)["Id"] ? wounded : point["ArmyNum"].integer();
}

// Soldiers lost for each enemy who falls, as the player was told before.
double lossRate(const Value& level) { return dungeonFightMod().calFightDamage(level); }

std::int64_t costOf(const Court& court, const Value& point) {
    return std::int64_t(double(enemiesAt(court, point)) * lossRate(levelOf(court, point)));
}

// The last battle of a level pays for all of it.
void pass(const Court& court, const Value& point, const Value& reply) {
    court.block("TbRoleDungeon").set("Progress", point["Id"]);
    practiceScores::addToBoard(court, LEARDERBOARD_TYPE::DUNGEON, 1);
    const Value level = levelOf(court, point);
    // Levels count their points from 1, so the point whose number equals "PointNum" is the last.
    if (level["PointNum"] == PointId::of(point["Id"]).point)
        reply.set("NextLevelData", {{"Awards", court.give(level["Awards"])}});
}

Value fightAt(const Court& court, const Value& point) {
    const Value campaign = court.block("TbRoleDungeon"), level = levelOf(court, point);
    const std::int64_t soldiers = court.count(ITEMTYPE::SOLDIER, 0), cost = costOf(court, point);
    // With 1000 enemies at a rate of 0.5 a victory costs 500 soldiers. Whoever has only 300 loses
    // them all, 300 / 0.5 = 600 enemies fall, and the 400 left cost 200 next time.
    const bool isWon = cost <= soldiers;
    // No more is taken than the player has, which is why the result is read without a test.
    const Value reply = {
        {"IsWin", isWon}, {"SelfArmyNum", *court.take(ITEMTYPE::SOLDIER, 0, std::min(cost, soldiers))}};
    // This must come before `pass`: afterwards the current point is the next one, and the
    // survivors would be counted for it.
    campaign.set(
        "EnemyArmyNum", isWon ? 0 : enemiesAt(court, point) - std::int64_t(double(soldiers) / lossRate(level)));
    if (isWon) {
        reply.set("Awards", court.give(point["Awards"]));
        pass(court, point, reply);
    }
    // Picked last, so the client learns the progress after a victory and not the one before.
    reply.merge(picked(campaign, {"Progress", "EnemyArmyNum"}));
    return reply;
}

const PracticeRule fight(11302, [](Court& court, const Value& fields) -> Value {
    const Value point = currentPoint(court);
    // The client has to name the point it fights at. A repeated request for a point that is
    // already passed is refused instead of hitting the next one.
    if (!hasArmy(point) || !isSameId(point["Id"], fields["PointId"])) return Court::refusal("No enemy stands there.");
    return fightAt(court, point);
});

// Up to the next warlord.
const PracticeRule sweep(11307, [](Court& court, const Value& fields) -> Value {
    if (!hasArmy(currentPoint(court))) return Court::refusal("No enemy stands there.");
    // Status 0 only asks for the price. The costs up to the next warlord are added up, and no
    // soldier is taken.
    if (fields["AttackStatus"] == 0) {
        std::int64_t cost = 0;
        for (Value point = currentPoint(court); hasArmy(point); point = nextPoint(court, point))
            cost += costOf(court, point);
        return {{"AttackLostArmyNum", cost}};
    }
    Value last, awards;
    do {
        last = fightAt(court, currentPoint(court));
        // The current point is looked up anew for each battle, as `pass` has moved on. The loop
        // ends with a defeat, at a warlord or at the end of the road, and awards won before a
        // defeat are kept.
        awards = joined({awards, last["Awards"], last["NextLevelData"]["Awards"]});
    } while (last["IsWin"] && hasArmy(currentPoint(court)));
    const Value reply = picked(last, {"Progress", "EnemyArmyNum", "SelfArmyNum"});
    // The loop stops at the first defeat, so the last battle speaks for the whole sweep.
    reply.merge({{"is_win", last["IsWin"] ? 1 : 0}, {"Awards", awards}});
    return reply;
});

const PracticeRule tellWarlord(11303, [](Court& court, const Value&) { return court.state("Warlord").copy(); });

const PracticeRule attackWarlord(11304, [](Court& court, const Value& fields) -> Value {
    const Value warlord = court.state("Warlord"), point = currentPoint(court), minister = fields["MinisterId"];
    if (!point || hasArmy(point)) return Court::refusal("No warlord stands there.");
    if (!practiceAttack::strike(court, minister, warlord, "HP", warlord["AttackedMinister"]))
        return practiceAttack::tired();
    warlord["MinisterAttackTimes"].add(minister.text(), 1);
    const Value reply = picked(warlord, {"HP", "AttackedMinister"}).copy();
    // As long as the warlord stands, the reply tells only his strength and the ministers used. The
    // point is passed with the blow that brings him to 0.
    if (warlord["HP"] != 0) return reply;
    reply.set("Progress", point["Id"]);
    pass(court, point, reply);
    return reply;
});

const PracticeRule recover(11306, [](Court& court, const Value& fields) -> Value {
    const Value attacked = court.state("Warlord")["AttackedMinister"];
    // Payment comes first, so a minister is not released if it fails.
    if (!practiceAttack::payRecovery(court)) return Court::refusal("You don't have enough for this.");
    practiceAttack::release(attacked, fields["MinisterId"]);
    return {{"AttackedMinister", attacked}, {"FightToken", court.count(ITEMTYPE::SPECIAL_ITEM, practiceAttack::token)}};
});

// The row that is named, or all.
Value claimRoad(Court& court, const Value& fields) {
    // `open` is built anew from the table each time: it takes the rows that are reached and
    // unclaimed but were not asked for. Ids are compared by size with "Progress", so they have to
    // rise along the road.
    const Value campaign = court.block("TbRoleDungeon"), claimed = campaign.make("GetAwardList"), open = Value::table();
    Value awards;
    for (const Value& row : court.tables()["TcDungeonAward"].items()) {
        if (containsId(claimed, row["Id"]) || row["Progress"].integer() > campaign["Progress"].integer()) continue;
        const bool isWanted = !fields["AwardCfgId"] || isSameId(fields["AwardCfgId"], row["Id"]);
        (isWanted ? claimed : open).push(row["Id"]);
        if (isWanted) awards = joined({awards, court.give(row["Awards"])});
    }
    // Stored before the refusal, so the list is brought up to date even if nothing was claimed.
    campaign.set("CanGetAwardList", open);
    if (!awards) return Court::refusal("There is nothing to claim.");
    return {{"GetAwardList", claimed}, {"CanGetAwardList", open}, {"Awards", awards}};
}
const PracticeRule claimRow(11311, claimRoad), claimAll(11312, claimRoad);
}

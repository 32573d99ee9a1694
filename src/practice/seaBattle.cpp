/*
 * Picks a foe for each battle, sets its fleet against the player's and fights the waters one by
 * one. The battle number alone chooses among the alliances and fleets at hand, so the same number
 * gives the same foe while these do not change. A line-up is fought on a copy, and the wins are
 * counted from its list of winners.
 */
#include "practice/seaBattle.h"

#include "practice/alliance.h"
#include "practice/attacks.h"
#include "tools/lists.h"

#include <algorithm>
#include <cmath>

namespace {
std::int64_t soldiersOf(const Value& side) {
    std::int64_t soldiers = 0;
    for (const Value& row : side.items()) soldiers += row["SoldierNum"].integer();
    return soldiers;
}

// Losses and victims are shared by the strength with which each has come.
void share(const Value& side, std::int64_t left, std::int64_t beaten) {
    // Of 300 and 100 soldiers with 200 left, the rows keep 150 and 50. Each row is rounded by
    // itself. A side without rows is passed over, so nothing is divided by its 0.
    const std::int64_t sent = soldiersOf(side);
    for (const Value& row : side.items()) {
        const double part = row["SoldierNum"].number() / double(sent);
        row.merge({{"LeftNum", std::llround(part * double(left))}, {"KillNum", std::llround(part * double(beaten))}});
    }
}
}

Value practiceSea::foeOf(const Court& court, std::int64_t battle) {
    const auto canFight = [&, own = court.block("TbAlliance")["Id"]](const Value& one) {
        return !isSameId(one["Id"], own) && practiceAlliance::membersOf(court, one).size() >= waters;
    };
    const Value others = filter(court.state("Alliances"), canFight);
    // Lists count from 1: with 4 alliances, battles 0 to 3 meet the first to the fourth, and
    // battle 4 the first again. The max avoids a division by zero when none can fight.
    return others[battle % std::max(others.size(), 1) + 1];
}

Value practiceSea::lineUpOf(const Court& court, const Value& fleet, std::int64_t battle) {
    const Value foe = foeOf(court, battle), members = practiceAlliance::membersOf(court, foe),
                fleets = court.state("AllianceFoes"), foes = Value::table();
    // The key of each fleet entry is both the water and the place of the member who mans it, which
    // is why a foe needs as many members as there are waters.
    if (fleet.size() > 0)
        for (const auto& [line, soldiers] : fleets[battle % fleets.size() + 1].fields())
            foes.push({{"RoleGuid", members[line]["RoleGuid"]}, {"BattleshipType", line}, {"SoldierNum", soldiers}});
    return Value{{"AllianceNameList", Value::list({court.block("TbAlliance")["Name"], foe["Name"]})},
        {"AllianceDataList", fleet}, {"EnemyDataList", foes}}
        .copy();
}

Value practiceSea::foughtOut(const Value& lineUp) {
    const Value battle = lineUp.copy(), winners = Value::table();
    for (int line = 1; line <= waters && battle["EnemyDataList"].size() > 0; line++) {
        const Value own = filtered(battle["AllianceDataList"], {{"BattleshipType", line}}),
                    enemy = filtered(battle["EnemyDataList"], {{"BattleshipType", line}});
        const std::int64_t sent = soldiersOf(own), met = soldiersOf(enemy);
        const practiceAttack::Battle result = practiceAttack::battle({sent}, met);
        // What one side has lost is what the other has beaten. If 350 of 500 are left and all 300
        // foes fall, the foes are told 0 left and 150 beaten.
        share(own, result.left[0], result.foeLost);
        share(enemy, met - result.foeLost, sent - result.left[0]);
        // The place in this list is the number of the water, so one entry must be pushed for each.
        // Without foes the list stays empty.
        winners.push(result.isWon ? Side::own : Side::foes);
    }
    battle.set("WinnerList", winners);
    return battle;
}

int practiceSea::countWon(const Value& battle, Side side) {
    return filter(battle["WinnerList"], [side](const Value& winner) { return winner == side; }).size();
}

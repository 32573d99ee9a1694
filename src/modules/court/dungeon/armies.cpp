/*
 * Computes the sizes of both armies and how long the areas rest. The enemy's size joins what is
 * left at the current point with the table's numbers for later points. The rests come from the
 * fight times that noteFight keeps for the role, set against the configured rest and, in
 * getFightCd and getFightRest, shortened by speed-up buffs.
 */
#include "configs/CfgManager.h"
#include "enum/DUNGEON.h"
#include "modules/court/dungeon/DungeonMod.h"
#include "modules/court/dungeon/PointId.h"
#include "modules/player/role/RoleMod.h"
#include "tools/numbers.h"
#include "value/lists.h"

namespace {
std::int64_t areaRest() { return cfgManager()["envset"]["DUNGEON"]["AREA_CD"].integer(); }    // seconds
}

bool DungeonMod::judgeSoliders() const { return roleMod().getResource("Soldiers") > 0; }

int DungeonMod::calSelfSoliderNum() const { return figuresOf(roleMod().getResource("Soldiers")); }

int DungeonMod::figuresOf(std::int64_t soldiers) {
    constexpr std::int64_t most = 2500000, perFigure = 100000;
    constexpr int few = 5, all = 30;
    if (soldiers <= 0) return 0;
    if (soldiers > most) return all;
    // Up to 100000 soldiers show 5 figures, 250000 show 4 + 2 = 6, and 2500000 show 4 + 25 = 29;
    // only above that are there 30.
    return soldiers > perFigure ? int(few - 1 + soldiers / perFigure) : few;
}

std::int64_t DungeonMod::getArmyNum() const {
    const std::int64_t left = getTbRoleDungeon()["EnemyArmyNum"].integer();
    // A stored 0 is read as a point not yet attacked, whose army is still whole.
    return left != 0 ? left : getCurPointCfg().ArmyNum;
}

std::string DungeonMod::getCurLevelEnemySoliders(const Value& levelRow) const {
    PointId point = PointId::of(getDungeonProgress());
    std::int64_t soldiers = getArmyNum();
    // The current point is already counted with what is left of it, so the loop starts one
    // further: at point 3 of 5 it adds points 4 and 5.
    for (++point.point; point.point <= levelRow["PointNum"].integer(); ++point.point)
        soldiers += getPointCfg(point.id()).ArmyNum;
    return numericConversion(soldiers);
}

Value DungeonMod::getPointMinisterId(const Value& position) const {
    const Value heads = getTbRoleDungeon()["PosHeadList"];
    // Without a list of heads, positions 1 to 5 stand for themselves and others become 1.
    if (!heads) return position.integer() >= 1 && position.integer() <= 5 ? position.integer() : 1;
    return heads[position] ? heads[position] : Value(1);
}

std::int64_t DungeonMod::getFightNum(const Value& area) const {
    return getTbRoleDungeon()["AtkLevelPosStat"][area].integer();
}

void DungeonMod::noteFight(int area, bool isWon) { kept->fights[area] = {dataMod().getNowTime(), isWon}; }

std::vector<DungeonMod::AreaCd> DungeonMod::getAreaCds() const {
    std::vector<AreaCd> areas;
    for (const auto& [area, fight] : kept->fights) {
        // Areas come in rising order, so this only grows the list, and area n lands at index n -
        // 1. Fights in areas 1 and 3 give three entries, the second with the default rest of -1,
        // which no fought area can have, as theirs are multiples of 1000.
        areas.resize(area);
        areas.back() = {(areaRest() - (dataMod().getNowTime() - fight.time)) * 1000, fight.isWon};
    }
    return areas;
}

std::int64_t DungeonMod::getFightCd() const {
    std::int64_t speed = 100;
    for (const Value& buff : getBuffList().items())
        if (buff == DUNGEON::BUFF_SPEEDUP) speed += getBuffCfg(buff)["CfgData"]["SpeedUp"].integer();
    // Rounds up, so that the rest is never told too short: 60 seconds at speed 130 give (6000 +
    // 129) / 130 = 47, not 46.
    return (100 * areaRest() + speed - 1) / speed;
}

std::int64_t DungeonMod::getFightRest(int area) const {
    const auto last = kept->fights.find(area);
    return last == kept->fights.end() ? 0 : getFightCd() - (dataMod().getNowTime() - last->second.time);
}

Value DungeonMod::getBuffList() const { return tableOr(getTbRoleDungeon()["UnlockBuffList"]); }

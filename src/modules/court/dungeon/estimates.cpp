/*
 * Estimates the cost of a fight before it takes place. calFightDamage compares the Military values
 * of both sides, and the other two turn that ratio into a label or a number of soldiers.
 */
#include "configs/CfgManager.h"
#include "modules/court/dungeon/DungeonFightMod.h"
#include "modules/court/dungeon/DungeonMod.h"
#include "modules/player/role/RoleMod.h"

#include <algorithm>

double DungeonFightMod::calFightDamage(const Value& enemy) const {
    constexpr double least = 0.26;
    // The added 1 keeps the divisor above 0 for a player without Military. An enemy of 3000
    // against 1000 gives 4 / 2 = 2.
    const auto strength = [](double military) { return 1 + military / 1000; };
    return std::max(
        least, strength(enemy["Military"].number()) / strength(double(roleMod().getIndicators("Military"))));
}

DungeonFightMod::DamageLevel DungeonFightMod::calFightDamageLevel(const Value& enemy) const {
    constexpr struct {
        double below;
        int number;
    } levels[] = {{40, 17}, {60, 15}, {80, 1}, {100, 9}, {10000000, 11}};
    const double percent = 100 * calFightDamage(enemy);
    // The first match wins, so the limits must rise: 85 percent gives the fourth label and number
    // 9.
    const auto* level = std::ranges::find_if(levels, [=](const auto& each) { return percent < each.below; });
    if (level == std::end(levels)) return {"高", 6};
    return {cfgManager().contents("DUNGEON")["BATTLE_DAMAGE_TABLE"][level - levels + 1].text(), level->number};
}

std::int64_t DungeonFightMod::getFightSoliders(const Value& enemy) const {
    // With 5000 enemies and a ratio of 2, 10000 would fall; a player who has 8000 loses at most
    // those.
    const double fallen = double(dungeonMod().getArmyNum()) * calFightDamage(enemy);
    return saturated(std::min(double(roleMod().getResource("Soldiers")), fallen));
}

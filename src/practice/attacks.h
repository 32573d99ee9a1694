// Ministers who fight: each strikes a boss or a beast with his power, once until he has recovered, and line-ups meet in
// battles.
#pragma once
#include "enum/ITEMTYPE.h"
#include "practice/Court.h"
#include "value/lists.h"

#include <algorithm>
#include <numeric>
#include <vector>

namespace practiceAttack {
constexpr int token = 9;    // the special item of a recovery

// Lowers the target's health and gives by how much: 0 if the minister is among those who have attacked.
inline std::int64_t strike(
    const Court& court, const Value& minister, const Value& target, Key health, const Value& attacked) {
    if (containsId(attacked, minister)) return 0;
    const Value power = findRecord(court.block("TbMinister"), {{"Id", minister}})["FightPower"];
    const std::int64_t damage = std::min(power.integer(), target[health].integer());
    if (damage > 0) attacked.push(minister);
    target.add(health, -damage);
    return damage;
}

inline Value tired() { return Court::refusal("This minister cannot attack now."); }
inline bool payRecovery(const Court& court) { return court.take(ITEMTYPE::SPECIAL_ITEM, token, 1).has_value(); }

inline void release(const Value& attacked, const Value& minister) {
    attacked.removeIf([&](const Value& id) { return isSameId(id, minister); });
}

using Strengths = std::vector<std::int64_t>;    // of a line-up, who stands in front first
inline std::int64_t sum(const Strengths& side) { return std::accumulate(side.begin(), side.end(), std::int64_t(0)); }

struct Battle {
    bool isWon;
    Strengths left;    // of one's own side, which is hit from the front
    std::int64_t foeLost;
};
// The stronger side wins, and loses half of what the other had. Whoever is attacked by his equal holds out.
Battle battle(Strengths own, std::int64_t foe);

Strengths powersOf(const Court& court, const Value& ids);
// The same with what the star ministers among them add in this event, and what else strengthens all of them: 0.1 for 10 %.
Strengths strengthened(Strengths powers, const Value& ids, int activityType, double bonus = 0);
}

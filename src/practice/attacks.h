// Ministers who strike a boss or a beast with their power, each once until he has recovered.
#pragma once
#include "enum/ITEMTYPE.h"
#include "practice/Court.h"
#include "value/lists.h"

#include <algorithm>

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
}

/*
 * Reckons how line-ups fare: their powers are looked up by minister, raised by star talents and an
 * event's bonus, and set against a foe's single number.
 */
#include "practice/attacks.h"

#include "modules/timed/StarBonus.h"
#include "practice/ministers.h"

namespace practiceAttack {
Battle battle(Strengths own, std::int64_t foe) {
    const std::int64_t had = sum(own);
    const bool isWon = had > foe;
    // A line-up of {30, 50} beats 60, loses 30 and is left with {0, 50}. Against 80 it loses
    // everything, and the foe loses 40.
    std::int64_t lost = isWon ? foe / 2 : had;
    for (std::int64_t& one : own) {
        const std::int64_t hit = std::min(one, lost);
        one -= hit;
        lost -= hit;
    }
    return {isWon, std::move(own), isWon ? foe : had / 2};
}

Strengths powersOf(const Court& court, const Value& ids) {
    Strengths powers;
    for (const Value& id : ids.items()) powers.push_back(practiceMinisters::find(court, id)["FightPower"].integer());
    return powers;
}

Strengths strengthened(Strengths powers, const Value& ids, int activityType, double bonus) {
    const Value talents = practiceMinisters::starTalents(ids, activityType);
    int at = 0;
    for (std::int64_t& power : powers) {
        const StarBonus star = StarBonus::of(ids[++at], talents["SelfTalentBuff"], talents["TeamTalentBuff"]);
        power = saturated(double(power) * (1 + star.own + star.shared + bonus));
    }
    return powers;
}
}

// What the academies and the duels of the contest have in common.
#pragma once
#include "practice/attacks.h"

namespace practiceContest {
constexpr int leastRank = 3;    // of the ministers who take part

// The player's line-up with the strength that his ministers have by now.
Value readyDuelist(const Court& court);

struct Bouts {
    Value results;    // 1 for each that is won
    bool isWon;       // the battle, if most of the foes are beaten
};
// Each minister fights who stands in his place, and the stronger wins.
Bouts fightBouts(const practiceAttack::Strengths& own, const practiceAttack::Strengths& foes);
}

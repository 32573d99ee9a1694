// What star ministers add in the line-up of an event, 0.1 for 10 %: each for himself, and the best of a team for all of it.
#pragma once
#include "modules/ministers/minister/MinisterTalentMod.h"

struct StarBonus {
    double own, shared;
    Value sharedBy;

    // From the server's multipliers, by the ids of the ministers.
    static StarBonus of(const Value& ministerId, const Value& forThemselves, const Value& forAll) {
        const auto [best, holder] = ministerTalentMod().getStarMinisterBuff(forAll);
        return {forThemselves[ministerId.text()].number(1) - 1, best - 1, holder};
    }
};

// The final awards of cross-server activities: clothes for whoever ends first and has reached enough.
#pragma once
#include "engine/registry.h"
#include "value/value.h"

class FinalAwardMod {
public:
    bool checkShowFinalAward(const Value& activityType) const;

    // The activity's row, with the rows of the clothes in it as `MyShowDisplayCfg`.
    Value getFinalAwardCfgWithActivityType(const Value& activityType) const;

    // The same with how the player stands: `ExtraList`, whose `Status` is a FINAL_AWARD_STATUS, and
    // `FinalClothHasAward`. Takes what `finalAward` makes; none if the activity gives no clothes.
    Value getFinalAwardConditionCfg(const Value& award) const;

    // Whether the champion has yet to take his award, or to choose his clothes, for which `hasClothes` is 0. The first takes
    // what the last one told.
    static bool canClaim(const Value& condition, const Value& hasClothes);
    bool isWaiting(const Value& award, const Value& hasClothes) const {
        return canClaim(getFinalAwardConditionCfg(award), hasClothes);
    }
    bool isWaiting(const Value& award) const { return isWaiting(award, award["HasGetFinalClothAward"]); }
    static bool isClothesPickOpen();
};

inline FinalAwardMod& finalAwardMod() { return module<FinalAwardMod>(); }

/*
 * Keeps the state of the final award and changes it when a claim is agreed to. The award itself
 * and the clothes are tracked apart, as `Status` and `FinalClothHasAward`, and both changes end in
 * `onChange` so that the views can redraw.
 */
#include "scene/activity/award/final/FinalAward.h"

#include "enum/FINAL_AWARD_STATUS.h"
#include "modules/activities/common/ActivityStageMod.h"
#include "modules/activities/common/FinalAwardMod.h"
#include "modules/timed/rankAward.h"
#include "value/lists.h"

using namespace FINAL_AWARD_STATUS;

FinalAward::FinalAward(FinalAwardCfg of)
    : cfg(std::move(of)), condition(finalAwardMod().getFinalAwardConditionCfg(cfg.data)) {}

bool FinalAward::canClaim() const { return FinalAwardMod::canClaim(condition, condition["FinalClothHasAward"]); }

Value FinalAward::clothes() const {
    const Value rows = joined({condition["MyShowDisplayCfg"]});
    // The negated key puts the higher `Sex` first.
    sortBy(rows, [](const Value& row) { return -row["Sex"].integer(); });
    return rows;
}

void FinalAward::claim(Callback<> claimed) {
    if (claiming.isOpen()) return;
    const auto agreed = claiming.answer([this, claimed] {
        // The status moves before the two callbacks run, so both already see the award as claimed.
        condition["ExtraList"].set("Status", activityStageMod().judgeWorship(cfg.data) ? LOOK : YET_GET);
        onChange();
        claimed();
    });
    // Without a claim function nothing is asked, and the award counts as claimed at once.
    if (cfg.getAwardFun) cfg.getAwardFun(agreed);
    else agreed();
}

void FinalAward::setFinalClothHasAward(const Value& flag) {
    condition.set("FinalClothHasAward", flag);
    if (const auto* keep = cfg.data["setFinalClothReward"].as<KeepClothes>()) (*keep)(flag);
    onChange();
}

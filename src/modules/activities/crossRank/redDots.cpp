/*
 * Decides when a ranking shows a red dot. A ranking must still exist; then claimable awards, the
 * season's second stage, a power that has grown since the sign-up, or a missing talent each
 * suffice. The opened record and the synced list are both consulted, since either may know of an
 * award.
 */
#include "modules/player/redDot/RedDots.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/StageWindow.h"
#include "scene/season/seasonAwards.h"
#include "value/lists.h"
#include "value/successors.h"

namespace {
const RedDots dots{{"cross_activity_achievement", {.actionListener = [] { return crossRankMod().hasAwardToClaim(); }}}};

bool canRaiseSignUp(const Value& activity) {
    const Value type = activity["ActivityType"], recorded = activity["ActorScore"];
    const bool hasSignUp =
        type == crossRankType::wuxing || type == crossRankType::equipment || type == crossRankType::talentPower;
    // A recorded 500 against a present 650 raises the dot; equal values do not, as signing up
    // again would gain nothing.
    return hasSignUp && recorded && secondsUntil(activity["PrepareEndTime"]) && hasSignUpLevel(type) &&
           recorded.integer() < roleMod().getIndicators("Comprehensive");
}

bool lacksTalent(const Value& activity) {
    // `CfgId` 0 means that nobody is designated, and a rank above 0 that the player has signed up.
    return activity["ActivityType"] == crossRankType::talentPower && activity["CfgId"] == 0 &&
           activity["ActorRank"].integer() > 0 &&
           isNowBetween(activity["StartTime"], activity["EndTime"], Edges::opening);
}
}

bool CrossRankMod::checkCrossRankRedStatus(const Value& activityType) const {
    if (!checkCrossRankExist(activityType)) return false;
    if (activityType) return getCrossEntranceRedStatus(activityType);
    for (const Value& activity : shown.items())
        if (getCrossEntranceRedStatus(activity["ActivityType"])) return true;
    return false;
}

bool CrossRankMod::getCrossEntranceRedStatus(const Value& activityType) const {
    if (!shown.size()) return false;
    const Value activity = getSingleCrossRankData(activityType), claimable = activity["AchieveStatus"];
    // The opened record counts only for its own type, and no longer once the listed ranking has
    // succeeded it.
    const bool isOpened =
        isSameId(kept->current["ActivityType"], activityType) && !isSuccessor(activity["ActivityId"], eventId());
    if (isOpened && hasAwardToClaim()) return true;
    // Several listed rankings may share a type, so all of them are looked at and not just the one
    // found above.
    for (const Value& ofType : filtered(shown, {{"ActivityType", activityType}}).items())
        if (ofType["SeasonSecondRed"] || hasSeasonAward(activityType)) return true;
    // Only a true boolean counts as claimable here; a number in that field raises no dot.
    return (claimable.kind() == Value::Kind::truth && claimable) || canRaiseSignUp(activity) || lacksTalent(activity);
}

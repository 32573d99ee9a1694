/*
 * Asks for the milestones of cross-server events and claims them, and fits award lists to whether
 * an event pays season scores. Both requests pass through `sendOfEvent`, which compares the event
 * at sending with the one at answering before a reply may touch the stored milestones.
 */
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/activities/season/seasonTables.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/player/item/ItemMod.h"
#include "scene/season/SeasonUi.h"
#include "tools/lists.h"
#include "tools/text.h"
#include "value/successors.h"

namespace {
// Type and id must both match, so an item of the same type with another id stays in the list.
bool isSeasonScore(const Value& award) {
    const Value item = ItemMod::getItemInfoDict(award);
    return item["ItemType"] == ITEMTYPE::SEASON_SCORE && item["ItemId"] == 0;
}

// A claim of all rows fills the number into text 7; a claim of one takes text 4 and ignores the
// number.
std::string congratulation(bool isGetAll, int newlyClaimed) {
    constexpr int forOne = 4, forAll = 7;
    const Value texts = seasonText("CROSS_ACTIVITY_AWARD");
    return isGetAll ? extraStringGsub(texts[forAll], {{"{num}", newlyClaimed}}) : texts[forOne].text();
}
}

// With `addScores` the special award goes in front if the event pays scores; without it the score
// items are removed if the event does not. In the other two cases the list comes back unchanged,
// so false for a paying event keeps the scores that are already in it.
Value SeasonMod::returnScoreAwardList(const Value& awards, const Value& activityType, bool addScores) const {
    const Value constants = cfgManager()["seasonEnvset"];
    const bool paysScores =
        countsForSeason(activityType) && containsId(constants["SHOW_SEASON_SCORE_CFG"], activityType);
    if (addScores && paysScores) return joined({Value::list({constants["SPECIAL_AWARD"]}), awards});
    if (!addScores && !paysScores) return filter(awards, std::not_fn(isSeasonScore));
    return awards;
}

// What is told of an event is kept by its type. If the next one has begun meanwhile, only the awards are taken.
void SeasonMod::sendOfEvent(int action, const Value& fields, const Value& activityType, Reply answered) {
    // The capture fixes the event at the time of sending. If 7 was running then and its successor
    // 8 is when the answer comes, `answered` is not called, and so neither is the caller's `done`.
    const auto take = [=, event = crossSet::runningEvent(activityType)](const Value& reply) {
        if (isSuccessor(crossSet::runningEvent(activityType), event)) itemMod().receive(reply["AwardList"]);
        else answered(reply);
    };
    send(action, fields, take);
}

void SeasonMod::getSecondStageData(
    const Value& activityId, const Value& taskType, const Value& activityType, Reply done) {
    const auto take = [this, activityType, done](const Value& reply) {
        takeSecondStage(activityType, reply, "ProgressValue");
        done(reply);
    };
    sendOfEvent(19771, {{"ActivityId", activityId}, {"TaskType", taskType}}, activityType, take);
}

void SeasonMod::getSecondStageAward(const SecondStageClaim& claim, Reply done) {
    const Value fields{{"ActivityId", claim.activityId}, {"TaskId", claim.position}, {"IsGetAll", int(claim.isGetAll)},
        {"TaskType", claim.taskType}};
    sendOfEvent(19772, fields, claim.activityType, [this, claim, done](const Value& reply) {
        const Value claimed = reply["SecondAwardStatus"];
        // Has to be worked out before the new claims are stored below: two claimed before and five
        // in the reply make 3, while afterwards it would be 0.
        const int newlyClaimed = claimed.size() - getSecondStageStatus(claim.activityType, "secondAwardStatus").size();
        if (const Value awards = reply["AwardList"]) {
            itemMod().saveAwardList(awards);
            seasonUi().createSeasonRedPopups({.key = "cross_activity_award",
                .extra = {{"strs", congratulation(claim.isGetAll, newlyClaimed)}, {"awardList", awards}}});
        }
        setSecondStageStatus(claim.activityType, "secondAwardStatus", claimed);
        // Follows the store, so that listeners who check the milestones see the new claims.
        eventManager().dispatchEvent("update_second_stage_red");
        done(reply);
    });
}

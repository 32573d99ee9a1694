/*
 * Decides whether an event pays into the season and leads from the event's page to those awards.
 * An event pays if the season counts its type and its second stage has begun; the dot and the
 * button both rest on that test. Pressing the button fetches the second stage first, and the
 * dialog is then built from the reply together with the configured stages and task type.
 */
#include "scene/season/seasonAwards.h"

#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/activities/season/SeasonTaskMod.h"
#include "modules/activities/season/seasonTables.h"
#include "scene/activity/season/SeasonCrossAwardDialog.h"
#include "scene/season/crossActivities.h"

bool paysIntoSeason(const Value& activityType) {
    return seasonMod().countsForSeason(activityType) && hasSecondStageBegun(activityType);
}

bool hasSeasonAward(const Value& activityType) {
    return paysIntoSeason(activityType) && seasonMod().checkSecondStageAward(activityType);
}

void showSeasonAwards(const Value& activityId, const Value& activityType, const Value& reply) {
    const Value taskType = seasonMod().getActivityTaskType(activityType);
    showSeasonCrossAwardDialog({.response = reply,
        .secondStageList = seasonMod().getSeasonSecondStageCfg(activityType),
        .taskTypeCfg =
            seasonTaskMod().getSeasonChallengeTaskTypeCfg(CLASS_TASK_TYPE_CFG::ACTIVITY_SEASON_CLASSID, taskType),
        .taskType = taskType,
        .activityId = activityId,
        .activityType = activityType});
}

// The test is made when the sheet is drawn, so the button appears with the first drawing after the
// second stage begins.
void offerSeasonAwards(page::Sheet& sheet, const Value& activityId, const Value& activityType) {
    if (!paysIntoSeason(activityType)) return;
    // The dialog needs the reply, so it opens in the callback and not beside the request.
    const auto ask = [=](const page::Done& done) {
        seasonMod().getSecondStageData(activityId, seasonMod().getActivityTaskType(activityType), activityType,
            done.after([=](const Value& reply) { showSeasonAwards(activityId, activityType, reply); }));
    };
    sheet.button({.label = seasonText("SEASON_AWARD").text(),
        .run = ask,
        .style = page::Action::plain,
        .hasDot = hasSeasonAward(activityType)});
}

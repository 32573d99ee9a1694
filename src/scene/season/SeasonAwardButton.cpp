#include "scene/season/SeasonAwardButton.h"

#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/activities/season/SeasonTaskMod.h"
#include "modules/activities/season/seasonTables.h"
#include "scene/activity/season/SeasonCrossAwardDialog.h"
#include "scene/season/crossActivities.h"

SeasonAwardButton::SeasonAwardButton(Value eventId, Value eventType)
    : activityId(std::move(eventId)), activityType(std::move(eventType)) {
    button = add<Button>(ButtonLook{
        .label = {.text = seasonText("SEASON_AWARD").text()}, .glyph = "glyph_sign", .onRelease = [this] { ask(); }});
    isVisible = seasonMod().countsForSeason(activityType) && hasSecondStageBegun(activityType);
    eventManager().addEventListener("update_second_stage_red", onClaim);
    showRed();
}

void SeasonAwardButton::ask() {
    if (asking.isOpen()) return;
    const Value taskType = seasonMod().getActivityTaskType(activityType);
    seasonMod().getSecondStageData(activityId, taskType, activityType, asking.answer([=, this](const Value& reply) {
        showRed();
        showSeasonCrossAwardDialog({.response = reply,
            .secondStageList = seasonMod().getSeasonSecondStageCfg(activityType),
            .taskTypeCfg =
                seasonTaskMod().getSeasonChallengeTaskTypeCfg(CLASS_TASK_TYPE_CFG::ACTIVITY_SEASON_CLASSID, taskType),
            .taskType = taskType,
            .activityId = activityId,
            .activityType = activityType});
    }));
}

void SeasonAwardButton::showRed() { button->setBadge(seasonMod().checkSecondStageAward(activityType) ? -1 : 0); }

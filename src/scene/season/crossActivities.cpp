/*
 * Joins what the season's configuration says of an event type with the hub's record of that event,
 * which gives the way in, the theme that ends the image name, and the second stage.
 */
#include "scene/season/crossActivities.h"

#include "configs/CfgManager.h"

std::optional<CrossActivityEntry> crossActivityEntry(const Value& activityType) {
    const Value row = cfgManager()["seasonEnvset"]["GOTO_CROSS_ACTIVITY_CFG"][activityType];
    if (!row) return std::nullopt;
    const crossSet::HubEvent event = crossSet::hubEventOfType(activityType);
    return CrossActivityEntry{event.way, row["imgPath"].text() + event.theme().text(), row["sortId"].integer()};
}

bool hasSecondStageBegun(const Value& activityType) {
    return bool(crossSet::hubEventOfType(activityType).secondStage());
}

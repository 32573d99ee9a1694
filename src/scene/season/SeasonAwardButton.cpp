/*
 * Makes the button that opens the season awards of an event. A tap sends a request, and its reply
 * renews the red mark and then opens the awards; the mark is also renewed on
 * update_second_stage_red.
 */
#include "scene/season/SeasonAwardButton.h"

#include "modules/activities/season/SeasonMod.h"
#include "modules/activities/season/seasonTables.h"
#include "scene/season/seasonAwards.h"

SeasonAwardButton::SeasonAwardButton(Value eventId, Value eventType)
    : activityId(std::move(eventId)), activityType(std::move(eventType)) {
    button = add<Button>(ButtonLook{
        .label = {.text = seasonText("SEASON_AWARD").text()}, .glyph = "glyph_sign", .onRelease = [this] { ask(); }});
    isVisible = paysIntoSeason(activityType);
    eventManager().addEventListener("update_second_stage_red", onClaim);
    showRed();
}

void SeasonAwardButton::ask() {
    // A tap while a request is still open does nothing, so quick taps do not open the awards
    // twice.
    if (asking.isOpen()) return;
    const auto answered = [this](const Value& reply) {
        showRed();
        showSeasonAwards(activityId, activityType, reply);
    };
    seasonMod().getSecondStageData(
        activityId, seasonMod().getActivityTaskType(activityType), activityType, asking.answer(answered));
}

void SeasonAwardButton::showRed() { button->setBadge(seasonMod().checkSecondStageAward(activityType) ? -1 : 0); }

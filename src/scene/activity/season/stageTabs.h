// The two tabs of an event's stage awards.
#pragma once
#include "scene/activity/season/SeasonCrossAwardDialog.h"
#include "scene/activity/season/seasonPage.h"

std::shared_ptr<TabPage> milestonesTab(const SeasonCrossAward& event);
std::shared_ptr<TabPage> groupAwardsTab(const Value& response);

// Each has two lines of the player's standing below the stage's clock, and a control at the foot of that column.
std::shared_ptr<FilledText> addStanding(
    Group& page, int line, const Value& words, const std::string& name, const std::string& value);
inline constexpr Point controlPlace{middleOf(sideColumn), 588};

// What a cross-server event pays into the season, and the way there from the event's own screen.
#pragma once
#include "scene/page/Sheet.h"

bool paysIntoSeason(const Value& activityType);
bool hasSeasonAward(const Value& activityType);    // it pays, and something waits to be claimed

// After `getSecondStageData`, whose reply this takes.
void showSeasonAwards(const Value& activityId, const Value& activityType, const Value& reply);

// The button of a page, as long as the event pays.
void offerSeasonAwards(page::Sheet& sheet, const Value& activityId, const Value& activityType);

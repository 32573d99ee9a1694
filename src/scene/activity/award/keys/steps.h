// The steps of single rankings that are more than a call of their feature.
#pragma once
#include "scene/activity/award/keys/RankAwardKey.h"

// Rank activities
std::string rankActivityBanner(const RankAwardPage& page);
void showWinnersClothes(const Value& activityType);    // a frame later, after the awards

// The rank activity across servers
std::string crossActivityBanner(const RankAwardPage& page);
void showCrossContestants(int ranking, const Value& reply);
void trackCrossBoard(const RankAwardPage& page);

void clearAllianceFightRedPoint(const Value& list);

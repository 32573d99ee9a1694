// The types of rank activities that the award screens treat apart.
#pragma once
#include "scene/activity/award/sheet/RankingHeader.h"

inline constexpr int crossRankClass = 4;    // the class of those across servers

inline constexpr int navalRank = 16, diceRank = 21;
inline constexpr int alliancePowerRank = 19, allianceExperienceRank = 24;
inline constexpr int ministerRank = 100, consortRank = 101;

// These are entered from their own event, and not from the main screen's rank button.
inline bool hasOwnEntrance(const Value& activityType) { return activityType == navalRank || activityType == diceRank; }

bool isCrownPrincess(const Value& ministerId);

// With the minister or consort whom the record's ranking is about, if it is about one.
Banner bannerOfRank(const Value& record, std::vector<PictureName> choices);

// The places of one of the boss activity's rankings, in a box of their own.
#pragma once
#include "scene/activity/reusable/rank/RankEdition.h"

void showRankList(const RankEdition& edition, RankEdition::Tab tab, const Value& reply);

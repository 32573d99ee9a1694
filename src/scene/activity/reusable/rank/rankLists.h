// The places of one of the boss activity's rankings, in a box of their own.
#pragma once
#include "scene/activity/reusable/Edition.h"

void showRankList(const Edition& edition, ReusableMod::Ranking tab, const Value& reply);

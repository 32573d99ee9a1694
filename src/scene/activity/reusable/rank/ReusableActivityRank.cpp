#include "scene/activity/reusable/rank/ReusableActivityRank.h"

#include "value/unbuilt.h"

void showReusableActivityRank(const Edition&) { unbuilt(); }

#include "scene/activity/award/RankAwardDialog.h"

#include "value/unbuilt.h"

void showRankAwardDialog(RankAwards) { unbuilt(); }

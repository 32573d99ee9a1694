// The blocks of a page of the rank-award popup, one for each range.
#pragma once
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/activity/award/sheet/RangeBlock.h"

std::vector<std::shared_ptr<RangeBlock>> rangeBlocksOf(const RankAwardPage& page);

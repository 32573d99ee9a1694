// The boxes of the lottery.
#pragma once
#include "value/value.h"

namespace lotteryDialog {
void createCrossLotteryLeaderboard(const Value& reply);
}

#pragma once
// The boxes that open above the sign-up.
#include "value/value.h"

void showPowerRankDetail(const Value& standings);    // {RankList, Rank, Score}
void showSignSuccessBox();
void updateSignPowerBox();    // tells that the new power is recorded

// What holding a big dan over several seasons brings, dan by dan: its awards and its privileges.
#pragma once

void showSeasonContinuousReward();

// Asks the server for those awards first.
void enterSeasonRewards();

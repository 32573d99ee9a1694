// What holding a big dan over several seasons brings, dan by dan: its awards and its privileges.
#pragma once

void showSeasonContinuousReward();

// Enters the current season first, and shows what it paid while the player was away.
void enterSeasonRewards();

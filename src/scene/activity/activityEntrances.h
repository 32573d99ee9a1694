// From the main screen to the activities of the player's own server: each fetches its list anew and then shows it.
#pragma once

void enterTimeLimitActivities();
void enterRankActivities();

// What the boss activity pays for rank. It shows what the last rank request left, so the hub sends one first.
#pragma once
#include "scene/activity/reusable/Edition.h"

void showReusableActivityRank(const Edition& edition);

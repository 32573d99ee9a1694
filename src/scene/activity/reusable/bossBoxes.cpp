#include "scene/activity/reusable/bossBoxes.h"

#include "modules/unbuilt.h"

void getAwardBox(const Edition&) { unbuilt(); }

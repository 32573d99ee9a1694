#include "scene/activity/reusable/storeHouse.h"

#include "modules/unbuilt.h"

void storeHouse(const Edition&, StoreTab, Callback<>) { unbuilt(); }

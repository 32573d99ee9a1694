// Boxes that several activities share.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/value.h"

class ActivityUi {
public:
    // Shows the player in clothes that were just won, by their row. Without a row there is no box.
    void createGetDressDialog(const Value& clothes, Callback<> closed = {});
};
inline ActivityUi& activityUi() { return module<ActivityUi>(); }

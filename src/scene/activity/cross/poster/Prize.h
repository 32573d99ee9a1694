#pragma once
// Whom the winner of the current cross-server ranking gets.
#include "value/value.h"

struct Prize {
    Value ministerId = {}, consortId = {};
    // The item that recruits them, where the award is one
    enum Mode { noItem, package, direct } mode = noItem;
    Value itemType = {}, itemId = {};
};
Prize prizeOf(const Value& activity);

// The awards of the jewellery game hold items, and intimacy for the consort who was chosen for the event.
#pragma once
#include "value/value.h"

namespace jewellery {
struct SplitAwards {
    Value items = Value::table();       // {ItemType, ItemId, Count}
    Value intimacy = Value::table();    // {IntimateLv, AddIntimate, Intimate}; empty if there is none
};

// The reply gets the new `IntimateLv`, for its screen.
SplitAwards splitAwards(const Value& awards, const Value& reply);

// Notes `OldLv` and `LvUpFlag` in the record, so it must come before the awards are saved. False if it is empty.
bool applyIntimacy(const Value& intimacy, const Value& consortId);

// What the box of a score upgrade shows.
Value breakScoreGroup(const Value& upgrade, const SplitAwards& awards);
}

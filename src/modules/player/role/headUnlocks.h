// Heads that events sell for a while. After enough unlocks such a one stays for good.
#pragma once
#include "value/value.h"

// How often it was unlocked: its record {ItemId, UnlockTimes}.
Value unlocksOfHead(const Value& headId);

bool isHeadOwnedForGood(const Value& headId);

// Saves one that was bought. If the player has it already, it only lasts longer.
void takeHead(const Value& award);

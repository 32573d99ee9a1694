// The short stories of the boss activity, each told once.
#pragma once
#include "engine/Callback.h"
#include "value/value.h"

// Tells the first story of this guide scene that is due. `onDone` follows it, or runs at once if none is; it does not
// run outside the open hours, under another tutorial, or when the progress cannot be saved.
void createMainGuidePolt(const Value& guideScene, Callback<> onDone = {});

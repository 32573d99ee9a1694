// The head of the famous character that a ranking's awards can recruit.
#pragma once
#include "engine/Callback.h"
#include "ui/widgets/View.h"

// An empty group where there is none. A tap tells the tier of the award, and whether it is the alliance's.
GroupPtr showStarMinister(const Value& personal, const Value& alliance, Callback<int, bool> tapped);

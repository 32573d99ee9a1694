// The anniversary's boxes that other features open.
#pragma once
#include "value/unbuilt.h"

inline void createCelebrationCardPoster() { unbuilt(); }

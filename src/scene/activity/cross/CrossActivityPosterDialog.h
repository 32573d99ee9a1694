// The poster of a ranked activity across servers: the one whose data was fetched last.
#pragma once
#include "value/unbuilt.h"

inline void showCrossActivityPosterDialog() { unbuilt(); }

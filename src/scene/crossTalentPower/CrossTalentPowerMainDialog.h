// The showdown of minister talents.
#pragma once
#include "value/unbuilt.h"

inline void showCrossTalentPowerMainDialog() { unbuilt(); }

// The way to the pavilion from the pages of ministers and consorts.
#pragma once
#include "scene/page/Sheet.h"

namespace pavilion {
void offerCostumes(page::Sheet& sheet, bool canRaise);    // while one can be unlocked or upgraded there
}

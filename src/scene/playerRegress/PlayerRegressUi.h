// The screens for returning players. While they are closed there is no icon to light up.
#pragma once
#include "value/unbuilt.h"

namespace playerRegressUi {
inline void createPlayerRegressLimitIconEffect() { unbuilt(); }
}

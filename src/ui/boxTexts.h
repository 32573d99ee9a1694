// The texts of the boxes and effects that belong to no single feature.
#pragma once
#include "configs/CfgManager.h"

inline Value boxTexts() { return cfgManager().contents("UI_BOXES"); }

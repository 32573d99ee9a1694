// The boxes of the scroll draw.
#pragma once
#include "engine/Callback.h"

namespace blissActivityDialog {
void showFinishWarning(const Callback<>& leave);    // scrolls would expire unused
}

// The way into the screen on which the boss is attacked.
#pragma once
#include "engine/Callback.h"

struct Edition;

// For the reply of the enter request, whose boss state follows as an event. `onClose` does not run at a logout.
void showReusableInside(const Edition& edition, Callback<> onClose = {});

// The panel that switches language and edition for good: it rewrites the start's switches and restarts the client.
#pragma once
#include "engine/display/Group.h"

namespace switchVersion {
GroupPtr start();    // the caller puts it on the screen. Empty where `BUILDVER` is set
}

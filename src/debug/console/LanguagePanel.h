// The small panel on which a developer picks the language of the tables that are read from then on.
#pragma once
#include "engine/display/Group.h"

namespace console {
GroupPtr newEntrance();    // above every screen, also through a logout
}

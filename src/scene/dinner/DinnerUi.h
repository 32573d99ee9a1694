// The boxes of the banquets.
#pragma once
#include "value/unbuilt.h"
#include "value/value.h"

namespace dinnerUi {
inline void creatGlobalNotice(int /*notice*/) { unbuilt(); }
inline void createAllianceOrFriendAttendingBox(const Value& /*reply*/) { unbuilt(); }
}

#pragma once
// What other screens show of the hall of saints and kings.
#include "engine/display/Group.h"
#include "value/unbuilt.h"

namespace annalsUi {
inline GroupPtr createSaintBuildDetectionGroup(const Value& /*activity*/) {
    return std::make_shared<Group>();
}    // unbuilt()
inline void createSaintKingPopupBox(const Value& /*standing*/, const Value& /*reply*/) { unbuilt(); }
}

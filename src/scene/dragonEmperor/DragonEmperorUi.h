#pragma once
// What other screens show of the dragon emperors.
#include "engine/display/Group.h"
#include "value/value.h"

namespace dragonEmperorUi {
inline GroupPtr createRoleBadgeGroupFunc(const Value& /*badges*/, int /*direction*/) {
    return std::make_shared<Group>();    // unbuilt()
}
}

// The chat's panels that other screens embed. They raise "close_chat_view" when their host is to close.
#pragma once
#include "engine/display/Group.h"
#include "value/unbuilt.h"

namespace chatDialog {
inline void createCrossServerChat(Group& /*parentGroup*/, float /*viewWidth*/) { unbuilt(); }
}

// The ground of a game that covers all that lies below, which is neither drawn nor touched then. It is as large as the
// content: what moves beyond its edges is cut off, so on a tall screen the bars find their place beside it.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Group.h"

// Gives the group for what moves, whose points are those of the content.
GroupPtr addPlayground(Group& screen, const Callback<>& tapped = {});

// The same window alone, for a screen with a ground of its own.
GroupPtr addContentWindow(Group& screen);

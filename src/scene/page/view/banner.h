#pragma once
#include "engine/display/Group.h"
#include "scene/page/view/Contents.h"

namespace page {
// The statuses and the countdown of a sheet on a picture, from the group's upper left corner. Gives its height.
float drawBanner(Group& parent, float width, const std::string& title, const Contents& contents);
}

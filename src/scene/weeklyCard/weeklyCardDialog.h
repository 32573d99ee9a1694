// A festival card as a tab of the gift hub.
#pragma once
#include "scene/page/Page.h"

namespace weeklyCardDialog {
page::Tab tabOf(const Value& activityId, const std::string& name);
}

// Whether something waits on a page, for the button that leads there.
#pragma once
#include "scene/page/Page.h"

namespace page {
bool hasNews(const std::vector<Tab>& tabs);    // on any of them that can be opened
bool hasNewsAt(const char* registeredPage);    // the same by its name; false for any other screen
}

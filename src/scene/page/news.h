// Whether something waits on a page, for the button that leads there.
#pragma once
#include "scene/page/Page.h"

#include <algorithm>

namespace page {
inline bool hasNews(const std::vector<Tab>& tabs) {    // on any of them that can be opened
    return std::ranges::any_of(tabs, [](const Tab& tab) {
        return tab.hasDot && (!tab.isShown || tab.isShown()) && (!tab.locked || tab.locked().empty()) && tab.hasDot();
    });
}
}

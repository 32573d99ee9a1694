#include "scene/page/view/TabDots.h"

#include "event/EventManager.h"

#include <algorithm>

namespace page {
bool isOffered(const Tab& tab) { return (!tab.isShown || tab.isShown()) && (!tab.locked || tab.locked().empty()); }

TabDots::TabDots(const std::vector<Tab>& ofPage, std::string name, std::function<bool(const Tab&)> look)
    : tabs(ofPage), pageName(std::move(name)), hasDotOn(std::move(look)) {}

// Time alone brings little, so each second only one tab is looked through besides the one that is shown.
void TabDots::look(std::size_t chosen, bool onAllTabs) {
    const std::size_t count = tabs.size();
    shown.resize(count);
    nextLookedAt = (nextLookedAt + 1) % count;
    for (std::size_t index = 0; index < count; index++)
        if (onAllTabs || index == chosen || index == nextLookedAt)
            shown[index] = isOffered(tabs[index]) && hasDot(index, index == chosen);
}

bool TabDots::hasDot(std::size_t index, bool isChosen) const {
    const Tab& tab = tabs[index];
    if (tab.hasDot && tab.hasDot()) return true;
    if (!isChosen && !tab.fetch) return hasDotOn(tab);
    const auto known = lastSeen.find(index);
    return known != lastSeen.end() && known->second;
}

// The way to a registered page may have been lit by news that are older than what it shows.
void TabDots::tellIfNoneIsLeft() {
    const bool isAny = std::ranges::count(shown, true) > 0;
    if (std::exchange(wasAny, isAny) != isAny && !isAny && !pageName.empty())
        eventManager().dispatchEvent("page_shows_nothing_marked", {{"scene", pageName}});
}
}

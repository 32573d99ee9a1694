// The red dots of a page's tabs.
#pragma once
#include "scene/page/Page.h"

#include <map>
#include <optional>

namespace page {
bool isOffered(const Tab& tab);    // neither hidden nor locked

// Besides what its feature says, a tab has a dot like the things on it. One that must be fetched first is known once it
// was chosen, and then as it was left.
class TabDots {
public:
    // A page that is not registered has no name. `hasDotOn` looks through a tab that fetches nothing of its own.
    TabDots(const std::vector<Tab>& tabs, std::string pageName, std::function<bool(const Tab&)> hasDotOn);

    void remember(std::size_t index, bool hasDot) { lastSeen[index] = hasDot; }    // on the tab that is shown
    void forget() { lastSeen.clear(); }
    void look(std::size_t chosen, bool onAllTabs);
    void tellIfNoneIsLeft();
    const std::vector<bool>& onTabs() const { return shown; }

private:
    bool hasDot(std::size_t index, bool isChosen) const;

    const std::vector<Tab>& tabs;
    const std::string pageName;
    const std::function<bool(const Tab&)> hasDotOn;
    std::map<std::size_t, bool> lastSeen;
    std::vector<bool> shown;
    std::size_t nextLookedAt = 0;
    std::optional<bool> wasAny;
};
}

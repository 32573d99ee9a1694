/*
 * Lists the ways to pages as closures and opens nothing until one is called. Each first returns to
 * the palace, so they can be run in any order, and then reports whether it has led away from
 * there.
 */
#include "EveryPage.h"

#include "RestlessFinger.h"
#include "runtime/Runtime.h"
#include "scene/activity/ActivityTab.h"
#include "scene/page/words.h"
#include "scene/placeMap/Entrance.h"
#include "topLayer.h"
#include "ui/widgets/FullScreen.h"

std::vector<EveryPage::Way> EveryPage::waysToPages() {
    const auto come = [this](const std::function<void()>& enterPage) {
        passTime(3000);
        if (runtime().alreadyLogin) RestlessFinger::leaveAll();
        passTime(600);
        if (!isAtPalace()) enter();    // the couplets are only left by their own button
        enterPage();
        passTime(600);
        // Closes what lies over the new page, five boxes at most, until a full screen is on top.
        for (int boxes = 0; boxes < 5 && onTop<FullScreen>().empty() && !isAtPalace(); boxes++) back();
        return !isAtPalace();
    };
    std::vector<Way> ways;
    for (const Entrance& entrance : allEntrances())
        ways.push_back({entrance.name(), [come, &entrance] {
                            // Asked at the time of opening, not of listing. The entrance is held
                            // by reference and must outlive the list.
                            return entrance.isThere() && entrance.lock().empty() && come([&] { entrance.enter(); });
                        }});
    for (const auto& [type, name] : page::textsOf("CROSS_SET")["NAME"].fields())
        ways.push_back({name.text(), [this, come, event = name.text()] {
                            return come([&] {
                                visit("Cross-Server");
                                beforeEvent(event);
                                press(event);
                            });
                        }});
    return ways;
}

void EveryPage::onEachTab(const std::string& page, const std::function<void(const std::string& place)>& look) {
    std::vector<std::string> tabs;
    // The labels are gathered first, since pressing a tab may change the widgets.
    for (const auto& tab : onTop<ActivityTab>())
        if (!tab->isRemoved() && !textsIn(*tab).empty()) tabs.push_back(textsIn(*tab).front()->text());
    if (tabs.empty()) look(page);
    for (const std::string& tab : tabs) {
        // What `look` did may have closed the page or taken this tab away.
        if (isAtPalace() || !sees(tab)) continue;
        press(tab);
        passTime(600);
        look(page + ", " + tab);
    }
}

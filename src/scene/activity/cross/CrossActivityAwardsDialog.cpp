/*
 * Shows the players' and servers' award lists as two tabs of one popup, both built at the start;
 * the tab numbers double as the cross kinds.
 */
#include "scene/activity/cross/CrossActivityAwardsDialog.h"

#include "scene/activity/award/EmperorListDialog.h"
#include "scene/activity/award/awardBox.h"
#include "scene/activity/cross/crossPieces.h"

using namespace crossRank;

namespace {
constexpr int players = 1, servers = 2;

BoxFrame frame() {
    BoxFrame frame = awardBoxFrame(text("AWARDS"));
    frame.useStackPopup = false;
    return frame;
}
}

CrossActivityAwardsDialog::CrossActivityAwardsDialog(int selected) : ActivityScreen(frame()) {
    Group& content = *box().content();
    tabs = content.add<TabPanel>(sideTabs({text("PLAYERS"), text("SERVERS")}));
    const std::array lists{content.add<EmperorListDialog>(EmperorList{.crossKind = players}),
        content.add<EmperorListDialog>(EmperorList{.crossKind = servers})};
    tabs->addPage(players, lists[0]);
    tabs->addPage(servers, lists[1]);
    // A number other than 1 opens the servers' tab, so the popup never starts on a page that was
    // not added.
    tabs->showTabContent(selected == players ? players : servers);
    // The callback keeps its own hold on both lists, so they still exist whenever it cleans them.
    handOver([lists] {
        for (const auto& list : lists) list->clean();
    });
}

void CrossActivityAwardsDialog::select() { tabs->showTabContent(tabs->shownTab() == players ? servers : players); }

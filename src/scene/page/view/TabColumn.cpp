/*
 * Keeps a scrolling column with one button for each tab. `show` makes the buttons that are
 * missing, stacks the visible ones without gaps, and scrolls if the choice has changed. Buttons
 * are not removed, so a button's index stays that of its tab, which is what a tap reports.
 */
#include "scene/page/view/TabColumn.h"

#include "engine/display/Image.h"
#include "scene/activity/ActivityTab.h"
#include "scene/page/view/pieces.h"
#include "ui/widgets/FullScreen.h"

namespace page {
namespace {
constexpr Size tabSize{224, 78};
constexpr float tabsApart = 86, dotRoom = 6;    // a red dot stands out of its tab
}

TabColumn::TabColumn(Callback<std::size_t> tapped)
    : ScrollView({.left = FullScreen::room.xMin,
          .top = FullScreen::room.yMin - dotRoom,
          .width = tabSize.width + dotRoom,
          .height = FullScreen::room.height() + dotRoom,
          .fade = "fade_lacquer"}),
      choose(std::move(tapped)) {}

TabColumn::Shown TabColumn::addTab(const Tab& tab, std::size_t index) {
    constexpr float lockSide = 28;
    const auto made = content()->add<ActivityTab>(tabSize, [this, index] { choose(index); });
    pictures.addTo(*made, tab.label);
    made->setName(tab.label, {TabPictures::room, 6, 214, 72});
    const auto lock = made->content->add<Image>("lock", lockSide, lockSide);
    lock->setXY(tabSize.width - 18, 18);
    return {made, lock};
}

void TabColumn::show(const std::vector<Tab>& tabs, std::size_t chosen, const std::vector<bool>& dots) {
    float top = dotRoom;
    for (std::size_t index = 0; index < tabs.size(); index++) {
        const Tab& tab = tabs[index];
        if (index == shown.size()) shown.push_back(addTab(tab, index));
        const auto& [button, lock] = shown[index];
        button->isVisible = !tab.isShown || tab.isShown();
        // Only a visible tab moves `top` on. If the second of three is hidden, the others stand at
        // 6 and 92.
        button->y = button->isVisible ? std::exchange(top, top + tabsApart) : dotRoom;
        if (!button->isVisible) continue;
        lock->isVisible = tab.locked && !tab.locked().empty();
        button->setSelected(index == chosen);
        button->dot->show(dots[index] ? -1 : 0);
    }
    measure();
    // Scrolling at every call would undo the player's own scrolling.
    if (std::exchange(lastChosen, chosen) != chosen) bringIntoSight(chosen);
}

void TabColumn::bringIntoSight(std::size_t index) {
    constexpr float fadeHeight = 28;
    const float top = shown[index].tab->y, bottom = top + tabSize.height + fadeHeight;
    // Moves no further than needed. In a room 548 high, a tab at 608 ends at 714 with its fade, so
    // content at 0 moves to -160. The room must be at least 106 high, or the limits cross.
    scrollTo(std::clamp(contentY(), dotRoom - top, FullScreen::room.height() + dotRoom - bottom));
}
}

/*
 * Chooses a picture for a tab's label by the skin's rules under `tab_marks` and puts it on the
 * tab. The pictures in `taken` are handed to each choice, which then adds its own. So the tabs of
 * one column must go through the same object; `on` makes one for the whole strip.
 */
#include "scene/page/view/TabPictures.h"

#include "engine/display/standIns.h"
#include "scene/activity/ActivityTab.h"
#include "scene/page/view/inEnglish.h"
#include "scene/page/view/pieces.h"
#include "ui/widgets/NewTabPanel.h"

#include <algorithm>

namespace page {
Icon TabPictures::pictureFor(const std::string& label) {
    const std::string picture = skinRule("tab_marks", wordsInEnglish(label), taken)["picture"].text();
    taken.insert(picture);
    return Icon::picture(picture);
}

void TabPictures::addTo(ActivityTab& tab, const std::string& label) {
    constexpr float x = 40, y = 39, side = 54;
    addIcon(*tab.content, {x, y}, side, pictureFor(label));
}

TabStrip TabPictures::on(TabStrip strip) {
    constexpr float largest = 54, share = 0.7f, aboveText = 34;
    TabPictures pictures;
    for (::Tab& tab : strip.tabCfg) {
        std::ranges::replace(tab.decTxt, '\n', ' ');    // the picture leaves room for a line
        const auto mark = std::make_shared<Group>();
        // A narrow tab gets a side of 34. Any other gets 70% of its height up to 54: 42 for a
        // height of 60, but 54 for one of 100.
        const float side = tab.isNarrow() ? aboveText : std::min(largest, tab.height * share);
        addIcon(*mark, {}, side, pictures.pictureFor(tab.decTxt));
        tab.mark = mark;
    }
    return strip;
}
}

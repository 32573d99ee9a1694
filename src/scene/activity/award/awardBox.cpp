/*
 * Gives the award popups their shared frame of fixed size and their column of side tabs.
 * `brokenAtBlanks` turns each blank into a line break, so a label of three words takes three
 * lines; `sideTabs` leaves that choice to its caller.
 */
#include "scene/activity/award/awardBox.h"

#include "scene/page/view/TabPictures.h"

#include <algorithm>

BoxFrame awardBoxFrame(std::string title) {
    return {.title = std::move(title),
        .width = awardBoxSize.width,
        .height = awardBoxSize.height,
        .useStackPopup = true,
        .maskAlpha = 0.8f};
}

std::string brokenAtBlanks(std::string label) {
    std::ranges::replace(label, ' ', '\n');
    return label;
}

TabStrip sideTabs(const std::vector<std::string>& labels) {
    constexpr float width = 132, height = 78, firstY = 108;
    TabStrip strip{.tabCfg = {}, .startX = -width / 2, .startY = firstY};
    for (const std::string& label : labels) strip.tabCfg.push_back({.decTxt = label, .width = width, .height = height});
    return page::TabPictures::on(std::move(strip));
}

/*
 * Lays out the parts shared by the season's full screens: the frame with its two tabs, the sheet
 * of paper, the footnote and the fade below a list. Positions derive from the boxes in the header,
 * so a change there moves them together.
 */
#include "scene/activity/season/seasonPage.h"

#include "engine/display/Image.h"
#include "scene/page/view/TabPictures.h"
#include "ui/widgets/FullScreen.h"

std::shared_ptr<TabPanel> addSeasonFrame(
    Group& screen, const std::string& title, const std::array<std::string, 2>& tabs, Callback<> close) {
    constexpr float firstTabY = 127;
    screen.add<FullScreen>(title, std::move(close));
    addPanel(screen, "box_paper", sheet);
    return screen.add<TabPanel>(page::TabPictures::on(
        {.tabCfg = {{.decTxt = tabs[0]}, {.decTxt = tabs[1]}}, .startX = middleOf(sideColumn), .startY = firstTabY}));
}

// Panels are placed by their centre: the sheet, from 264 to 1112 and from 88 to 616, gets its
// centre at 688, 352.
void addPanel(Group& parent, const char* picture, const Bounds& box) {
    parent.add<Panel>(picture, widthOf(box), heightOf(box))->setXY(middleOf(box), box.yMin + heightOf(box) / 2);
}

// Colour, width and height given by the caller are overwritten; its text, replacements and text
// size are kept.
void addFootnote(Group& page, TemplateText words) {
    constexpr float y = 581, height = 44;
    words.txtColor = Colour::faint;
    words.width = widthOf(onSheet);
    words.height = height;
    page.add<FilledText>(std::move(words))->setXY(middleOf(onSheet), y);
}

void addFade(Group& page, const Bounds& list) {
    // For a list that ends at 558 the strip reaches from 530 to 558.
    addPanel(page, "fade_paper", {list.xMin, list.yMax - fadeHeight, list.xMax, list.yMax});
}

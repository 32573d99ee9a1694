// The full screens of the season: two tabs at the left, and beside them a sheet of paper with a footnote.
#pragma once
#include "ui/widgets/FilledText.h"
#include "ui/widgets/NewTabPanel.h"

inline constexpr Bounds sideColumn{24, 264, 248, 616};    // what the tabs leave
inline constexpr Bounds sheet{264, 88, 1112, 616}, onSheet{284, 108, 1092, 558};

constexpr float widthOf(const Bounds& box) { return box.xMax - box.xMin; }
constexpr float heightOf(const Bounds& box) { return box.yMax - box.yMin; }
constexpr float middleOf(const Bounds& box) { return (box.xMin + box.xMax) / 2; }

// Adds frame and sheet, and gives the tabs, which have no pages yet.
std::shared_ptr<TabPanel> addSeasonFrame(
    Group& screen, const std::string& title, const std::array<std::string, 2>& tabs, Callback<> close);

void addPanel(Group& parent, const char* picture, const Bounds& box);
void addFootnote(Group& page, TemplateText words);
void addFade(Group& page, const Bounds& list);    // over its lower edge
inline constexpr float fadeHeight = 28;

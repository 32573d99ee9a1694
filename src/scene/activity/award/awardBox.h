// The framed box around the awards of a ranking, and the tabs at its side.
#pragma once
#include "ui/widgets/NewTabPanel.h"
#include "ui/widgets/PopupBox.h"

inline constexpr Size awardBoxSize{856, 548};

BoxFrame awardBoxFrame(std::string title);

std::string brokenAtBlanks(std::string label);    // for a narrow tab

// Tabs one below the other, left of a box: `box->content()->add<TabPanel>(sideTabs({personal, server}))`.
TabStrip sideTabs(const std::vector<std::string>& labels);

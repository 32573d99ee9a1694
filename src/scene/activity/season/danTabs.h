// The two tabs of the constant dan awards.
#pragma once
#include "ui/widgets/NewTabPanel.h"

std::shared_ptr<TabPage> danAwardsTab();
std::shared_ptr<TabPage> privilegesTab();

#pragma once
// The awards of the current cross-server ranking: those of the players and those of the servers.
#include "scene/activity/ActivityScreen.h"

class TabPanel;

class CrossActivityAwardsDialog : public ActivityScreen {
public:
    explicit CrossActivityAwardsDialog(int selected);    // 1: the players' first
    void select();                                       // the other ones

private:
    std::shared_ptr<TabPanel> tabs;
};

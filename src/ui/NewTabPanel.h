// Tabs, each with a page that is built when it is first shown.
#pragma once
#include "engine/display/Colour.h"
#include "engine/display/Group.h"
#include "engine/registry.h"

#include <string>

struct Tab {
    std::string decTxt;
    std::string defaultTabImg = "tab_default", overTabImg = "tab_selected", packType = {};
    float size = 20;
    Colour strokeColor1 = Colour::ink, defaultColor = Colour::ink;
};

struct TabStrip {
    enum Direction { across, down } dir = down;
    std::vector<Tab> tabCfg;
    float startX = 0, startY = 0, increaseX = 0, increaseY = 0, txtAddX = 0;
};

// What a tab shows. `afterShowTab` runs each time it is shown.
class TabPage : public Group {
public:
    virtual void afterShowTab() {}
};

class TabPanel : public Group {
public:
    using Builder = std::function<std::shared_ptr<TabPage>()>;

    explicit TabPanel(TabStrip strip);

    void addCreateFunc(int number, Builder builder);    // from 1
    void showTabContent(int number);

private:
    TabStrip strip;
    std::vector<Builder> builders;
    std::vector<std::shared_ptr<TabPage>> pages;
};

class NewTabPanel {
public:
    std::shared_ptr<TabPanel> createTabPanel(TabStrip strip) { return std::make_shared<TabPanel>(std::move(strip)); }
};
inline NewTabPanel& newTabPanel() { return module<NewTabPanel>(); }

// Tabs, each with a page that is there from the start or built when it is first shown.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Colour.h"
#include "engine/display/Group.h"
#include "engine/registry.h"

#include <string>

class RedDot;
class Text;

struct Tab {
    std::string decTxt;
    std::string defaultTabImg = "tab_default", overTabImg = "tab_selected", packType = {};
    float size = 20;
    // Of the text of the tab that is shown, and of the others
    Colour strokeColor1 = Colour::heading, defaultColor = Colour::quiet;
    float width = 224, height = 78;
    DisplayPtr mark = {};    // before the text; in a narrow tab above it
    bool isNarrow() const { return width <= 2 * height; }
};

struct TabStrip {
    std::vector<Tab> tabCfg;
    float startX = 0, startY = 0, increaseX = 0, increaseY = 86, txtAddX = 0;    // the first tab's middle, and the next
};

// What a tab shows. `afterShowTab` runs each time that it does.
class TabPage : public Group {
public:
    virtual void afterShowTab() {}
};

class TabPanel : public Group {
public:
    using Builder = std::function<std::shared_ptr<TabPage>()>;

    explicit TabPanel(TabStrip strip);

    void addCreateFunc(int number, Builder builder);    // from 1
    void addPage(int number, DisplayPtr page);          // a finished one, in the place of any other; it keeps its group
    void showTabContent(int number);
    int shownTab() const { return shown; }    // 0 before the first
    RedDot& dotOf(int number) const { return *tabs.at(std::size_t(number - 1)).dot; }

    std::function<bool(int number)> mayShow = {};    // asked at a tap on a tab that is not the shown one
    Callback<int> onShown = {};                      // also of a tab without a page

private:
    struct Opened {
        DisplayPtr over, atRest;
        Tab look;
        std::shared_ptr<Text> text = {};
        std::shared_ptr<RedDot> dot = {};
        Builder build = {};
        DisplayPtr page = {};
    };
    void tapped(int number);

    std::vector<Opened> tabs;
    int shown = 0;
};

class NewTabPanel {
public:
    std::shared_ptr<TabPanel> createTabPanel(TabStrip strip) { return std::make_shared<TabPanel>(std::move(strip)); }
};
inline NewTabPanel& newTabPanel() { return module<NewTabPanel>(); }

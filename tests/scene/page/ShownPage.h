// A page above the main screen that the test writes, and what is in sight of it.
#pragma once
#include "WalkTest.h"
#include "scene/page/Page.h"

class ShownPage : public WalkTest {
protected:
    ShownPage() { enter(); }

    static page::Handle show(std::function<void(page::Sheet&)> write) {
        return page::open({"Test", {{.show = std::move(write)}}});
    }
    static bool isInSight(const std::string& text) { return std::ranges::count(shownTexts(), text) > 0; }
    static void refresh() { passTime(1000); }
};

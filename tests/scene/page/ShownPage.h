// A page above the main screen that the test writes, and what is in sight of it.
#pragma once
#include "WalkTest.h"
#include "scene/page/Page.h"
#include "ui/shown.h"

class ShownPage : public WalkTest {
protected:
    ShownPage() { enter(); }

    static page::Handle show(std::function<void(page::Sheet&)> write) {
        return page::open({"Test", {{.show = std::move(write)}}});
    }
    static void refresh() { passTime(1000); }
};

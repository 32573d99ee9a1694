// The bars that cover the screen beside the content area. On tall screens, where scenes go on there, they show only
// while something asks for them.
#pragma once
#include "engine/display/Group.h"
#include "engine/registry.h"

class AdapterGroup {
public:
    AdapterGroup();
    void fit();    // to the window, whose size has changed

    // A request for the bars, and its end. One that is not counted needs no end.
    void setVisible(bool isVisible, bool isCounted = true);
    void resetVidible();    // a logout: nobody asks any more

    const std::vector<GroupPtr>& bars() const { return all; }    // left, right, top, bottom

private:
    void addSides(float margin);
    void addTopAndBottom(float margin);

    std::vector<GroupPtr> all;
    int index = 0;    // open requests
};

inline AdapterGroup& adapterGroup() { return process<AdapterGroup>(); }

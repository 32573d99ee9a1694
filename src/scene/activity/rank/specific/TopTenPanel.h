// The first ten of a ranking and the player's own place, on a panel that can be slid aside.
#pragma once
#include "ui/widgets/View.h"

class TopTenPanel : public View {
public:
    TopTenPanel(GroupPtr place, const Value& ranking);

private:
    void addHeadings(const Value& ranking);
    void addHandles();
    void show(const Value& standings);
    void slide(bool isAway);

    const float scoreIndent;
    GroupPtr board, rows, sideTab;
};

// A speech bubble that goes from building to building and speaks wherever something waits.
#pragma once
#include "classes/mainMap/TipPanel.h"

class MapTips : public Group {
public:
    MapTips(std::vector<Point> positions, const std::string& tag);

    void clean();    // it stops for good

private:
    void check();
    void advance();
    void poll();
    void stopTimers();

    const std::vector<Point> positions;    // by type
    const int types;
    const std::shared_ptr<TipPanel> panel;
    int current = 1;
    std::optional<int> pending;    // the type that opened this round of tips
    Timer::Handle polling, resting;
};

// The news of the boss activity: who won what, and which boss fell.
#pragma once
#include "classes/Notice.h"

struct Edition;

struct TickerStyle {
    Notice::Way way = Notice::Way::crossing;
    float anchorX = 0, offsetY = 0;
    float wrapWidth = 0;                      // 0: one line
    NoticeLook look = {.mostWaiting = 20};    // hits can come much faster than lines pass
};

class BossTicker : public Notice {
public:
    explicit BossTicker(const Edition& edition, TickerStyle style = {});

    void addPushData(const Value& entry, bool atHead = false);
    void addOthers(const Value& entries);    // of a `MarqueeFlowList`; the player's own come as events

private:
    DisplayPtr createContent(const Value& entry) override;

    const Edition& edition;
    const TickerStyle style;
};

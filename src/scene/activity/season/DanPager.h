// A tab with a page for each big dan, which opens at the player's own. A card at the left names the dan and turns
// the pages.
#pragma once
#include "scene/activity/season/seasonPage.h"

struct DanPage {
    int number;
    bool isLast;
    Value dan;            // the first row of the big dan
    std::int64_t held;    // in how many seasons
    Value awardRows;
};

class DanPager : public TabPage {
public:
    static constexpr Bounds card{284, 108, 564, 558}, beside{580, 108, 1092, 558};
    static constexpr Point emblemPlace{middleOf(card), 240};

    // `progress` names the text that tells how often the dan was held; `fill` adds all that is the tab's own.
    using Fill = std::function<void(Group& page, const DanPage& shown)>;
    DanPager(const char* progress, Fill fill);

private:
    DisplayPtr addArrow(int step);
    void turnTo(int number);

    const Value bigDans;
    const char* const progressText;
    const Fill fillPage;
    GroupPtr page;
    DisplayPtr previous, next;
    int current = 0;
};

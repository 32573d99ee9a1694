// The name of the boss who stands, and how much of him is done.
#pragma once
#include "engine/display/Group.h"

struct Edition;
class ProgressBar;
class Text;

namespace reusable {
struct BarLayout {
    int barTxt = 4;    // of the texts PROGRESS
    Point place{568, 465};
    bool isRound = false;
};

class BossBar : public Group {
public:
    BossBar(const Edition& edition, const BarLayout& layout);

    void updateName(std::int64_t level);
    void updateBar(std::int64_t done, std::int64_t max, bool animates);

private:
    class RoundBar;

    const Edition& edition;
    const BarLayout layout;
    GroupPtr name;
    // One of the two, as the layout says
    std::shared_ptr<ProgressBar> straight;
    std::shared_ptr<RoundBar> round;
    std::shared_ptr<Text> percent;
};
}

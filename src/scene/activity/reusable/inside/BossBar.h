// The name of the boss who stands, and how much of him is done.
#pragma once
#include "engine/display/Group.h"

struct Edition;
class ProgressBar;
class Text;

namespace reusable {
class BossBar : public Group {
public:
    static constexpr Point usualPlace{568, 465};

    BossBar(const Edition& edition, int theme);

    void updateName(std::int64_t level);
    void updateBar(std::int64_t done, std::int64_t max, bool animates);

private:
    struct Layout;
    class RoundBar;
    static const Layout& layoutOf(const Edition& edition, int theme);

    const Edition& edition;
    const Layout& layout;
    GroupPtr name;
    std::shared_ptr<ProgressBar> straight;    // or
    std::shared_ptr<RoundBar> round;
    std::shared_ptr<Text> percent;
};
}

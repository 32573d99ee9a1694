// The time that is left, the player's points on their way to the goal, and how the others do.
#pragma once
#include "modules/social/barbecue/PlayedGame.h"
#include "scene/barbecue/words.h"
#include "ui/widgets/UiCommon.h"

namespace barbecue {
class Scoreboard : public Group {
public:
    static constexpr Point pointsPlace{80, 152};    // where points that were won fly to

    Scoreboard();
    void show(const PlayedGame& game);

private:
    void addClock();
    void addPoints();
    void showCooks(const PlayedGame& game);

    std::shared_ptr<Text> clock, points, goal;
    std::shared_ptr<Panel> bar;
    std::vector<std::pair<std::string, std::shared_ptr<Text>>> cooks;
    int shownPoints = 0;
};
}

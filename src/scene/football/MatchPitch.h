// The stadium with both teams and the ball, as they are at a frame of the match.
#pragma once
#include "modules/games/football/MatchPlay.h"
#include "scene/football/PlayerFigure.h"

class MatchPitch : public Group {
public:
    explicit MatchPitch(football::MatchPlay match);

    void show(double frame, double excitement);    // of the crowd, from 0 to 1

private:
    void showCrowd(double frame, double excitement) const;
    void showBall(double frame);
    void sortByDepth();

    const football::MatchPlay play;
    std::array<std::shared_ptr<Image>, 2> crowds;
    const GroupPtr field;
    std::array<std::shared_ptr<PlayerFigure>, football::playersOnPitch> players;
    GroupPtr ball;
    std::shared_ptr<Image> ballPicture;
    std::vector<DisplayPtr> byDepth;
};

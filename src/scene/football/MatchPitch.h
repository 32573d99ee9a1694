// The stadium with both teams and the ball, as they are at a frame of the match.
#pragma once
#include "modules/games/football/MatchPlay.h"
#include "scene/football/PlayerFigure.h"

class Text;

class MatchPitch : public Group {
public:
    MatchPitch(football::MatchPlay match, std::vector<std::string> playerNames);

    void show(double frame, double excitement);    // of the crowd, from 0 to 1
    std::string scorerOf(std::int64_t goalFrame) const { return nameOf(play.shooterAt(goalFrame)); }

private:
    void showCrowd(double frame, double excitement) const;
    void showBall(double frame);
    void showHolder(double frame);
    std::string nameOf(int player) const;    // empty: she is not known
    void sortByDepth();

    const football::MatchPlay play;
    const std::vector<std::string> names;
    std::array<std::shared_ptr<Image>, 2> crowds;
    const GroupPtr field;
    std::array<std::shared_ptr<PlayerFigure>, football::playersOnPitch> players;
    GroupPtr ball;
    std::shared_ptr<Image> ballPicture;
    std::shared_ptr<Text> holderName;
    std::vector<DisplayPtr> byDepth;
};

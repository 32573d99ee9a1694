// What there is to see of the training game: the ground runs past, an opponent comes, and rings tell when to tap.
#pragma once
#include "modules/games/football/Duel.h"
#include "scene/football/PlayerFigure.h"

class TrainingTrack : public Group {
public:
    TrainingTrack();

    void meet(const football::Duel& duel, bool isKeeper);    // another opponent
    void showDuel(const football::Duel& duel, double time);
    // How a try ends, from 0 to 1.
    enum class End { passed, scored, caught };
    void showEnd(End end, double part);
    void run(double seconds);

private:
    void scroll();
    void showRings(const football::Duel& duel, double now);
    void showOpponent(const football::Duel& duel, double now);
    void showRunner(float height, float lean, float arms);
    void placeBall(float ahead, float height);

    std::vector<std::shared_ptr<Image>> fences, turfs;
    std::shared_ptr<Image> band, closing, goal, ball;
    std::shared_ptr<PlayerFigure> runner;
    std::array<std::shared_ptr<PlayerFigure>, 2> opponents;    // a field player and a keeper
    std::shared_ptr<PlayerFigure> opponent;
    float bandSize = 1, ringSize = 1;    // of their pictures
    double way = 0, time = 0;            // points and seconds since the beginning
    float pace = 1, metAt = 0;           // of the run, and where the opponent was at the end of the duel
    bool isOnGoal = false;               // the last opponent is the keeper, and stands before the goal
    double arrivedAt = 0;
};

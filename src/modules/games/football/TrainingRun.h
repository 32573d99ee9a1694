// A run of the training game, from node to node. Each node begins with its own hit points; a try that fails costs one,
// and with the last of them the run is over.
#pragma once
#include "enum/FOOTBALL_TRAIN_STATUS.h"
#include "modules/games/football/Duel.h"

#include <functional>

namespace football {
struct Course {
    int nodes = 0;
    std::function<int(int node)> hitPointsOf = {};
};

class TrainingRun {
public:
    TrainingRun(Course along, int atNode, int hitPointsLeft, std::uint32_t opponents);

    int node() const { return at; }    // 0: there is no run, or it is over
    int hitPoints() const { return left; }
    int passed() const { return done; }
    int nodes() const { return course.nodes; }
    bool isOver() const { return at == 0; }
    Duel duel() const;

    // What the player says of a try. One that cannot have gone so is refused, and changes nothing.
    bool take(int triedNode, int outcome, int timeLeft);

private:
    bool canBe(int outcome, int timeLeft) const;
    void goTo(int node);

    Course course;
    int at, left, done;
    std::uint32_t seed;
};
}

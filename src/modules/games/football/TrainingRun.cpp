/*
 * Keeps the state of a training run and checks each reported try against the current duel before
 * it changes anything. `take` asks `canBe`, then either moves on through `goTo` or takes a hit
 * point.
 */
#include "modules/games/football/TrainingRun.h"

#include <algorithm>

namespace football {
// Starting at node 3 means that 2 are passed. A running node has at least one hit point, which
// `take` needs for its countdown to reach 0.
TrainingRun::TrainingRun(Course along, int atNode, int hitPointsLeft, std::uint32_t opponents)
    : course(std::move(along)), at(std::clamp(atNode, 0, course.nodes)), left(std::max(hitPointsLeft, 1)),
      done(std::max(at - 1, 0)), seed(opponents) {}

// Whoever failed meets another opponent.
Duel TrainingRun::duel() const { return {at, course.nodes, seed + std::uint32_t(at * 100 + left)}; }

bool TrainingRun::canBe(int outcome, int timeLeft) const {
    switch (outcome) {
    case FOOTBALL_TRAIN_STATUS::PASSED: return duel().canPassWith(timeLeft);
    case FOOTBALL_TRAIN_STATUS::MISSED: return timeLeft >= 0 && timeLeft <= Duel::seconds;
    case FOOTBALL_TRAIN_STATUS::TIMEOUT: return timeLeft == 0;
    default: return false;
    }
}

// Two hit points allow one failure; the second ends the run, but `done` keeps what was passed.
bool TrainingRun::take(int triedNode, int outcome, int timeLeft) {
    if (isOver() || triedNode != at || !canBe(outcome, timeLeft)) return false;
    if (outcome == FOOTBALL_TRAIN_STATUS::PASSED) {
        done = at;
        goTo(at == course.nodes ? 0 : at + 1);
    } else if (--left == 0) goTo(0);
    return true;
}

void TrainingRun::goTo(int node) {
    at = node;
    // Node 0 has no hit points to ask for. For others `hitPointsOf` must be set, as calling an
    // empty std::function throws.
    left = node == 0 ? 0 : std::max(course.hitPointsOf(node), 1);
}
}

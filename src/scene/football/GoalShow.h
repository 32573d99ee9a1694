// What celebrates a goal: words that leap up, paper that rains, fireworks above the stands. It goes by the time since
// the goal, so it can be joined at any moment.
#pragma once
#include "engine/display/Group.h"

class Text;

class GoalShow : public Group {
public:
    static constexpr double length = 3.6, forGood = 1e9;    // seconds

    GoalShow();

    void announce(const std::string& title, const std::string& detail);
    void show(double seconds, double until = length);    // since the goal; then there is nothing to see

private:
    const GroupPtr fireworks, papers, banner;
    std::shared_ptr<Text> heading, line;
};

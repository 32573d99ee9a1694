/*
 * Plays shots and helping items on the line of dishes. `serve` and `carve` each take dishes away,
 * then let `closeGap` follow the chain of runs that meet where the gap closes. Every removal
 * passes through `takeAway`, which records the run, scores it and erases it in one step.
 */
#include "modules/games/manHanFeast/DishLine.h"

#include "modules/games/manHanFeast/BallQueue.h"

#include <algorithm>

namespace feast {
namespace {
// The last digit is the dish, so 12 and 2 match.
bool isSameDish(int one, int other) { return one % 10 == other % 10; }
}

DishLine::DishLine(const Value& field) {
    for (const Value& ball : field.items()) line.push_back(int(ball.within(0, 99)));
}

Value DishLine::field() const {
    const Value list = Value::table();
    for (const int dish : line) list.push(dish);
    return list;
}

Outcome DishLine::serve(int place, int dish) {
    Outcome outcome;
    place = std::clamp(place, 0, length());
    line.insert(line.begin() + place, dish);
    if (const Run run = runAt(place); run.count >= leastRun) {
        takeAway(run, outcome);
        closeGap(run.first, outcome);
    }
    return outcome;
}

Outcome DishLine::carve(int place) {
    constexpr int beside = 2;
    Outcome outcome;
    // Near an end the cut is shorter: place 0 takes places 0 to 2 of a longer line.
    const int first = std::clamp(place - beside, 0, length()), end = std::clamp(place + beside + 1, first, length());
    takeAway({first, end - first}, outcome);
    closeGap(first, outcome);
    return outcome;
}

int DishLine::moveBack(int count) {
    count = std::clamp(count, 0, std::max(length() - 1, 0));
    line.erase(line.begin(), line.begin() + count);
    return count;
}

void DishLine::letIn(const Value& newest) {
    // Built as a line of its own, so that the new values get the same limits of 0 to 99.
    const Dishes added = DishLine(newest).line;
    line.insert(line.begin(), added.begin(), added.end());
}

Run DishLine::runAt(int place) const {
    int first = place, end = place + 1;
    while (first > 0 && isSameDish(line[std::size_t(first - 1)], line[std::size_t(place)])) first--;
    while (end < length() && isSameDish(line[std::size_t(end)], line[std::size_t(place)])) end++;
    return {first, end - first};
}

void DishLine::takeAway(Run run, Outcome& outcome) {
    constexpr int pointsEach = 10;
    const auto first = line.begin() + run.first, end = first + run.count;
    outcome.runs.push_back(run);
    // The run is already recorded, so the combo is at least 1: a first run of three brings 30, a
    // second one 60. After `carve`, the cut itself counts as the first.
    outcome.score += pointsEach * run.count * outcome.combo();    // each further run of a shot counts for more
    // Has to count before the erase, which invalidates both iterators.
    outcome.delicacies += int(std::count_if(first, end, [](int dish) { return isSpecialFood(dish); }));
    line.erase(first, end);
}

void DishLine::closeGap(int place, Outcome& outcome) {
    // Goes on only if the dishes on both sides of the gap match. After each removal the gap is at
    // the start of the run just taken.
    while (place > 0 && place < length() && isSameDish(line[std::size_t(place - 1)], line[std::size_t(place)])) {
        const Run run = runAt(place);
        if (run.count < leastRun) return;
        takeAway(run, outcome);
        place = run.first;
    }
}
}

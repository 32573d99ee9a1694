// What a screen shows one after another. Steps may be added while it runs, as when an answer comes during a flight.
#pragma once
#include <deque>
#include <functional>

class StepShow {
public:
    void then(double wait, std::function<void()> run) { steps.push_back({wait, std::move(run)}); }    // ms
    void wait(double ms) {
        then(ms, [] {});
    }
    bool isOver() const { return steps.empty(); }
    void stop() { steps.clear(); }
    void advance(double ms) {
        while (!steps.empty() && (steps.front().wait -= ms) <= 0) {
            ms = -steps.front().wait;
            const auto run = std::move(steps.front().run);
            steps.pop_front();
            run();
        }
    }

private:
    struct Step {
        double wait;
        std::function<void()> run;
    };
    std::deque<Step> steps;
};

// A finger that taps at random what can be seen, the same for each seed.
#pragma once
#include "engine/display/Group.h"

#include <gtest/gtest.h>

#include <random>

class RestlessFinger {
public:
    explicit RestlessFinger(int seed) : dice(unsigned(seed)) {}

    int below(std::size_t limit) { return int(dice() % limit); }
    void tapSomething();    // mostly on the screen that lies on top

    static void leaveAll();    // back to the palace, whatever is open

private:
    std::mt19937 dice;
};

// Many more seeds are worth a run after a larger change: RESTLESS_SEEDS=300 build/dev/tests --gtest_filter='*Restless*'
inline auto restlessSeeds(int usual) {
    const char* asked = std::getenv("RESTLESS_SEEDS");
    return testing::Range(1, 1 + (asked ? std::atoi(asked) : usual));
}

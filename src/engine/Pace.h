// When the next picture is due. Without a graphics card a picture costs most of a frame, and even the resting palace has
// its speech bubbles: so while the player does nothing, costly pictures follow each other slowly. Times are in ms.
#pragma once

#include <algorithm>

class Pace {
public:
    void playerActed(double now) { restsFrom = now + patience; }
    void drew(double now, double processorTime) {
        next = processorTime < costly ? now : now + std::min(processorTime / share, longestPause);
    }
    bool isDue(double now) const { return now < restsFrom || now >= next; }

private:
    static constexpr double patience = 5000, costly = 4, share = 0.05, longestPause = 250;
    double restsFrom = patience, next = 0;
};

// What the game's own thread does for a frame, in processor time (ms).
#pragma once
#include <functional>

double processorTime(const std::function<void()>& run);

// Of the frame that follows `before`, without what it would cost if nothing had changed.
double ownWork(
    double ms, const std::function<void()>& before = [] {});

// Of the main screen at rest, drawn and shown.
double plainFrame();

// Requests go to the practice server, whose own work counts for no frame.
void playForPractice();

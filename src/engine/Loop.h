// Lets one frame follow the other: what the system tells, then the time that has passed, then the picture.
#pragma once
#include "engine/Pace.h"
#include "engine/registry.h"

union SDL_Event;

class Loop {
public:
    void run();    // until the system or `quit` ends it
    void quit() { isOver = true; }

    void hear();                // what the system has told since: fingers, keys, texts, the window's size
    void advance(double ms);    // timers, transitions, frame listeners; then a restart that was asked for
    void keepPace();            // each frame, by a game that must run smoothly although nobody touches the screen

private:
    void passTime();
    bool draw();
    void hear(const SDL_Event& event);
    void hearWheel(const SDL_Event& event);
    void hearFinger(const SDL_Event& event);

    Pace pace;
    double frameBegan = 0;    // by the device's steady clock
    bool isOver = false, isSuspended = false;
    long long finger = 0;    // the one that counts, while it touches
    bool isTouched = false;
};

inline Loop& loop() { return process<Loop>(); }

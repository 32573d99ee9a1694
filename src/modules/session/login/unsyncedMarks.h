// News that the main screen marks, though neither the login nor a sync tells them. Each feature asks for its own, once in a
// login, when that screen first opens. It says so in the file sync.cpp beside its module:
//     const UnsyncedMark tea([] { teaMod().askNews(); });
#pragma once
#include <functional>

struct UnsyncedMark {
    explicit UnsyncedMark(std::function<void()> ask);
};

void askForUnsyncedMarks();    // unless this login has done so

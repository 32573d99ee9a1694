/*
 * Collects the features' questions at program start and asks them together, once in a login.
 * `UnsyncedMarks` holds the mark for that, and its `init` takes it back.
 */
#include "modules/session/login/unsyncedMarks.h"

#include "modules/Module.h"

#include <utility>
#include <vector>

namespace {
using Questions = std::vector<std::function<void()>>;

// Filled before `main` begins, and not changed any more.
Questions& questions() {
    // Made on first use, so marks in other source files can register in whatever order they are
    // constructed.
    static Questions all;
    return all;
}

struct UnsyncedMarks : Module {
    bool areAskedFor = false;

private:
    void init() override { areAskedFor = false; }
};
}

UnsyncedMark::UnsyncedMark(std::function<void()> ask) { questions().push_back(std::move(ask)); }

void askForUnsyncedMarks() {
    if (std::exchange(module<UnsyncedMarks>().areAskedFor, true)) return;
    for (const auto& ask : questions()) ask();
}

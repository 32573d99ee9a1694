/*
 * Starts the developers' tools through a pointer that stays null unless a `DeveloperTools` object
 * was constructed.
 */
#include "debug/DebugManager.h"

#include "runtime/Switches.h"

#include <utility>

namespace {
void (*startTools)() = nullptr;    // set before `main` begins, and not changed any more

bool isDevelopmentBuild() { return startTools && !switches().BUILDVER; }
}

DeveloperTools::DeveloperTools(void (*start)()) { startTools = start; }

void DebugManager::start() {
    // The exchange stands last, so a call refused by an earlier condition does not use up the
    // single start.
    if (isDevelopmentBuild() && process<ToolsOnOffer>().areWanted && !std::exchange(hasStarted, true)) startTools();
}

void debugCallBack(const Callback<>& step) {
    if (isDevelopmentBuild()) step();
}

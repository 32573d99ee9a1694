#include "modules/session/login/listeners.h"

#include <vector>

namespace {
// Filled before `main` begins, and not changed any more. Their order decides nothing.
std::vector<std::function<void()>>& listeningModules() {
    static std::vector<std::function<void()>> all;
    return all;
}
}

MadeAtLogin::MadeAtLogin(std::function<void()> mod) { listeningModules().push_back(std::move(mod)); }

void makeListeners() {
    for (const auto& make : listeningModules()) make();
}

// The indicator that something is under way. It is shown as long as any key asks for it.
#pragma once
#include "engine/registry.h"

#include <set>

class Loading {
public:
    void create(int key) { keys.insert(key); }
    void cancel(int key) { keys.erase(key); }
    bool isShown() const { return !keys.empty(); }

private:
    std::set<int> keys;    // action ids
};

inline Loading& loading() { return module<Loading>(); }

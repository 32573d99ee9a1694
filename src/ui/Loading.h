// The indicator that something is under way. It is shown as long as any key asks for it.
#pragma once
#include "engine/Life.h"
#include "engine/display/Group.h"
#include "engine/registry.h"

#include <set>

class Loading {
public:
    std::weak_ptr<Group> create(int key);    // the indicator
    void cancel(int key);
    void cancel(int key, const std::weak_ptr<Group>& shown);    // not if a logout took that one and another is there
    bool isShown() const { return !keys.empty(); }

private:
    std::set<int> keys;    // action ids
    std::weak_ptr<Group> indicator;
    Life life;
};

inline Loading& loading() { return module<Loading>(); }

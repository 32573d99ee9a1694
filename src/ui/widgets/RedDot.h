// Tells that something new waits.
#pragma once
#include "engine/display/Group.h"

class RedDot : public Group {
public:
    void show(int count);    // how many things; -1: some, 0: nothing

private:
    int shown = 0;
};

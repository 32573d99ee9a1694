// The tree of red dots.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class RedDotMod : public Module {
public:
    // Shows the object while the key's flag is on, for as long as the object lives.
    void insertRedDotGroup(Key /*key*/, const Value& /*displayObject*/) { unbuilt(); }
};

inline RedDotMod& redDotMod() { return module<RedDotMod>(); }

// Small texts that screens keep with the player on the server.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class NewGuideMod : public Module {
public:
    Value getNewbieGuide(Key /*label*/) const { return unbuilt(); }
    void updateGuideData(Key /*label*/, const Value& /*value*/) { unbuilt(); }
};

inline NewGuideMod& newGuideMod() { return module<NewGuideMod>(); }

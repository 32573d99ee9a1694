// The play-time rules that some publishers set for young players.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class BanAddictMod : public Module {
public:
    void setTotalPlayTime(const Value& /*seconds*/) { unbuilt(); }    // as the server's answers tell it
    void setLeftPlayTime(const Value& /*seconds*/) { unbuilt(); }
};

inline BanAddictMod& banAddictMod() { return module<BanAddictMod>(); }

// The jigsaw.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class JigsawPuzzleMod : public Module {
public:
    void updataActivityInfoCfg(const Value& /*block*/) { unbuilt(); }
};

inline JigsawPuzzleMod& jigsawPuzzleMod() { return module<JigsawPuzzleMod>(); }

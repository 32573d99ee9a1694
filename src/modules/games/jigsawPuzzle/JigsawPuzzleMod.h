// The jigsaw.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class JigsawPuzzleMod : public Module {
public:
    void updataActivityInfoCfg(const Value& /*block*/) { unbuilt(); }
    void updateEntranceDate(Key /*name*/, const Value& /*value*/) { unbuilt(); }
    bool getIsJPuActivityTime() const { return unbuilt(); }
    bool getPuzzleEnterRed() const { return unbuilt(); }
};

inline JigsawPuzzleMod& jigsawPuzzleMod() { return module<JigsawPuzzleMod>(); }

// Music and sounds.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class MusicMod : public Module {
public:
    void play(Key /*category*/, const Value& /*index*/) { unbuilt(); }    // an entry of the sound catalogue
    void stopChannel(const Value& /*channel*/) { unbuilt(); }
    void newStop() { unbuilt(); }    // back to the scene music before this one
    void pause() { unbuilt(); }
    void resume() { unbuilt(); }
};

inline MusicMod& musicMod() { return module<MusicMod>(); }

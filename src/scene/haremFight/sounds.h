// The battles' own sounds, as the catalogue has them.
#pragma once
#include "modules/session/music/MusicMod.h"

namespace haremFight {
enum class Sound { drums = 1, slap = 5, tears = 7, laughter = 8 };

inline void play(Sound sound) { musicMod().play("harem_fight", int(sound)); }
}

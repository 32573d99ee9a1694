// The sounds of fishing, as the catalogue has them.
#pragma once
#include "modules/session/music/MusicMod.h"

namespace fishingPage {
enum class Sound { casts = 1, bites = 3, isCaught = 4, escapes = 5, splashes = 6 };

inline void play(Sound sound) { musicMod().play("fish_games", int(sound)); }
}

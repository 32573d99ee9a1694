/*
 * Keeps a track for each scene name and starts it when that scene opens.
 */
#include "scene/SceneMusic.h"

#include "modules/session/music/MusicMod.h"

#include <map>

namespace {
struct Track {
    const char* kind;
    int index;
};
// Filled before `main` begins, and not changed any more.
std::map<std::string, Track>& tracks() {
    // Built at first use, so registration works in any order of initialisation.
    static std::map<std::string, Track> all;
    return all;
}
}

SceneMusic::SceneMusic(const char* scene, int track, const char* kind) { tracks()[scene] = {kind, track}; }

void playMusicOf(const std::string& scene) {
    // A scene without a track changes nothing.
    if (const auto track = tracks().find(scene); track != tracks().end())
        musicMod().playFromNowOn(track->second.kind, track->second.index);
}

// The background track of a screen, by its place in the table "sounds". It registers itself beside the screen:
//     const SceneMusic music(travelScene, 18);
// It plays on until a screen with another one opens, so one that has none leaves what is heard.
#pragma once
#include <string>

struct SceneMusic {
    SceneMusic(const char* scene, int track, const char* kind = "scene");
};

void playMusicOf(const std::string& scene);

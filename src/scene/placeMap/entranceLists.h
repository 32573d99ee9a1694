// The entrances that do not stand on the main scene itself.
#pragma once
#include <vector>

struct Entrance;

inline constexpr const char* worldMapScene = "scene.placeMap.worldMapScene";

void showEntranceList(const char* title, std::vector<const Entrance*> entrances);    // a key of the table ENTRANCES

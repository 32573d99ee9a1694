// The night scene with the name of the game, which every screen before the game shows.
#pragma once
#include "engine/display/Group.h"

void addTitlePage(Group& screen);

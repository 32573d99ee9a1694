// Everything before the first screen: the switches, what always stands above the scenes, and the start of the game.
#pragma once

void init();

// Turns what the system tells the client into events of the game, and decides what a return to it does.
#pragma once
#include "engine/registry.h"

class SystemEventMod {};

inline SystemEventMod& systemEventMod() { return module<SystemEventMod>(); }

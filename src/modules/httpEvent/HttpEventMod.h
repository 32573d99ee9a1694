// What many replies bring besides their own: tells the tasks, red dots, offers and counters that wait for it.
#pragma once
#include "modules/Module.h"

class HttpEventMod : public Module {};

inline HttpEventMod& httpEventMod() { return module<HttpEventMod>(); }

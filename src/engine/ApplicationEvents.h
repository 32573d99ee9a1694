// What the system tells the client: the loop that hears it calls `happened`, the game listens.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"

enum class ApplicationEvent { suspend, resume, exit, resize };

struct ApplicationEvents {
    Callback<ApplicationEvent> happened;
    Callback<> backKey;    // of the device
};

inline ApplicationEvents& applicationEvents() { return process<ApplicationEvents>(); }

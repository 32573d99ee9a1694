// Turns what the system tells the client into events of the game, and decides what a return to it does.
#pragma once
#include "engine/ApplicationEvents.h"
#include "engine/Life.h"

#include <cstdint>

class SystemEventMod {
public:
    void load();

private:
    void hear(ApplicationEvent event);
    void resume();
    void catchUp(std::int64_t away);

    std::int64_t suspendTime = 0;    // of the device's clock; 0: none
    Life life;
};

inline SystemEventMod& systemEventMod() { return module<SystemEventMod>(); }

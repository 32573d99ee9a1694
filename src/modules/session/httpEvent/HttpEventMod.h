// What every reply means to others than the one who asked: tasks, red dots, counters and offers wait for it.
#pragma once
#include "modules/Module.h"

class HttpEventMod : public Module {
private:
    void init() override { hear("http", onReply); }
    void tell(const Value& reply);

    Listener onReply{[this](Value reply) { tell(reply); }};
};

inline HttpEventMod& httpEventMod() { return module<HttpEventMod>(); }

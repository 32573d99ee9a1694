// Functions that run once the server's clock reaches their second.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class AlarmMod : public Module {
public:
    void add(const Value& /*id*/, std::int64_t /*time*/, std::function<void()>) {
        unbuilt();
    }    // replaces one of that id
    void remove(const Value& /*id*/) { unbuilt(); }
    void trigger() { unbuilt(); }    // once a second
};

inline AlarmMod& alarmMod() { return module<AlarmMod>(); }

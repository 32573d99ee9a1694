// Functions that run once the server's clock reaches their second.
#pragma once
#include "modules/Module.h"

#include <map>

class AlarmMod : public Module {
public:
    void add(const Value& id, std::int64_t time, std::function<void()> run);    // replaces the one with that id
    void remove(const Value& id);
    void trigger();    // once a second

private:
    void logout() override { alarms.clear(); }

    struct Alarm {
        Value id;
        std::function<void()> run;
        int addedIn;
    };
    std::multimap<std::int64_t, Alarm> alarms;    // by time
    int turn = 0;
};

inline AlarmMod& alarmMod() { return module<AlarmMod>(); }

// The tables of timed events: the server sends them, the device keeps them for each player and template.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class ServerTbDataMod : public Module {
public:
    // Fetches what changed in a bundle, named by an action of its event. `done` gets the tables that came, and runs only
    // when the server agreed: then the event's screen may open.
    void updateServerTbData(
        int /*action*/, Reply done = {}, const Value& /*templateId*/ = {}, const Value& /*extra*/ = {}) {
        done({});
    }
    Value getServerTbDataWithTbName(std::string_view) { return unbuilt(); }    // none: never fetched
};

inline ServerTbDataMod& serverTbDataMod() { return module<ServerTbDataMod>(); }

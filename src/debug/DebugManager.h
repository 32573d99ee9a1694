// The way to the developers' tools of debug/console. A release build is made without that folder, and with `BUILDVER`
// set no build starts them.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/value.h"

// The tools enter their start here before `main` begins.
struct DeveloperTools {
    explicit DeveloperTools(void (*start)());
};

class DebugManager {
public:
    void start();    // with the features; a second time does nothing

    Callback<const Value&> logReply;    // the tools' own, given each reply without its secrets

private:
    bool hasStarted = false;
};

inline DebugManager& debugManager() { return module<DebugManager>(); }

void debugCallBack(const Callback<>& step);    // runs it in a development build only

// Tests of other things play a development build without the tools' buttons on its screens.
struct ToolsOnOffer {
    bool areWanted = true;
};

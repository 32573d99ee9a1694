// Greeting cards.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class GreetingCardMod : public Module {
public:
    // The argument has no name and is not read; the call only reaches `unbuilt()`.
    void updateCardData(const Value& /*cards*/) { unbuilt(); }
};

inline GreetingCardMod& greetingCardMod() { return module<GreetingCardMod>(); }

// Tells the player why the server has refused what he asked for.
#pragma once
#include "modules/Module.h"

// Without a reason it says so in common words, or the button would seem dead. The end of an event has a box of its own.
inline void toastRefusal(const Value& reply) {
    const std::string reason = reply["Info"].text();
    if (reason.empty() && !reply["ActivityClass"]) Module::toast("NET_POPUP", "REFUSED");
    else Module::toast(reason);
}

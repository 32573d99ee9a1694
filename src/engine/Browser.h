// Opens an address outside the client.
#pragma once
#include "engine/registry.h"

#include <functional>
#include <string>

struct Browser {
    Browser();
    std::function<void(const std::string& address)> open;    // tests set their own
};

inline Browser& browser() { return process<Browser>(); }

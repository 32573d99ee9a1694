// A module that nobody has asked for hears nothing. One that must hear the login, a push or another feature's event even if
// no screen ever asks for it says so in the file sync.cpp beside it:
//     const MadeAtLogin tea(teaMod);
#pragma once
#include <functional>

struct MadeAtLogin {
    explicit MadeAtLogin(std::function<void()> mod);
};

void makeListeners();    // all of these

// The boxes of the login screens.
#pragma once
#include "engine/registry.h"

class LoginUi {
public:
    void getNewUpdateBox();    // the server wants newer resources than these
};

inline LoginUi& loginUi() { return module<LoginUi>(); }

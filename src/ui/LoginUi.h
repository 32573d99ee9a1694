// The boxes of the login screens.
#pragma once
#include "engine/registry.h"

class LoginUi {
public:
    void getNewUpdateBox() { isUpdateOffered = true; }    // the server wants newer resources than these

    bool hasOfferedUpdate() const { return isUpdateOffered; }

private:
    bool isUpdateOffered = false;
};

inline LoginUi& loginUi() { return module<LoginUi>(); }

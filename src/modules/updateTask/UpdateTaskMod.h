// Keeping the player's data up to date with the server's.
#pragma once
#include "modules/Module.h"
#include "modules/unbuilt.h"

class UpdateTaskMod : public Module {
public:
    // Asks for one part at once instead of waiting for its turn; `failed` gets the server's reason.
    void compulsorySyncGameData(
        int /*action*/, Callback<> done = {}, Callback<std::string> /*failed*/ = {}, const Value& /*fields*/ = {}) {
        done();
        unbuilt();
    }
};

inline UpdateTaskMod& updateTaskMod() { return module<UpdateTaskMod>(); }

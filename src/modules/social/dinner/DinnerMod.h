// Banquets.
#pragma once
#include "modules/Module.h"
#include "value/unbuilt.h"

class DinnerMod : public Module {
public:
    Value getDinnerMyself() const { return unbuilt(); }
    Value getDinnerRoleInfo() const { return unbuilt(); }
    Value getMyDinnerEndTime() const { return unbuilt(); }
    void getDinnerMainMenu(Reply done) { done(unbuilt()); }
};

inline DinnerMod& dinnerMod() { return module<DinnerMod>(); }

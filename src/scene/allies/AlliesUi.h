// The boxes with which requests of the allied countries end.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/value.h"

class AlliesUi {
public:
    void createRedPopups(const Value& awardList);    // what several campaigns at once have brought
    void createBoxPopups(Callback<> confirmed);      // asks whether to build although it yields little
};

inline AlliesUi& alliesUi() { return module<AlliesUi>(); }

// What replies tell of the player's behaviour. The counters and the lists of tasks go by the same rules, which are in the
// table BEHAVIOUR.
#pragma once
#include "value/value.h"

#include <vector>

// Not of a refused request, nor of those that the client sends by itself.
bool tellsOfBehaviour(const Value& reply);

struct Behaviour {
    std::int64_t type;      // an ACTION_TASK_TYPE
    std::int64_t amount;    // by which its count grows, maybe by nothing
};
std::vector<Behaviour> behavioursIn(const Value& reply);
